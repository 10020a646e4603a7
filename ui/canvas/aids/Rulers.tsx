import { type PointerEvent, type RefObject, useEffect, useRef } from 'react'
import { useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getZoomLevel } from '../../store/select/editor'
import { getDarkMode, getRulerGuidelinesVisibility } from '../../store/select/preferences'
import type { Axis } from '../gestures/guide'
import { getFaceOffset } from '../scrollAndZoom'
import styles from './aids.module.css'
import { toMiddle } from './Grid'
import { listGridLines } from './gridLines'
import { type Draw, useDrawing } from './useDrawing'

type RulersProps = {
  /** A guide is dragged out of the ruler. */
  onPress: (axis: Axis, event: PointerEvent) => void
}

/** Pixels of the face along the upper and the left edge of the canvas, with the place of the pointer. */
export function Rulers({ onPress }: RulersProps) {
  const hasGuides = useAppSelector(getRulerGuidelinesVisibility)
  const [across, down] = [useRef<HTMLElement>(null), useRef<HTMLElement>(null)]
  usePointerMarks(across, down)
  return (
    <>
      <div className={styles.corner} />
      <div className={styles.top} onPointerDown={event => hasGuides && onPress('y', event)}>
        <canvas ref={useDrawing(state => readRuler(state, 'x'), drawRuler)} />
        <i ref={across} />
      </div>
      <div className={styles.left} onPointerDown={event => hasGuides && onPress('x', event)}>
        <canvas ref={useDrawing(state => readRuler(state, 'y'), drawRuler)} />
        <i ref={down} />
      </div>
    </>
  )
}

const readRuler = (state: RootState, axis: Axis) => ({
  axis,
  offset: getFaceOffset(state)[axis],
  zoom: getZoomLevel(state),
  isDark: getDarkMode(state),
})

/** Pixels of the face between two ticks, and the ticks from one figure to the next. */
const TICK = 10
const FIGURES = { near: 5, far: 10 }
/** The zoom from which on there is room for more figures. */
const NEAR = 0.8
const TICK_LENGTH = 6
/** Pixels from the tick to its figure, and from the figure to the outer edge. */
const GAP = 4
const BASELINE = 14

const drawRuler: Draw<ReturnType<typeof readRuler>> = (context, { width, height }, { axis, offset, zoom }) => {
  const style = getComputedStyle(document.body)
  const isLevel = axis === 'x'
  const [length, depth] = isLevel ? [width, height] : [height, width]
  const lines = listGridLines(offset, zoom, TICK, zoom < NEAR ? FIGURES.far : FIGURES.near, length + 100)
  context.strokeStyle = style.getPropertyValue('--ruler-tick')
  context.fillStyle = style.getPropertyValue('--ruler-ink')
  context.font = style.getPropertyValue('--type-ruler')
  context.beginPath()
  for (const { place, isMajor } of lines) {
    const at = toMiddle(place)
    // A figure stands beside its tick, and would seem to belong to the next one if that were as long.
    const end = isMajor ? 0 : depth - TICK_LENGTH
    context.moveTo(...(isLevel ? ([at, depth] as const) : ([depth, at] as const)))
    context.lineTo(...(isLevel ? ([at, end] as const) : ([end, at] as const)))
    if (isMajor) {
      const figure = String(Math.round((place - offset) / zoom))
      const { width: figureLength } = context.measureText(figure)
      const start = isLevel ? at + GAP : at - GAP - figureLength
      // Half of a figure would tell another place.
      if (start < 0 || start + figureLength > length) {
        continue
      }
      context.save()
      // Figures beside the canvas are read from below.
      context.translate(isLevel ? at + GAP : BASELINE, isLevel ? BASELINE : at - GAP)
      context.rotate(isLevel ? 0 : -Math.PI / 2)
      context.fillText(figure, 0, 0)
      context.restore()
    }
  }
  context.stroke()
}

function usePointerMarks(across: RefObject<HTMLElement | null>, down: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    let frame = 0
    const place = (clientX: number, clientY: number) => {
      frame = 0
      const { left = 0 } = across.current?.parentElement?.getBoundingClientRect() ?? {}
      const { top = 0 } = down.current?.parentElement?.getBoundingClientRect() ?? {}
      across.current?.style.setProperty('translate', `${clientX - left}px 0`)
      down.current?.style.setProperty('translate', `0 ${clientY - top}px`)
    }
    const move = ({ clientX, clientY }: globalThis.PointerEvent) => {
      // Not within the event, where asking for places would have the whole page laid out.
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(() => place(clientX, clientY))
    }
    window.addEventListener('pointermove', move)
    return () => {
      window.removeEventListener('pointermove', move)
      cancelAnimationFrame(frame)
    }
  }, [across, down])
}

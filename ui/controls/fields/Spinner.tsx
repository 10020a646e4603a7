import { type PointerEvent, useRef } from 'react'
import styles from './NumberField.module.css'
import type { Direction } from './numberRules'

/** Pixels that the pointer has to leave behind for the next step of a drag. */
const DRAG_STEP = 5

type SpinnerProps = {
  isAtMin: boolean
  isAtMax: boolean
  onStep: (direction: Direction) => void
}

/** Changes a number by clicks on its halves, or by dragging up and down, as far as the screen goes. */
export function Spinner({ isAtMin, isAtMax, onStep }: SpinnerProps) {
  /** The place of the last step, while the pointer is down. */
  const start = useRef<number>(undefined)
  const isDragged = useRef(false)

  const onPointerDown = (event: PointerEvent) => {
    if (event.button !== 0) {
      return
    }
    start.current = event.clientY
    isDragged.current = false
    event.currentTarget.setPointerCapture(event.pointerId)
  }
  const onPointerMove = ({ clientY }: PointerEvent) => {
    const moved = start.current === undefined ? 0 : start.current - clientY
    if (Math.abs(moved) > DRAG_STEP) {
      start.current = clientY
      isDragged.current = true
      onStep(moved > 0 ? 1 : -1)
    }
  }
  const half = (direction: Direction, isOff: boolean) => (
    <button
      type="button"
      tabIndex={-1}
      aria-hidden="true"
      className={isOff ? styles.off : undefined}
      onClick={() => isDragged.current || onStep(direction)}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onLostPointerCapture={() => {
        start.current = undefined
      }}
    >
      <svg viewBox="0 0 24 12" aria-hidden="true">
        <path d={direction > 0 ? 'm7 9 5-5 5 5' : 'm7 3 5 5 5-5'} />
      </svg>
    </button>
  )
  return (
    <span className={styles.spinner}>
      {half(1, isAtMax)}
      {half(-1, isAtMin)}
    </span>
  )
}

/*
 * Lets the pointer or the keyboard pick, move and add stops of a gradient that it does not hold
 * itself: changes go to the owner, who passes back the gradient and the index. A press on a stop
 * picks it, a press elsewhere on the bar adds one, and moves of the captured pointer shift the
 * stop at the current index. Weights are percentages along the bar.
 */
import { type CSSProperties, type KeyboardEvent, type PointerEvent, useEffect, useRef } from 'react'
import type { GradientStops } from '../../../share/types/color'
import { clamp } from '../../../share/util/math'
import { colorToCSSString, colorToString } from '../../model/colors/colorTexts'
import { isMainPress } from '../modifiers'
import styles from './GradientBar.module.css'
import { addStop, moveStop, type PickedStop } from './gradientStops'

const STOP_WIDTH = 8
const STEPS: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1, PageDown: -10, PageUp: 10 }

type GradientBarProps = {
  gradient: GradientStops
  /** The stop that is edited. */
  index: number
  onPick: (index: number) => void
  onChange: (changed: PickedStop) => void
}

/** The stops of a gradient. They can be dragged, and a press between them makes another one. */
export function GradientBar({ gradient, index, onPick, onChange }: GradientBarProps) {
  const bar = useRef<HTMLDivElement>(null)
  /** The distance of the stop from the pointer that holds it. */
  const grip = useRef(0)
  // A stop that passes another one takes the focus along.
  useEffect(() => {
    // Stops are keyed by place, so the focus would stay at the old place when the index changes.
    // The bar's children must be the stops alone, in order, for this lookup and the one at a
    // press. Focus outside the bar is left where it is.
    const stop = bar.current?.children[index]
    if (stop instanceof HTMLElement && bar.current?.contains(stop.ownerDocument.activeElement)) {
      stop.focus()
    }
  }, [index])

  // The centre of a stop travels the bar's width less one stop. On a bar 208 pixels wide, a
  // pointer 54 pixels from its left edge gives (54 - 4) / 200, so 25.
  const getWeight = ({ clientX }: PointerEvent): number => {
    const { left = 0, width = 0 } = bar.current?.getBoundingClientRect() ?? {}
    return clamp(((clientX - left - STOP_WIDTH / 2) / (width - STOP_WIDTH)) * 100, 0, 100)
  }
  const onPointerDown = (event: PointerEvent<HTMLElement>) => {
    if (!isMainPress(event)) {
      return
    }
    event.currentTarget.setPointerCapture(event.pointerId)
    const pressed = [...event.currentTarget.children].indexOf(event.target as Element)
    // Keeps a stop from jumping to the pointer: one at 50 that is pressed at 48 has a grip of 2,
    // so a move to 60 asks for 62.
    grip.current = pressed < 0 ? 0 : (gradient.weights[pressed] ?? 0) - getWeight(event)
    if (pressed >= 0) {
      onPick(pressed)
    } else {
      onChange(addStop(gradient, getWeight(event)))
    }
  }
  const onPointerMove = (event: PointerEvent<HTMLElement>) => {
    if (event.currentTarget.hasPointerCapture(event.pointerId)) {
      onChange(moveStop({ gradient, index }, getWeight(event) + grip.current))
    }
  }
  const onKeyDown = (event: KeyboardEvent) => {
    const step = STEPS[event.key]
    if (step) {
      event.preventDefault()
      onChange(moveStop({ gradient, index }, (gradient.weights[index] ?? 0) + step))
    }
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: no part of a form
    <div
      ref={bar}
      role="group"
      aria-label="Gradient"
      className={styles.bar}
      style={{ '--gradient': colorToString(gradient, { colorType: 'linear', weightOrdered: true }) } as CSSProperties}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onKeyDown={onKeyDown}
    >
      {gradient.colors.map((color, at) => (
        <div
          // biome-ignore lint/suspicious/noArrayIndexKey: a stop is known by its place alone
          key={at}
          role="slider"
          tabIndex={0}
          aria-label={`Color stop ${at + 1}`}
          aria-valuenow={gradient.weights[at]}
          aria-current={at === index}
          className={styles.stop}
          style={{ '--at': (gradient.weights[at] ?? 0) / 100, '--color': colorToCSSString(color) } as CSSProperties}
          onFocus={() => onPick(at)}
        />
      ))}
    </div>
  )
}

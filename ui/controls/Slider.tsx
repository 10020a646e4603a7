import { type CSSProperties, useState } from 'react'
import { getCommonValue } from '../../share/util/lists'
import { clamp, toFixedNumber } from '../../share/util/math'
import { classes } from './classes'
import styles from './Slider.module.css'
import { withAnySource, withSelector } from './valueControls'

/** The upper bound is taken to tenths. */
const SLIDER_MAX_DIGIT = 10

type SliderProps = {
  /** The name for screen readers. */
  label?: string
  min?: number
  max?: number
  step?: number
  /** A gradient that takes the place of the filled part, such as one of all hues. */
  scale?: string
  disabled?: boolean
  style?: CSSProperties
  /** Gets every value on the way. */
  onChange: (value: number) => void
}

/**
 * Shows the value that all have. Where they differ it shows the one that it has reported last, at first the first one;
 * so its owner gives it a new `key` with each selection.
 */
export function SliderWithValue(props: SliderProps & { values: readonly number[] }) {
  const { values, label, min = 0, max = 100, step = 1, scale, disabled, style, onChange } = props
  const [last, setLast] = useState(values[0] ?? min)
  const value = getCommonValue(values) ?? last
  const share = max > min ? (value - min) / (max - min) : 0
  return (
    <input
      type="range"
      className={classes(styles.slider, !!scale && styles.scale)}
      style={{ '--at': clamp(share, 0, 1), '--scale': scale, ...style } as CSSProperties}
      aria-label={label}
      min={min}
      max={toFixedNumber(max, SLIDER_MAX_DIGIT)}
      step={step}
      disabled={disabled}
      value={value}
      onChange={event => {
        const next = Number(event.currentTarget.value)
        setLast(next)
        onChange(next)
      }}
    />
  )
}

export const SliderWithSelector = withSelector<number, SliderProps>(SliderWithValue)
export const Slider = withAnySource<number, SliderProps>(SliderWithValue, SliderWithSelector)

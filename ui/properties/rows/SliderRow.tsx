import { SliderWithValue } from '../../controls/Slider'
import { NumberRow, type NumberRowProps } from './NumberRow'
import styles from './rows.module.css'
import { useEdit } from './useEdit'

type SliderRowProps = Omit<NumberRowProps, 'title' | 'min' | 'max'> & {
  /** Stands below the slider. */
  title?: string
  min?: number
  max: number
  /** Of the slider, where it goes in other steps than the field. */
  sliderStep?: number
  /** A gradient in place of the filled part. */
  scale?: string
  /** Where the slider stands when the values differ. Without it, it shows the one that it has set last. */
  mixedValue?: number
}

/** The common number as a slider, and beside it in a field. */
export function SliderRow({ title, label = title, scale, sliderStep, mixedValue, ...field }: SliderRowProps) {
  const { edit, min = 0, max, step = 1 } = field
  const { values, disabled, onChange } = useEdit(edit)
  const isMixed = values.some(value => value !== values[0])
  const shown = mixedValue === undefined ? values : isMixed ? [mixedValue] : values.slice(0, 1)
  return (
    <div className={styles.withSlider}>
      <SliderWithValue
        label={label}
        values={shown}
        min={min}
        max={max}
        step={sliderStep ?? step}
        scale={scale}
        disabled={disabled || field.disabled}
        onChange={onChange}
      />
      <NumberRow {...field} label={label} min={min} />
      {title && <span>{title}</span>}
    </div>
  )
}

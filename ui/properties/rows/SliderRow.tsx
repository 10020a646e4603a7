import type { ComponentProps } from 'react'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { Titled } from '../../controls/fields/Titled'
import { SliderWithValue } from '../../controls/Slider'
import type { Edit } from '../edits/edit'
import styles from './rows.module.css'
import { useEdit } from './useEdit'

type SliderFieldProps = Pick<
  ComponentProps<typeof NumberFieldWithValue>,
  'values' | 'label' | 'symbol' | 'step' | 'decimalPoint' | 'disabled' | 'onChange'
> & {
  /** Stands above the slider. */
  title?: string
  min?: number
  max: number
  /** The step of the slider, where the field goes in others. */
  sliderStep?: number
  /** A gradient in place of the filled part. */
  scale?: string
  /** The place of the slider while the values differ. Without it, that is where it was set last. */
  mixedValue?: number
}

type SliderRowProps = Omit<SliderFieldProps, 'values' | 'onChange'> & { edit: Edit<number> }

/** The common number as a slider, and beside it in a field. */
export function SliderRow({ edit, disabled, ...field }: SliderRowProps) {
  const { onTagChange: _tags, ...shown } = useEdit(edit, disabled)
  return <SliderField {...field} {...shown} />
}

export function SliderField({ title, label = title, scale, sliderStep, mixedValue, ...field }: SliderFieldProps) {
  const { values, min = 0, max, step = 1, decimalPoint = 1, disabled, onChange } = field
  const [first] = values
  const isMixed = values.some(value => value !== first)
  return (
    <Titled title={title}>
      <div className={styles.withSlider}>
        <SliderWithValue
          label={label}
          values={isMixed && mixedValue !== undefined ? [mixedValue] : values}
          min={min}
          max={max}
          step={sliderStep ?? step}
          scale={scale}
          disabled={disabled}
          onChange={onChange}
        />
        <NumberFieldWithValue {...field} label={label} min={min} decimalPoint={decimalPoint} />
      </div>
    </Titled>
  )
}

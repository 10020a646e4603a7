import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { Titled } from '../../controls/fields/Titled'
import { SliderWithValue } from '../../controls/Slider'
import { useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import styles from './WatchData.module.css'

type SliderComponentProps = {
  /** Stands above the slider. */
  title: string
  min?: number
  max: number
  symbol?: string
  selector: (state: RootState) => number
  onChange: (value: number) => void
}

/** One value of the watch as a slider, and beside it in a field. */
export function SliderComponent({ title, min = 0, max, symbol, selector, onChange }: SliderComponentProps) {
  const value = useStateValue(selector)
  const shared = { label: title, values: [value], min, max, onChange }
  return (
    <Titled title={title}>
      <div className={styles.beside}>
        <SliderWithValue {...shared} />
        <NumberFieldWithValue {...shared} symbol={symbol} decimalPoint={0} />
      </div>
    </Titled>
  )
}

import type { ComponentType } from 'react'
import { useStateValue } from '../store/hooks'
import type { RootState } from '../store/rootReducer'

/** One value for each selected element. */
type Values<Value> = { values: readonly Value[] }
type Selector<Value> = { selector: (state: RootState) => readonly Value[] }
/** Either of the two, and never both. */
type ValueSource<Value> = (Values<Value> & { selector?: undefined }) | (Selector<Value> & { values?: undefined })
/** What a panel gives its controls: the values either way, and when they can't be changed. */
export type ValueControlProps<Value, Props> = Props &
  ValueSource<Value> & { disabled?: boolean; disabledValueSelector?: (state: RootState) => boolean }

/** The control that takes its values either way, and that the state can switch off. */
export function withAnySource<Value, Props>(WithValue: ComponentType<Props & Values<Value>>) {
  return function WithAnySource(all: ValueControlProps<Value, Props>) {
    const { values, selector, disabledValueSelector, disabled, ...rest } = all
    const isOff = useStateValue(state => disabledValueSelector?.(state) ?? false, !!disabledValueSelector)
    const shown = useStateValue(state => values ?? selector?.(state), !!selector)
    if (!shown) {
      throw new Error('no valid values')
    }
    return <WithValue {...({ ...rest, disabled: isOff || disabled } as Props)} values={shown} />
  }
}

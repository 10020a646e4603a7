import type { ComponentType } from 'react'
import { shallowEqual } from 'react-redux'
import { useAppSelector, useStateValue } from '../store/hooks'
import type { RootState } from '../store/rootReducer'

/** One value for each selected element. */
type Values<Value> = { values: readonly Value[] }
type Selector<Value> = { selector: (state: RootState) => readonly Value[] }
/** Values or a selector, and never both. */
type ValueSource<Value> = (Values<Value> & { selector?: undefined }) | (Selector<Value> & { values?: undefined })
/** The props that a panel gives its controls: the values either way, and when they can't be changed. */
export type ValueControlProps<Value, Props> = Props &
  ValueSource<Value> & { disabled?: boolean; disabledValueSelector?: (state: RootState) => boolean }

/** The control that reads its values from the state, and is drawn again only when one of them changes. */
export function withSelector<Value, Props>(WithValue: ComponentType<Props & Values<Value>>) {
  return function WithSelector({ selector, ...props }: Props & Selector<Value>) {
    const values = useAppSelector(selector, shallowEqual)
    return <WithValue {...(props as Props)} values={values} />
  }
}

/** The control that takes its values either way, and that the state can switch off. */
export function withAnySource<Value, Props>(
  WithValue: ComponentType<Props & Values<Value>>,
  WithSelector: ComponentType<Props & Selector<Value>>,
) {
  return function WithAnySource(all: ValueControlProps<Value, Props>) {
    const { values, selector, disabledValueSelector, disabled, ...rest } = all
    const isOff = useStateValue(state => disabledValueSelector?.(state) ?? false, !!disabledValueSelector)
    const props = { ...rest, disabled: isOff || disabled } as Props
    if (values) {
      return <WithValue {...props} values={values} />
    }
    if (selector) {
      return <WithSelector {...props} selector={selector} />
    }
    throw new Error('no valid values')
  }
}

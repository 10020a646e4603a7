import type { ComponentType } from 'react'
import { shallowEqual } from 'react-redux'
import { useAppSelector } from '../store/hooks'
import type { RootState } from '../store/rootReducer'

/** One value for each selected element. */
type Values<Value> = { values: readonly Value[] }
type Selector<Value> = { selector: (state: RootState) => readonly Value[] }
/** Either of the two, and never both. */
export type ValueSource<Value> = (Values<Value> & { selector?: undefined }) | (Selector<Value> & { values?: undefined })

/** The control that reads its values from the state, and is drawn again only when one of them changes. */
export function withSelector<Value, Props>(WithValue: ComponentType<Props & Values<Value>>) {
  return function WithSelector({ selector, ...props }: Props & Selector<Value>) {
    const values = useAppSelector(selector, shallowEqual)
    return <WithValue {...(props as Props)} values={values} />
  }
}

/** The control that takes its values either way. */
export function withAnySource<Value, Props>(
  WithValue: ComponentType<Props & Values<Value>>,
  WithSelector: ComponentType<Props & Selector<Value>>,
) {
  return function WithAnySource({ values, selector, ...props }: Props & ValueSource<Value>) {
    if (values) {
      return <WithValue {...(props as Props)} values={values} />
    }
    if (selector) {
      return <WithSelector {...(props as Props)} selector={selector} />
    }
    throw new Error('no valid values')
  }
}

/*
 * Pairs the labels of index types and directions with the values they stand for. The lists are
 * plain data and deeply frozen because importers share the same arrays, so a caller that wants
 * other entries must make its own copy.
 */
import type { IndexType, LinearDirection, TurnDirection } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

// The options that the properties panel offers for a property, in its order.

type Options<Value> = readonly { label: string; value: Value }[]

export const IndexTypes: Options<IndexType> = deepFreeze([
  { label: 'Hour', value: 'hour' },
  { label: 'Minute / Second', value: 'minSec' },
  { label: 'Custom', value: 'custom' },
])
export const LINEAR_DIRECTION_OPTION_VALUES: Options<LinearDirection> = deepFreeze([
  { label: 'Right', value: 'right' },
  { label: 'Left', value: 'left' },
])
export const CIRCULAR_DIRECTION_OPTION_VALUES: Options<TurnDirection> = deepFreeze([
  { label: 'Clockwise', value: 'CW' },
  { label: 'Counterclockwise', value: 'CCW' },
])

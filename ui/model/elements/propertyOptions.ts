import type { IndexType } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

// What the properties panel offers for a property, in its order.
export const IndexTypes: readonly { label: string; value: IndexType }[] = deepFreeze([
  { label: 'Hour', value: 'hour' },
  { label: 'Minute / Second', value: 'minSec' },
  { label: 'Custom', value: 'custom' },
])
export const LINEAR_DIRECTION_OPTION_VALUES = deepFreeze([
  { label: 'Right', value: 'right' },
  { label: 'Left', value: 'left' },
])
export const CIRCULAR_DIRECTION_OPTION_VALUES = deepFreeze([
  { label: 'Clockwise', value: 'CW' },
  { label: 'Counterclockwise', value: 'CCW' },
])

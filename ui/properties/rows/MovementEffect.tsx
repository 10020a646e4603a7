import type { MovementEffect as Effect } from '../../../share/types/propertyValues'
import { featureFlags } from '../../model/featureFlags'
import { useStateValue } from '../../store/hooks'
import { hasOneSelectedComponent } from '../../store/select/selection'
import { type Edit, editProperty, type TagEdit } from '../edits/edit'
import { SelectRow } from './SelectRow'

const EDITS: Record<MovingCategory, Edit<Effect>> = {
  dimension: editProperty('dimension', 'movement'),
  rotate: editProperty('rotate', 'movement'),
  color: editProperty('color', 'movement'),
  range: editProperty('range', 'movement'),
}
type MovingCategory = 'dimension' | 'rotate' | 'color' | 'range'

type MovementEffectProps = {
  category: MovingCategory
  /** The effect is of use while one of these tags is there. */
  tagSelector: TagEdit['getValues']
}

/** Lets a value that follows the watch jump to its next number, or glide there. */
export function MovementEffect({ category, tagSelector }: MovementEffectProps) {
  const isShown = useStateValue(
    state => hasOneSelectedComponent(state) && tagSelector(state).some(Boolean),
    featureFlags.MOVEMENT_EFFECT === true,
  )
  return (
    featureFlags.MOVEMENT_EFFECT &&
    isShown && <SelectRow edit={EDITS[category]} title="Movement Effect" options={OPTIONS} />
  )
}

const OPTIONS: readonly { label: string; value: Effect }[] = [
  { label: 'None', value: 'normal' },
  { label: 'Linear', value: 'sweep' },
]

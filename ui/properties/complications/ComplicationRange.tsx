/*
 * Shows and edits the value, the two ends and the direction of the progress bars in the selected
 * slot. Each edit pairs a selector with a function that returns actions: the rows draw what the
 * selector reads from the parts and hand a new number back to the other half. The ends limit one
 * another through selectors too, so a bound follows the store. Nothing is drawn while the slot has
 * no such part.
 */
import type { CategoryKey } from '../../../share/types/category'
import { CIRCULAR_DIRECTION_OPTION_VALUES, LINEAR_DIRECTION_OPTION_VALUES } from '../../model/elements/propertyOptions'
import { useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { setRangeValue } from '../../store/watchface/properties'
import type { Edit } from '../edits/edit'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import { editPart, getPartsOf, selectFromParts } from './partEdits'

const FIELD: CategoryKey = 'rangedValue'
const getBars = getPartsOf(FIELD)

/** The three values stay in order: each takes the others along where it has to. */
const editRange = (propName: 'min' | 'max' | 'value'): Edit<number> => ({
  getValues: selectFromParts(getBars, ({ categories }) => categories.range?.properties[propName].value),
  // There is one action for each bar, so several bars all get the same number, and a slot without
  // bars gives an empty list.
  change: (propValue, state) =>
    getBars(state).map(({ id }) => setRangeValue({ id, category: 'range', propName, propValue })),
})
const minEdit = editRange('min')
const maxEdit = editRange('max')
const valueEdit = editRange('value')
const linearEdit = editPart(getBars, 'range', 'linearDirection', getPropertyDisabledValue)
const circularEdit = editPart(getBars, 'range', 'circularDirection', getPropertyDisabledValue)

/** The least distance between the two ends. */
const GAP = 0.1
/**
 * With a max of 100 the min row ends at 99.9, and with a min of 0 the max row begins at 0.1, so
 * the ends cannot meet through these rows.
 */
const getHighestMin = (state: RootState) => maxEdit.getValues(state).map(max => max - GAP)
const getLowestMax = (state: RootState) => minEdit.getValues(state).map(min => min + GAP)

/** A bar of the slot. Only the canvas shows this range; a watch has its own data. */
export function ComplicationRange() {
  const isThere = useAppSelector(state => getBars(state).length > 0)
  // One bar that is not linear is enough for the circular options. An empty list counts as linear,
  // but then isThere is false and no row is drawn.
  const isLinear = useAppSelector(state =>
    getBars(state).every(({ categories }) => categories.progressBarType?.properties.barType.value === 'linear'),
  )
  return (
    isThere && (
      <>
        <div className={styles.three}>
          <NumberRow edit={valueEdit} title="Value" symbol="V" min={minEdit.getValues} max={maxEdit.getValues} />
          <NumberRow edit={minEdit} title="Min value" symbol="m" max={getHighestMin} />
          <NumberRow edit={maxEdit} title="Max value" symbol="M" min={getLowestMax} />
        </div>
        {isLinear ? (
          <SelectRow edit={linearEdit} title="Direction" options={LINEAR_DIRECTION_OPTION_VALUES} />
        ) : (
          <SelectRow edit={circularEdit} title="Direction" options={CIRCULAR_DIRECTION_OPTION_VALUES} />
        )}
      </>
    )
  )
}

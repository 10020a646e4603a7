/*
 * Edits the index marks of the selected elements: their type, the angles where they start and end,
 * and their number. Three fields use plain property edits, while the type has an edit of its own
 * that also sets the number.
 */
import type { IndexType } from '../../../share/types/propertyValues'
import { Titled } from '../../controls/fields/Titled'
import { IndexTypes } from '../../model/elements/propertyOptions'
import * as values from '../../store/select/behaviorValues'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import { type Edit, editProperty } from '../edits/edit'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import styles from './motion.module.css'

/**
 * The Record type makes the compiler ask for a count as soon as an index type is added.
 */
const COUNTS: Record<IndexType, number> = { hour: 12, minSec: 60, custom: 1 }

/** The type brings a number of marks along, which the designer can change. */
export const indexTypeEdit: Edit<IndexType> = {
  getValues: values.getIndexTypeValues,
  // Both actions belong to one change. Choosing "minSec" over "hour" sets the number to 60,
  // whatever was typed before, and "custom" starts again from 1.
  change: indexType => [
    setCurrentElementsProperty({ category: 'index', propName: 'number', propValue: COUNTS[indexType] }),
    setCurrentElementsProperty({ category: 'index', propName: 'indexType', propValue: indexType }),
  ],
}
const startEdit = editProperty('index', 'rangeStart', values.getRangeStartValues)
const endEdit = editProperty('index', 'rangeEnd', values.getRangeEndValues)
const numberEdit = editProperty('index', 'number', values.getIndexNumberValues)

/** The marks around the dial, and how they repeat. */
export const IndexSettings = () => (
  <>
    <SelectRow edit={indexTypeEdit} title="Type" options={IndexTypes} />
    <Titled title="Range">
      <div className={styles.span}>
        <NumberRow edit={startEdit} label="Start" symbol="°" />
        <span>-</span>
        <NumberRow edit={endEdit} label="End" symbol="°" />
      </div>
    </Titled>
    <div className={rows.two}>
      <NumberRow edit={numberEdit} title="Number" min={1} max={360} decimalPoint={0} />
    </div>
  </>
)

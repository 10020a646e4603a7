import type { BarType } from '../../../share/types/propertyValues'
import { barTypeEdit } from '../edits/progressBar'
import { SelectRow } from '../rows/SelectRow'
import { ArcStroke } from './ArcStroke'

/** Whether a progress bar runs straight or round, and its line. */
export const ProgressBarType = () => (
  <>
    <SelectRow edit={barTypeEdit} label="Type" options={BAR_TYPES} />
    <ArcStroke />
  </>
)

const BAR_TYPES: readonly { label: string; value: BarType }[] = [
  { label: 'Circular progress bar', value: 'circular' },
  { label: 'Linear progress bar', value: 'linear' },
]

import { MAX_DIMENSION_VALUE, MIN_DIMENSION_VALUE } from '../../../share/constant/limits'
import { heightEdit, widthEdit } from '../edits/size'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'

const RANGE = { min: MIN_DIMENSION_VALUE, max: MAX_DIMENSION_VALUE }

export const Dimension = () => (
  <div className={styles.two}>
    <NumberRow edit={widthEdit} label="Width" symbol="W" {...RANGE} />
    <NumberRow edit={heightEdit} label="Height" symbol="H" {...RANGE} />
  </div>
)

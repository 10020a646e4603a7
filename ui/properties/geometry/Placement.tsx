import { MAX_POSITION_VALUE, MIN_POSITION_VALUE } from '../../../share/constant/limits'
import { xEdit, yEdit } from '../edits/position'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'

const RANGE = { min: MIN_POSITION_VALUE, max: MAX_POSITION_VALUE }

export const Placement = () => (
  <div className={styles.two}>
    <NumberRow edit={xEdit} label="X" symbol="X" {...RANGE} />
    <NumberRow edit={yEdit} label="Y" symbol="Y" {...RANGE} />
  </div>
)

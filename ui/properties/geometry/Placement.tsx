import { MAX_POSITION_VALUE, MIN_POSITION_VALUE } from '../../../share/constant/limits'
import { useAppSelector } from '../../store/hooks'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { xEdit, yEdit } from '../edits/position'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'
import { PlacementAlign } from './PlacementAlign'

const RANGE = { min: MIN_POSITION_VALUE, max: MAX_POSITION_VALUE }

export function Placement() {
  const isLocked = useAppSelector(getPropertyDisabledValue)
  return (
    <>
      {!isLocked && <PlacementAlign />}
      <div className={styles.two}>
        <NumberRow edit={xEdit} label="X" symbol="X" {...RANGE} />
        <NumberRow edit={yEdit} label="Y" symbol="Y" {...RANGE} />
      </div>
    </>
  )
}

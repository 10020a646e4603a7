import { MAX_DIMENSION_VALUE, MIN_DIMENSION_VALUE } from '../../../share/constant/limits'
import { featureFlags } from '../../model/featureFlags'
import { getSizeExpressions, heightEdit, linkEdit, scaleXEdit, scaleYEdit, widthEdit } from '../edits/size'
import { LinkedRows } from '../rows/LinkedRows'
import { MovementEffect } from '../rows/MovementEffect'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'

const RANGE = { min: MIN_DIMENSION_VALUE, max: MAX_DIMENSION_VALUE }

/** The size before the elements' own scale. */
export const Dimension = () => (
  <>
    <LinkedRows edit={linkEdit}>
      <NumberRow edit={widthEdit} label="Width" symbol="W" {...RANGE} />
      <NumberRow edit={heightEdit} label="Height" symbol="H" {...RANGE} />
    </LinkedRows>
    <MovementEffect category="dimension" tagSelector={getSizeExpressions} />
    {featureFlags.PROPERTY_SCALE && (
      <div className={styles.two}>
        <NumberRow edit={scaleXEdit} label="Scale X" step={0.1} />
        <NumberRow edit={scaleYEdit} label="Scale Y" step={0.1} />
      </div>
    )}
  </>
)

/*
 * Lays out the value, minimum and maximum of progress bars, then the settings of their direction.
 * The three numbers limit each other through selectors: the value lies between minimum and
 * maximum, and those two bound one another. While a part is selected, the number rows get another
 * class and the movement effect is left out. Linear bars then get one direction row, circular bars
 * the ellipse controls that arcs and curved text use as well.
 */
import { classes } from '../../controls/classes'
import { LINEAR_DIRECTION_OPTION_VALUES } from '../../model/elements/propertyOptions'
import { createListSelector } from '../../store/createDocumentSelector'
import { useStateValue } from '../../store/hooks'
import {
  getRangeMaxExpressionValues,
  getRangeMinExpressionValues,
  getRangeValueExpressionValues,
} from '../../store/select/expressionValues'
import {
  getProgressBarTypeValues,
  getRangeMaximumValues,
  getRangeMaximumValuesForError,
  getRangeMinimumValues,
  getRangeMinimumValuesForError,
} from '../../store/select/geometryValues'
import { isPartSelected } from '../../store/select/selection'
import { barCurve } from '../edits/curve'
import { linearDirectionEdit, maxEdit, minEdit, valueEdit } from '../edits/progressBar'
import { MovementEffect } from '../rows/MovementEffect'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import { CircularRange } from './CircularRange'
import styles from './curves.module.css'

/** The values of a progress bar, and the way that it takes. */
export function Range() {
  // A mixed selection such as ['linear', 'circular'] makes both flags false, so neither kind of
  // direction shows. The length checks do the same for an empty list, where `every` alone would
  // make both true.
  const { hasPart, isLinear, isCircular } = useStateValue(state => {
    const types = getProgressBarTypeValues(state)
    return {
      hasPart: isPartSelected(state),
      isLinear: types.length > 0 && types.every(type => type === 'linear'),
      isCircular: types.length > 0 && types.every(type => type === 'circular'),
    }
  })
  return (
    <>
      <div className={classes(rows.three, hasPart ? styles.off : rows.tagged)}>
        <NumberRow edit={valueEdit} title="Value" symbol="V" min={getRangeMinimumValues} max={getRangeMaximumValues} />
        <NumberRow edit={minEdit} title="Min value" symbol="m" max={getRangeMaximumValuesForError} />
        <NumberRow edit={maxEdit} title="Max value" symbol="M" min={getRangeMinimumValuesForError} />
      </div>
      {!hasPart && <MovementEffect category="range" tagSelector={getAllExpressions} />}
      {isLinear && <SelectRow edit={linearDirectionEdit} title="Direction" options={LINEAR_DIRECTION_OPTION_VALUES} />}
      {isCircular && <CircularRange curve={barCurve} />}
    </>
  )
}

/**
 * Joins the expressions of value, minimum and maximum, in this order: three lists of two entries
 * become one list of six.
 */
const getAllExpressions = createListSelector(
  [getRangeValueExpressionValues, getRangeMinExpressionValues, getRangeMaxExpressionValues],
  (...all) => all.flat() as (string | undefined)[],
)

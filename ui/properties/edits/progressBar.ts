/*
 * Edits the kind, line and range of the selected progress bars. The selectors supply the values
 * shown, and the changes go to store actions made for bars where a plain property write would not
 * do, as with the kind, the thickness and the range. Limits between the values are left to those
 * actions.
 */
import type { BarType, CapStyle } from '../../../share/types/propertyValues'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import {
  getDimensionThicknessExpressionValues,
  getRangeMaxExpressionValues,
  getRangeMinExpressionValues,
  getRangeValueExpressionValues,
} from '../../store/select/expressionValues'
import {
  getDimensionCapStyleValues,
  getProgressBarTypeValues,
  getRangeCurrentValues,
  getRangeLinearDirectionValues,
  getRangeMaximumValues,
  getRangeMinimumValues,
  getThicknessValues,
} from '../../store/select/geometryValues'
import { getSelectedIds, isPartSelected } from '../../store/select/selection'
import { setCircularProgressBarThickness } from '../../store/watchface/curves'
import { switchProgressBarType } from '../../store/watchface/kinds'
import { setCurrentElementsRangeValue } from '../../store/watchface/properties'
import { type Edit, editProperty, editTags } from './edit'

/** Each kind of bar comes back with its own size and line. */
export const barTypeEdit: Edit<BarType> = {
  getValues: getProgressBarTypeValues,
  // The action works on one element, so there is one for each selected id.
  change: (propValue, state) =>
    getSelectedIds(state).map(id =>
      switchProgressBarType({ id, category: 'progressBarType', propName: 'barType', propValue }),
    ),
  isLocked: getPropertyDisabledValue,
}

/** Round ends, where the elements differ. */
export const capEdit: Edit<CapStyle> = editProperty('dimension', 'cap', state => {
  // Differing caps collapse to the single value 'round', whatever the elements hold. Equal caps,
  // and an empty selection, pass through unchanged.
  const caps = getDimensionCapStyleValues(state)
  return caps.every(cap => cap === caps[0]) ? caps : ROUND
})
/**
 * One constant array, so repeated reads of a mixed selection return the same reference. It is
 * declared after its use, so the selector must not run before this module has loaded.
 */
const ROUND: readonly CapStyle[] = ['round']

/** The thickness of round bars and arcs. */
export const thicknessEdit: Edit<number> = {
  getValues: getThicknessValues,
  change: propValue => [setCircularProgressBarThickness({ category: 'dimension', propName: 'thickness', propValue })],
  tags: editTags('dimension', 'thickness', getDimensionThicknessExpressionValues),
  isLocked: getPropertyDisabledValue,
}

/** A slot's range comes from its provider. */
const editRange = (
  propName: 'value' | 'min' | 'max',
  getValues: Edit<number>['getValues'],
  getTags: Parameters<typeof editTags>[2],
): Edit<number> => ({
  getValues,
  change: propValue => [setCurrentElementsRangeValue({ category: 'range', propName, propValue })],
  tags: {
    ...editTags('range', propName, getTags),
    // Has to stand after the spread: it replaces the isAllowed from editTags, it does not add to
    // it.
    isAllowed: state => !isPartSelected(state),
  },
})
export const valueEdit = editRange('value', getRangeCurrentValues, getRangeValueExpressionValues)
export const minEdit = editRange('min', getRangeMinimumValues, getRangeMinExpressionValues)
/**
 * The three share one action that keeps them in order: a maximum of 10 over a minimum of 80 ends
 * up as 80.
 */
export const maxEdit = editRange('max', getRangeMaximumValues, getRangeMaxExpressionValues)

export const linearDirectionEdit = editProperty('range', 'linearDirection', getRangeLinearDirectionValues)

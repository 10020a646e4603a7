/*
 * Reads and writes the drawn position and pivot of the selected elements in canvas coordinates. An
 * edit covers one axis of one point: editCoordinate joins the place in the element's data with the
 * axis and a selector for the absolute values. The store action gets the canvas value unconverted,
 * so no geometry is done here.
 */
import type { Axis } from '../../model/geometry/canvasCoordinates'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { getXExpressionValues, getYExpressionValues } from '../../store/select/expressionValues'
import { getAbsPivotXValues, getAbsPivotYValues, getAbsXValues, getAbsYValues } from '../../store/select/geometryValues'
import { getSelectedIds } from '../../store/select/selection'
import { type DrawnCoordinateUpdate, setAbsCoordinatesProperty } from '../../store/watchface/geometry'
import { type Edit, editTags } from './edit'

type Place = Pick<DrawnCoordinateUpdate, 'category' | 'propName'>

/** Edits a point on the canvas, whatever containers the element lies in. */
const editCoordinate = (place: Place, type: Axis, getValues: Edit<number>['getValues']): Edit<number> => ({
  getValues,
  // One action carries an entry for each selected id, all with the same value. If two elements are
  // selected and 7 is entered, both are asked to show 7 on this axis, whatever their containers.
  change: (propValue, state) => [
    setAbsCoordinatesProperty(
      getSelectedIds(state).map(id => ({ ...place, id, propValue, type }) as DrawnCoordinateUpdate),
    ),
  ],
  isLocked: getPropertyDisabledValue,
})

/** The point where the element's top left corner is drawn. */
const CORNER: Place = { category: 'placement', propName: 'position' }
export const xEdit: Edit<number> = {
  ...editCoordinate(CORNER, 'x', getAbsXValues),
  tags: editTags('placement', 'position', getXExpressionValues, 'x'),
}
export const yEdit: Edit<number> = {
  ...editCoordinate(CORNER, 'y', getAbsYValues),
  tags: editTags('placement', 'position', getYExpressionValues, 'y'),
}

const PIVOT: Place = { category: 'rotate', propName: 'pivot' }
/**
 * The pivot takes numbers only and has no tags, unlike the corner.
 */
export const pivotXEdit = editCoordinate(PIVOT, 'x', getAbsPivotXValues)
export const pivotYEdit = editCoordinate(PIVOT, 'y', getAbsPivotYValues)

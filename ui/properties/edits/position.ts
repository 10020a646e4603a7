import type { Axis } from '../../model/geometry/canvasCoordinates'
import { getAbsolutePoint } from '../../model/geometry/geometry'
import { getSelectedElements, getSelectedIds } from '../../store/select/selection'
import { setAbsCoordinatesProperty } from '../../store/watchface/geometry'
import type { Edit } from './edit'

const CORNER = { x: 0, y: 0 }

/** Where the element's top left corner is drawn on the canvas, whatever containers it lies in. */
const editCoordinate = (axis: Axis): Edit<number> => ({
  getValues: state => getSelectedElements(state).map(element => getAbsolutePoint(element, CORNER)[axis]),
  change: (propValue, state) => [
    setAbsCoordinatesProperty(
      getSelectedIds(state).map(id => ({ id, category: 'placement', propName: 'position', propValue, type: axis })),
    ),
  ],
})

export const xEdit = editCoordinate('x')
export const yEdit = editCoordinate('y')

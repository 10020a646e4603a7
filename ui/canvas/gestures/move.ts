import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { getRelativePoints } from '../../model/geometry/geometry'
import type { AppStore } from '../../store/rootReducer'
import { getSelectedElements } from '../../store/select/selection'
import { endConsecutivePropChanges } from '../../store/watchface/geometry'
import { setMultipleProperty } from '../../store/watchface/properties'
import type { Gesture } from './runGesture'

const ORIGIN: Point = { x: 0, y: 0 }

/** Lets the selected elements stick to the pointer. */
export function moveSelected({ dispatch, getState }: AppStore, zoom: number): Gesture {
  const elements = getSelectedElements(getState())
  return {
    move(dx, dy) {
      const way = { x: dx / zoom, y: dy / zoom }
      dispatch(
        setMultipleProperty(
          elements.map(element => ({
            id: element.id,
            category: 'placement',
            propName: 'position',
            propValue: getMovedPosition(element, way),
          })),
        ),
      )
    },
    end: () => void dispatch(endConsecutivePropChanges({ ids: elements.map(({ id }) => id) })),
  }
}

/** A way on the canvas leads elsewhere in the space of a container that is turned or scaled. */
function getMovedPosition(element: Element, way: Point): Point {
  const { position } = getPlacement(element)
  const [from, to] = [getRelativePoints(element, ORIGIN), getRelativePoints(element, way)]
  return { x: position.x + to.x - from.x, y: position.y + to.y - from.y }
}

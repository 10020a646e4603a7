import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getPivotRelativePosition, getPlacement, getRad } from '../../model/geometry/elementMatrices'
import { getAbsolutePoint, getRelativePoints } from '../../model/geometry/geometry'
import { applyMatrix, rotationAbout } from '../../model/geometry/matrix'
import { getSelectedElements, getSelectedIds } from '../../store/select/selection'
import { getBoxAround } from '../geometry/hits'
import { getAngle, getTurn } from '../geometry/turning'
import { finishPlacing, getMovedBox, placeElements } from './placeElements'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** Turns one element about its pivot, and several about the middle of the box around them. */
export function turnSelected({ store }: Stage): Gesture {
  const ids = getSelectedIds(store.getState())
  const middle = getMiddle(getSelectedElements(store.getState()))
  let from: number | undefined
  return {
    move({ way, point, event }) {
      const [element] = getSelectedElements(store.getState())
      const center = ids.length > 1 || !element ? middle : getDrawnPivot(element)
      const to = getAngle(center, point)
      from ??= getAngle(center, { x: point.x - way.x, y: point.y - way.y })
      const turn = getTurn(from, to, event.shiftKey)
      if (turn !== undefined) {
        from = to
      }
      if (turn) {
        placeElements(store, ids, one => getTurnedPlace(one, turn, ids.length > 1 ? middle : undefined))
      }
    },
    end: () => finishPlacing(store, ids),
  }
}

function getTurnedPlace(element: Element, turn: number, center: Point | undefined) {
  const rotation = getPlacement(element).rotation + turn
  if (!center) {
    return { rect: getMovedBox(element, { x: 0, y: 0 }), rotation }
  }
  const { width, height } = getPlacement(element)
  const offset = getPivotRelativePosition(element)
  const pivot = applyMatrix(rotationAbout(center, getRad(turn)), getDrawnPivot(element))
  const { x, y } = getRelativePoints(element, pivot)
  return { rect: { x: x - offset.x, y: y - offset.y, width, height }, rotation }
}

const getDrawnPivot = (element: Element): Point => getAbsolutePoint(element, getPivotRelativePosition(element))

function getMiddle(elements: readonly Element[]): Point {
  const { x, y, width, height } = getBoxAround(elements)
  return { x: x + width / 2, y: y + height / 2 }
}

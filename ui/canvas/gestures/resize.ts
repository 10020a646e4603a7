import type { Element } from '../../../share/types/element'
import type { Bound, Point } from '../../../share/types/geometry'
import { getParentMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import { getRelativePoints } from '../../model/geometry/geometry'
import { applyMatrix } from '../../model/geometry/matrix'
import { isReducibleElements } from '../../model/geometry/shrinkLimits'
import type { RootState } from '../../store/rootReducer'
import { getAccumulatedRotationById, isLinked } from '../../store/select/geometryValues'
import { getSelectedElements, getSelectedIds } from '../../store/select/selection'
import { getBoxAround } from '../geometry/hits'
import { type Direction, resizeBox } from '../geometry/resizing'
import { finishPlacing, placeElements } from './placeElements'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** Drags a side or a corner of the selected element, or of the box around several. */
export function resizeSelected({ store }: Stage, direction: Direction): Gesture {
  const ids = getSelectedIds(store.getState())
  let rest = 0
  return {
    move({ way, event }) {
      const state = store.getState()
      const elements = getSelectedElements(state)
      const isProportional = event.shiftKey || isLinked(state)
      const resize = (box: Bound, turned?: Turned) => {
        const resized = resizeBox(box, { ...turned, direction, way, isProportional, rest })
        rest = resized.rest
        return resized.box
      }
      const [first] = elements
      if (elements.length === 1 && first) {
        const rect = getResizedBox(state, first, resize)
        if (rect) {
          placeElements(store, ids, () => ({ rect }))
        }
      } else {
        const scale = getScaling(elements, resize)
        if (scale) {
          placeElements(store, ids, element => ({ rect: scale(element) }))
        }
      }
    },
    end: () => finishPlacing(store, ids),
  }
}

type Turned = { rotation: number; drawnRotation: number; pivot: Point }
type ResizeStep = (box: Bound, turned?: Turned) => Bound

/** Nothing when something in the element can't get smaller. */
function getResizedBox(state: RootState, element: Element, resize: ResizeStep): Bound | undefined {
  const { position, width, height, rotation, pivot } = getPlacement(element)
  const drawnRotation = getAccumulatedRotationById(state, element.id)
  const box = resize({ ...position, width, height }, { rotation, drawnRotation, pivot })
  const isTooSmall =
    (box.width < width && !isReducibleElements(element, true)) ||
    (box.height < height && !isReducibleElements(element, false))
  return isTooSmall ? undefined : box
}

/** Factors closer to 1 than this change nothing. */
const TOLERANCE = 1e-6

/** Where each of several elements comes to lie. Their angles stay. */
function getScaling(elements: readonly Element[], resize: ResizeStep): ((element: Element) => Bound) | undefined {
  const { x, y, width, height } = getBoxAround(elements)
  const box = resize({ x, y, width, height })
  const getAxis = (isHorizontal: boolean, size: number, newSize: number, shift: number) => {
    const factor = size > 0 ? newSize / size : 1
    const isTooSmall = factor < 1 && elements.some(element => !isReducibleElements(element, isHorizontal))
    return isTooSmall ? { factor: 1, shift: 0 } : { factor, shift }
  }
  const across = getAxis(true, width, box.width, box.x - x)
  const down = getAxis(false, height, box.height, box.y - y)
  if (Math.abs(across.factor - 1) < TOLERANCE && Math.abs(down.factor - 1) < TOLERANCE) {
    return undefined
  }
  return element => {
    const placement = getPlacement(element)
    const corner = applyMatrix(getParentMatrix(element), placement.position)
    const moved = getRelativePoints(element, {
      x: x + (corner.x - x) * across.factor + across.shift,
      y: y + (corner.y - y) * down.factor + down.shift,
    })
    return { ...moved, width: placement.width * across.factor, height: placement.height * down.factor }
  }
}

import type { Element } from '../../../share/types/element'
import type { Bound, Point } from '../../../share/types/geometry'
import { isElementRoundRect } from '../../model/elements/elementTypes'
import { getParentMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import { getRelativePoints } from '../../model/geometry/geometry'
import { applyMatrix } from '../../model/geometry/matrix'
import { isReducibleElements } from '../../model/geometry/shrinkLimits'
import { circlesPoint } from '../../model/geometry/turningGroups'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import type { AppStore, RootState } from '../../store/rootReducer'
import { findElementById } from '../../store/select/face'
import { getAccumulatedRotationById, isLinked } from '../../store/select/geometryValues'
import { getSelectedElements, getSelectedIds } from '../../store/select/selection'
import { setMultipleProperty } from '../../store/watchface/properties'
import { getBoxAround } from '../geometry/hits'
import { type Direction, type Growth, NO_GROWTH, resizeBox } from '../geometry/resizing'
import { finishPlacing, placeElements } from './placeElements'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** Drags a side or a corner of the selected element, or of the box around several. */
export function resizeSelected({ store }: Stage, direction: Direction): Gesture {
  const ids = getSelectedIds(store.getState())
  const circling = getSelectedElements(store.getState())
    .filter(circlesPoint)
    .map(({ id }) => id)
  const restoreCorners = rememberCorners(store)
  let rest = NO_GROWTH
  return {
    move({ way, event }) {
      const state = store.getState()
      const elements = getSelectedElements(state)
      const isProportional = event.shiftKey || isLinked(state)
      const resize = (box: Bound, turned?: Turned) =>
        resizeBox(box, { ...turned, direction, way, isProportional, rest })
      const [first] = elements
      const isOne = elements.length === 1 && first
      const resized = isOne
        ? resizeOne(state, first, circling.includes(first.id), resize)
        : resizeSeveral(elements, resize)
      rest = resized.rest
      const { getRect } = resized
      if (getRect) {
        placeElements(store, ids, element => ({ rect: getRect(element), isCircling: circling.includes(element.id) }))
        restoreCorners()
      }
    },
    end: () => finishPlacing(store, ids),
  }
}

/** A smaller rectangle has less room for round corners. The given function brings them back as far as there is room. */
function rememberCorners({ dispatch, getState }: AppStore): () => void {
  const rounded = getSelectedElements(getState())
    .flatMap(element => [element, ...getChildrenElements(element)])
    .filter(isElementRoundRect)
  const getRadius = ({ categories }: Element) => categories.corner?.properties.radius.value.x ?? 0
  return () => {
    const changes = rounded.flatMap(before => {
      const element = findElementById(getState(), before.id)
      const { width = 0, height = 0 } = element ? getPlacement(element) : {}
      const radius = Math.min(getRadius(before), width / 2, height / 2)
      const change = {
        id: before.id,
        category: 'corner',
        propName: 'radius',
        propValue: { x: radius, y: radius },
      } as const
      return element && radius > getRadius(element) ? change : []
    })
    if (changes.length > 0) {
      dispatch(setMultipleProperty(changes))
    }
  }
}

type Turned = { rotation: number; drawnRotation: number; pivot: Point }
type ResizeStep = (box: Bound, turned?: Turned) => ReturnType<typeof resizeBox>
/** `getRect` is missing where nothing changes. */
type Step = { getRect?: (element: Element) => Bound; rest: Growth }

/** The element stays as it is when something in it can't get smaller. */
function resizeOne(state: RootState, element: Element, isCircling: boolean, resize: ResizeStep): Step {
  const { position, width, height, rotation, pivot } = getPlacement(element)
  const turned = {
    // A group that circles a point is turned about it with either size, and its opposite side stays by itself.
    rotation: isCircling ? 0 : rotation,
    drawnRotation: getAccumulatedRotationById(state, element.id),
    pivot,
  }
  const { box, rest, asked } = resize({ ...position, width, height }, turned)
  const isTooSmall =
    (box.width < width && !isReducibleElements(element, true, box.width / width)) ||
    (box.height < height && !isReducibleElements(element, false, box.height / height))
  return isTooSmall ? { rest: asked } : { getRect: () => box, rest }
}

/** Factors closer to 1 than this change nothing. */
const TOLERANCE = 1e-6

/** The new boxes of several elements, whose angles stay. */
function resizeSeveral(elements: readonly Element[], resize: ResizeStep): Step {
  const { x, y, width, height } = getBoxAround(elements)
  const { box, rest, asked } = resize({ x, y, width, height })
  const getAxis = (side: keyof Growth, size: number, shift: number) => {
    const factor = size > 0 ? box[side] / size : 1
    const isTooSmall = factor < 1 && elements.some(element => !isReducibleElements(element, side === 'width', factor))
    return isTooSmall ? { factor: 1, shift: 0, rest: asked[side] } : { factor, shift, rest: rest[side] }
  }
  const across = getAxis('width', width, box.x - x)
  const down = getAxis('height', height, box.y - y)
  const remaining = { width: across.rest, height: down.rest }
  if (Math.abs(across.factor - 1) < TOLERANCE && Math.abs(down.factor - 1) < TOLERANCE) {
    return { rest: remaining }
  }
  const getRect = (element: Element): Bound => {
    const placement = getPlacement(element)
    const corner = applyMatrix(getParentMatrix(element), placement.position)
    const moved = getRelativePoints(element, {
      x: x + (corner.x - x) * across.factor + across.shift,
      y: y + (corner.y - y) * down.factor + down.shift,
    })
    return { ...moved, width: placement.width * across.factor, height: placement.height * down.factor }
  }
  return { getRect, rest: remaining }
}

import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { clamp } from '../../../share/util/math'
import { getPlacement, getRad } from '../../model/geometry/elementMatrices'
import { applyMatrix, rotationAbout } from '../../model/geometry/matrix'
import type { AppStore } from '../../store/rootReducer'
import { getAccumulatedRotationById } from '../../store/select/geometryValues'
import { getEnableMovableSnap } from '../../store/select/preferences'
import { getSingleElement } from '../../store/select/selection'
import { setProperty } from '../../store/watchface/properties'
import { getSnapPoint } from '../geometry/handles'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** Moves the point about which the element turns. It catches at the edges and in the middle. */
export function movePivot({ store }: Stage): Gesture {
  /** Per cent that the pointer is away from the mark on which the pivot has caught. */
  let held: Point = { x: 0, y: 0 }
  return {
    move({ way }) {
      const element = getSingleElement(store.getState())
      if (!element) {
        return
      }
      const { pivot, width, height } = getPlacement(element)
      const { x, y } = getInnerWay(store, element, way)
      // A side without extent has no place in per cent.
      const offset = { x: held.x + (width && (x / width) * 100), y: held.y + (height && (y / height) * 100) }
      const snapped = getSnapPoint(pivot, offset, getEnableMovableSnap(store.getState()))
      const asked = { x: pivot.x + offset.x, y: pivot.y + offset.y }
      const propValue = { x: snapped.x ?? asked.x, y: snapped.y ?? asked.y }
      held = { x: asked.x - propValue.x, y: asked.y - propValue.y }
      if (propValue.x !== pivot.x || propValue.y !== pivot.y) {
        store.dispatch(setProperty({ id: element.id, category: 'rotate', propName: 'pivot', propValue }))
      }
    },
  }
}

/** Rounds the corners of a rectangle, up to half of its shorter side. */
export function roundCorners({ store }: Stage): Gesture {
  /** The pointer's way beyond a limit. It has to come back before the corners follow again. */
  let overflow = 0
  return {
    move({ way }) {
      const element = getSingleElement(store.getState())
      const radius = element?.categories.corner?.properties.radius.value.x
      if (!element || radius === undefined) {
        return
      }
      const { x } = getInnerWay(store, element, way)
      const rest = overflow + x
      if (overflow !== 0 && Math.sign(rest) === Math.sign(overflow)) {
        overflow = rest
        return
      }
      const { width, height } = getPlacement(element)
      const asked = radius + x
      const next = clamp(asked, 0, Math.min(width, height) / 2)
      overflow = asked - next
      if (next !== radius) {
        const propValue = { x: next, y: next }
        store.dispatch(setProperty({ id: element.id, category: 'corner', propName: 'radius', propValue }))
      }
    },
  }
}

/** The way in the element's own axes. */
function getInnerWay({ getState }: AppStore, { id }: Element, way: Point): Point {
  return applyMatrix(rotationAbout({ x: 0, y: 0 }, -getRad(getAccumulatedRotationById(getState(), id))), way)
}

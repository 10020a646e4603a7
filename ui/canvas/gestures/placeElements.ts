import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getParentMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import { applyMatrix, invert } from '../../model/geometry/matrix'
import type { AppStore } from '../../store/rootReducer'
import { findElementById } from '../../store/select/face'
import {
  endConsecutivePropChanges,
  setMultipleTransformProperty,
  type TransformUpdate,
} from '../../store/watchface/geometry'

/**
 * One step of a gesture: each element gets a place that is worked out from its present one, as its container may have
 * moved since the last step. An element that has been deleted meanwhile is left out.
 */
export function placeElements(
  { dispatch, getState }: AppStore,
  ids: readonly string[],
  getPlace: (element: Element) => Omit<TransformUpdate, 'id'>,
): void {
  const elements = findRemaining(getState, ids)
  if (elements.length > 0) {
    dispatch(setMultipleTransformProperty(elements.map(element => ({ id: element.id, ...getPlace(element) }))))
  }
}

/** Has the containers of the elements fitted again. */
export function finishPlacing({ dispatch, getState }: AppStore, ids: readonly string[]): void {
  dispatch(endConsecutivePropChanges({ ids: findRemaining(getState, ids).map(({ id }) => id) }))
}

const findRemaining = (getState: AppStore['getState'], ids: readonly string[]): Element[] =>
  ids.flatMap(id => findElementById(getState(), id) ?? [])

/** The element's box after a way on the face, which has another direction within a turned container. */
export function getMovedBox(element: Element, way: Point) {
  const { position, width, height } = getPlacement(element)
  const { x, y } = applyMatrix(invert({ ...getParentMatrix(element), e: 0, f: 0 }), way)
  return { x: position.x + x, y: position.y + y, width, height }
}

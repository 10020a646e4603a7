import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getComposedMatrix, getMatrixInner, getPivotRelativePosition, getPlacement } from './elementMatrices'
import { getAbsolutePoint, getRelativePoints } from './geometry'
import { applyMatrix, invert } from './matrix'

// The properties panel shows where a point of an element is drawn on the scene. A coordinate that is typed there has to
// find the way back through the turns and scales of the element and of all containers above it.

export type Axis = 'x' | 'y'

const CORNER: Point = { x: 0, y: 0 }

/** The position with which the element's top left corner is drawn at that coordinate. */
export function getPositionOfDrawnCorner(element: Element, axis: Axis, coordinate: number): Point {
  const { x, y } = getRelativePoints(element, { ...getAbsolutePoint(element, CORNER), [axis]: coordinate })
  const corner = applyMatrix(getMatrixInner(element), CORNER)
  return { x: x - corner.x, y: y - corner.y }
}

/** The pivot, in per cent, that is drawn at that coordinate while the element stays in place. */
export function getPivotOfDrawnPoint(element: Element, axis: Axis, coordinate: number): Point {
  const { width, height, pivot } = getPlacement(element)
  const drawn = { ...getAbsolutePoint(element, getPivotRelativePosition(element)), [axis]: coordinate }
  const { x, y } = applyMatrix(invert(getComposedMatrix(element)), drawn)
  // A box without extent has no place in per cent.
  return { x: width ? (x / width) * 100 : pivot.x, y: height ? (y / height) * 100 : pivot.y }
}

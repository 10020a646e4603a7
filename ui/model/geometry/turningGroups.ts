import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { isElementGroup } from '../elements/elementTypes'
import { getPlacement } from './elementMatrices'
import { getPivotPoint } from './geometry'

// A group gets its pivot back in the middle with every new size. One that an expression turns on the watch keeps the
// point that its designer has chosen, or a moon would no longer go around the face, but spin in place.

/** That point, in the coordinates of the group's container. */
export function getTurningPoint(element: Element): Point | undefined {
  const { x, y } = getPlacement(element).pivot
  const isTurning = isElementGroup(element) && element.categories.rotate?.properties.rotation.expression
  return isTurning && (x !== 50 || y !== 50) ? getPivotPoint(element) : undefined
}

/** Whether the group lies beside that point, which then belongs to the face. A point within the group grows with it. */
export function circlesPoint(element: Element): boolean {
  const { x, y } = getPlacement(element).pivot
  const isBeside = Math.max(Math.abs(x - 50), Math.abs(y - 50)) > 50
  return isBeside && getTurningPoint(element) !== undefined
}

import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getComposedMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import { applyMatrix, invert } from '../../model/geometry/matrix'

/** The topmost element under a point of the scene. What lies in a group comes before the group. */
export function findElementAt(container: Element, point: Point): Element | undefined {
  for (const element of (container.child ?? []).toReversed()) {
    if (element.visible && !element.lock) {
      const hit = findElementAt(element, point) ?? (isInBox(element, point) ? element : undefined)
      if (hit) {
        return hit
      }
    }
  }
  return undefined
}

function isInBox(element: Element, point: Point): boolean {
  const { width, height } = getPlacement(element)
  const { x, y } = applyMatrix(invert(getComposedMatrix(element)), point)
  return x >= 0 && y >= 0 && x <= width && y <= height
}

import type { Element } from '../../share/types/element'
import { getPlacement } from './elementMatrices'

/** Keeps the corner radius of a rounded rectangle within half of its shorter side. */
export function updateRoundRectRadiusProperty(element: Element): void {
  const { width, height } = getPlacement(element)
  const limit = Math.min(width, height) / 2
  const radius = element.categories.corner?.properties.radius
  if (radius && radius.value.x > limit) {
    radius.value = { x: limit, y: limit }
  }
}

import type { Element } from '../../share/types/element'
import { getDimensionHeight, getDimensionWidth, getRadiusProperty } from './elementAccessors'

/** Keeps the corner radius of a rounded rectangle within half of its shorter side. */
export function updateRoundRectRadiusProperty(element: Element): void {
  const limit = Math.min(getDimensionWidth(element), getDimensionHeight(element)) / 2
  const radius = getRadiusProperty(element)
  if (radius.value.x > limit) {
    radius.value = { x: limit, y: limit }
  }
}

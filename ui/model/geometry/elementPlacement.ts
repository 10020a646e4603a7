import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { setValue } from '../elements/elementProperties'
import { getPlacement } from './elementMatrices'

// Elements of damaged documents may lack a category, which these edits don't add.

export function setPosition(element: Element, { x, y }: Point): void {
  const position = element.categories.placement?.properties.position
  if (position && (position.value.x !== x || position.value.y !== y)) {
    position.value = { x, y }
  }
}

export function moveBy(element: Element, dx: number, dy: number): void {
  const position = element.categories.placement?.properties.position.value
  if (position && (dx || dy)) {
    setPosition(element, { x: position.x + dx, y: position.y + dy })
  }
}

export function setSize(element: Element, width: number, height: number): void {
  const dimension = element.categories.dimension?.properties
  if (dimension) {
    dimension.width.value = width
    dimension.height.value = height
  }
}

export function turnBy(element: Element, degrees: number): void {
  const rotation = element.categories.rotate?.properties.rotation
  if (rotation && degrees) {
    rotation.value += degrees
  }
}

/** Lets an element turn about a point of its container. */
export function setPivotPoint(element: Element, { x, y }: Point): void {
  const { position, width, height } = getPlacement(element)
  const pivot = element.categories.rotate?.properties.pivot
  if (pivot && width && height) {
    setValue(pivot, { x: ((x - position.x) / width) * 100, y: ((y - position.y) / height) * 100 })
  }
}

export function centerPivot(element: Element): void {
  const pivot = element.categories.rotate?.properties.pivot
  if (pivot) {
    setValue(pivot, { x: 50, y: 50 })
  }
}

/** Keeps the corner radius of a rounded rectangle within half of its shorter side. */
export function updateRoundRectRadiusProperty(element: Element): void {
  const { width, height } = getPlacement(element)
  const limit = Math.min(width, height) / 2
  const radius = element.categories.corner?.properties.radius
  if (radius && radius.value.x > limit) {
    radius.value = { x: limit, y: limit }
  }
}

import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { setValue } from '../elements/elementProperties'
import {
  getComposedMatrix,
  getFootprintMatrix,
  getMatrixInner,
  getParentMatrix,
  getPivotRelativePosition,
  getPlacement,
  getRad,
} from './elementMatrices'
import { moveBy } from './elementPlacement'
import { applyMatrix, invert, rotationAbout } from './matrix'

// Lengths are canvas pixels, the y axis points down, angles are clockwise degrees.

export type OutBound = { minX: number; minY: number; w: number; h: number }

type Corners = [topLeft: Point, topRight: Point, bottomLeft: Point, bottomRight: Point]

export function getCornerPoints(width: number, height: number, { x, y }: Point = { x: 0, y: 0 }): Corners {
  return [
    { x, y },
    { x: x + width, y },
    { x, y: y + height },
    { x: x + width, y: y + height },
  ]
}

/** The corners in their order around the box. */
export const goAround = ([topLeft, topRight, bottomLeft, bottomRight]: Corners): Point[] => [
  topLeft,
  topRight,
  bottomRight,
  bottomLeft,
]

export function getOutBound(points: readonly Point[]): OutBound {
  if (!points.length) {
    return { minX: 0, minY: 0, w: 0, h: 0 }
  }
  let [minX, minY, maxX, maxY] = [Infinity, Infinity, -Infinity, -Infinity]
  for (const { x, y } of points) {
    minX = Math.min(minX, x)
    minY = Math.min(minY, y)
    maxX = Math.max(maxX, x)
    maxY = Math.max(maxY, y)
  }
  return { minX, minY, w: maxX - minX, h: maxY - minY }
}

/** The element's corners as they are drawn on the scene. */
export function getAbsolutePoints(element: Element): Corners {
  const { width, height } = getPlacement(element)
  const matrix = getComposedMatrix(element)
  return getCornerPoints(width, height).map(corner => applyMatrix(matrix, corner)) as Corners
}

/** The place on the scene of a point of the element's own box. */
export function getAbsolutePoint(element: Element, point: Point): Point {
  return applyMatrix(getComposedMatrix(element), point)
}

/** A point of the scene in the space of the element's parent, in which positions are stored. */
export function getRelativePoints(element: Element, point: Point): Point {
  return applyMatrix(invert(getParentMatrix(element)), point)
}

/** The element's corners as they are drawn, in the space of its parent. */
export function getCorners(element: Element): Point[] {
  const placement = getPlacement(element)
  const matrix = getFootprintMatrix(placement)
  return getCornerPoints(placement.width, placement.height, placement.position).map(corner =>
    applyMatrix(matrix, corner),
  )
}

/** The box around elements of one parent, in its space. */
export function getBound(elements: readonly Element[]): OutBound {
  return getOutBound(elements.filter(({ categories }) => categories.placement).flatMap(getCorners))
}

/** Sets the pivot in per cent. The position follows, so that the drawn box stays where it is. */
export function updatePivot(element: Element, pivot: Point): void {
  const before = getMatrixInner(element)
  const { rotate } = element.categories
  if (rotate) {
    setValue(rotate.properties.pivot, pivot)
    const after = getMatrixInner(element)
    moveBy(element, before.e - after.e, before.f - after.f)
  }
}

/**
 * The position inside the group for an element of the group's parent, once the element's rotation is less by the
 * group's. Its pivot stays at its place on the scene.
 */
export function getCoordinateOf(group: Element, element: Element): Point {
  const { position, rotation } = getPlacement(group)
  const turn = getRad(rotation)
  const turned = applyMatrix(rotationAbout(getPivotPoint(element), turn), getPlacement(element).position)
  const inside = { x: turned.x - position.x, y: turned.y - position.y }
  return applyMatrix(rotationAbout(getPivotRelativePosition(group), -turn), inside)
}

/** The way back: a child's position in the group's parent, once the child has taken on the group's rotation. */
export function getCoordinateFromParent(group: Element, child: Element): Point {
  const { position, rotation } = getPlacement(group)
  const turn = getRad(rotation)
  const turned = applyMatrix(rotationAbout(getPivotPoint(child), -turn), getPlacement(child).position)
  const { x, y } = applyMatrix(rotationAbout(getPivotRelativePosition(group), turn), turned)
  return { x: x + position.x, y: y + position.y }
}

/** In the coordinates of the element's container. */
export function getPivotPoint(element: Element): Point {
  const { position } = getPlacement(element)
  const pivot = getPivotRelativePosition(element)
  return { x: position.x + pivot.x, y: position.y + pivot.y }
}

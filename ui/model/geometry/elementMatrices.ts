import type { Element } from '../../../share/types/element'
import type { AffineMatrix, Point } from '../../../share/types/geometry'
import { getSnapshot } from '../tree/sceneIndex'
import { compose, rotationAbout, scalingAbout, translation } from './matrix'

/** The place, size and turn of an element. One that lacks the categories counts as an empty box at the origin. */
export type Placement = {
  position: Point
  width: number
  height: number
  scale: Point
  /** Degrees, clockwise. */
  rotation: number
  /** Per cent of width and height. */
  pivot: Point
}

const ORIGIN: Point = { x: 0, y: 0 }
const UNIT: Point = { x: 1, y: 1 }
const MIDDLE: Point = { x: 50, y: 50 }
const IDENTITY: AffineMatrix = { a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 }

// Matrices in stored documents were computed with this factor, not with π / 180.
const STORED_TO_RAD = 0.017453

export const getRad = (degrees: number): number => (degrees % 360) * STORED_TO_RAD

export function getPlacement(element: Element): Placement {
  const { placement, dimension, rotate } = getSnapshot(element.categories)
  return {
    position: placement?.properties.position.value ?? ORIGIN,
    width: dimension?.properties.width.value ?? 0,
    height: dimension?.properties.height.value ?? 0,
    scale: dimension?.properties.scale?.value ?? UNIT,
    rotation: rotate?.properties.rotation.value ?? 0,
    pivot: rotate?.properties.pivot.value ?? MIDDLE,
  }
}

/** The matrix from the space of the element's parent to that of the scene, as it is stored with the element. */
export const getParentMatrix = (element: Element): AffineMatrix =>
  element.categories.matrix?.properties.matrix.value ?? IDENTITY

/** The pivot in pixels from the box's top left corner. */
export const getPivotRelativePosition = (element: Element): Point => getPivotOffset(getPlacement(element))

/** The matrix that scales and turns the box about its pivot, in the box's own coordinates. */
export const getMatrixInner = (element: Element): AffineMatrix => getInnerMatrix(getPlacement(element))

/** The matrix from the box's own coordinates to those of the element's parent. */
export const getMatrix = (element: Element): AffineMatrix => getFootprintMatrix(getPlacement(element))

export function getFootprintMatrix(placement: Placement): AffineMatrix {
  const { x, y } = placement.position
  return compose(translation({ x, y }), getInnerMatrix(placement), translation({ x: -x, y: -y }))
}

/** The matrix from the coordinates of an element's own box to those of the scene. */
export function getComposeMatrix(
  matrix: AffineMatrix,
  scale: Point,
  rotation: number,
  position: Point,
  pivotOffset: Point,
): AffineMatrix {
  const pivot = { x: position.x + pivotOffset.x, y: position.y + pivotOffset.y }
  const turn = rotationAbout(pivot, getRad(rotation))
  return compose(matrix, turn, translation(position), scalingAbout(pivotOffset, scale))
}

/** The matrix that an element's children have as their parent matrix. */
export function getComposedMatrix(element: Element, matrix = getParentMatrix(element)): AffineMatrix {
  const placement = getPlacement(element)
  return getComposeMatrix(matrix, placement.scale, placement.rotation, placement.position, getPivotOffset(placement))
}

function getInnerMatrix(placement: Placement): AffineMatrix {
  const pivot = getPivotOffset(placement)
  return compose(rotationAbout(pivot, getRad(placement.rotation)), scalingAbout(pivot, placement.scale))
}

function getPivotOffset({ pivot, width, height }: Placement): Point {
  return { x: (pivot.x / 100) * width, y: (pivot.y / 100) * height }
}

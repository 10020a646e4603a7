import type { ContainerElement, Element } from '../../../share/types/element'
import type { AffineMatrix, Point } from '../../../share/types/geometry'
import { isElementComplicationSlot, isElementGroup, isElementMask } from '../elements/elementTypes'
import { findPath, getSnapshot } from '../tree/sceneIndex'
import { getPathTo, removeChild } from '../tree/sceneLookup'
import { moveComplicationLayouts } from './complicationParts'
import { getComposedMatrix, getMatrixInner, getParentMatrix, getPlacement } from './elementMatrices'
import { centerPivot, moveBy, setPivotPoint, setSize } from './elementPlacement'
import { getBound, type OutBound } from './geometry'
import { applyMatrix, isSameMatrix } from './matrix'
import { getTurningPoint } from './turningGroups'

/** The difference up to which boxes and scale factors count as equal. */
export const THRESHOLD = 1e-6

/**
 * Fits a container's box to its children and then those of the containers above it, without moving anything on the
 * screen. A container that has become empty is removed. The root stays as it is. Where elements have changed and their
 * containers are not at hand, `updateBoundWithChild` finds these.
 */
export function updateBound(container: Element, root: Element): void {
  fitContainers([getPathTo(root, container.id)])
}

/** Does the same for several containers. Some may be gone since the edit that has changed them. */
export function updateContainerBounds(containers: readonly Element[], root: Element): void {
  const ids = new Set(containers.map(({ id }) => id))
  fitContainers([...ids].flatMap(id => [findPath(root, id) ?? []]))
}

type Place = { container: ContainerElement; parent: ContainerElement; depth: number }

/** Fits each container on the paths once, after all that lie in it, since a container may hold hundreds. */
function fitContainers(paths: readonly Element[][]): void {
  const places = new Map<string, Place>()
  for (const path of paths as ContainerElement[][]) {
    for (const [depth, container] of path.entries()) {
      const parent = path[depth - 1]
      if (parent) {
        places.set(container.id, { container, parent, depth })
      }
    }
  }
  for (const { container, parent, depth } of [...places.values()].sort((one, other) => other.depth - one.depth)) {
    if (!fitToChildren(container)) {
      removeChild(parent, container.id)
    } else if (depth === 1) {
      updateElementMatrixPropertyValue(container)
    }
  }
}

export function needToUpdateBBox(container: Element, { minX, minY, w, h }: OutBound): boolean {
  const { width, height } = getPlacement(container)
  return [minX, minY, width - w, height - h].some(difference => Math.abs(difference) > THRESHOLD)
}

/**
 * Renews the matrices of all elements below a container whose own is right. Every element keeps the one that leads from
 * its parent's space to the scene.
 */
export function updateElementMatrixPropertyValue(container: Element): void {
  updateMatricesBelow(container, getParentMatrix(container))
}

/** Fits a container to its children. Gives false where it has to go because nothing is left in it. */
function fitToChildren(container: ContainerElement): boolean {
  const bound = getBound(isElementMask(container) ? container.child.slice(0, 1) : container.child)
  if (!needToUpdateBBox(container, bound)) {
    return true
  }
  if (!container.child.length) {
    return false
  }
  const point = getTurningPoint(container)
  const { x, y } = point ? { x: bound.minX, y: bound.minY } : getOffsetOfBound(container, bound)
  setSize(container, bound.w, bound.h)
  centerPivot(container)
  moveBy(container, x, y)
  if (point) {
    setPivotPoint(container, point)
  }
  if (bound.minX || bound.minY) {
    for (const child of container.child) {
      moveBy(child, -bound.minX, -bound.minY)
    }
    if (isElementComplicationSlot(container)) {
      moveComplicationLayouts(container, -bound.minX, -bound.minY)
    }
  }
  return true
}

/** The way that the box has to move, so that its new middle lies where that place was drawn before. */
function getOffsetOfBound(container: Element, { minX, minY, w, h }: OutBound): Point {
  const middle = { x: minX + w / 2, y: minY + h / 2 }
  const drawn = applyMatrix(getMatrixInner(container), middle)
  return { x: minX + (drawn.x - middle.x), y: minY + (drawn.y - middle.y) }
}

function updateMatricesBelow(container: Element, parentMatrix: AffineMatrix): void {
  if (!isElementGroup(container)) {
    return
  }
  const matrix = getComposedMatrix(container, parentMatrix)
  for (const child of container.child) {
    const category = child.categories.matrix
    if (category && !isSameMatrix(getSnapshot(category).properties.matrix.value, matrix)) {
      category.properties.matrix.value = { ...matrix }
    }
    updateMatricesBelow(child, matrix)
  }
}

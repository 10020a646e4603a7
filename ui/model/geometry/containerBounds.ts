import type { ContainerElement, Element } from '../../../share/types/element'
import type { AffineMatrix, Point } from '../../../share/types/geometry'
import { isElementComplicationSlot, isElementGroup, isElementMask } from '../elements/elementTypes'
import { findPath, getSnapshot } from '../tree/sceneIndex'
import { getPathTo, removeChild } from '../tree/sceneLookup'
import { moveComplicationLayouts } from './complicationParts'
import { getComposedMatrix, getMatrixInner, getParentMatrix, getPlacement } from './elementMatrices'
import { centerPivot, moveBy, setSize } from './elementPlacement'
import { getBound, type OutBound } from './geometry'
import { applyMatrix, isSameMatrix } from './matrix'

/** Differences of boxes and scale factors that count as none. */
export const THRESHOLD = 1e-6

/**
 * Fits a container's box to its children and then those of the containers above it, without moving
 * anything on the screen. A container that has become empty is removed. The root stays as it is.
 */
export function updateBound(container: Element, root: Element): void {
  if (container.id === root.id) {
    return
  }
  const path = getPathTo(root, container.id) as ContainerElement[]
  let highest: Element | undefined
  for (let depth = path.length - 1; depth > 0; depth--) {
    const [parent, element] = path.slice(depth - 1) as [ContainerElement, ContainerElement]
    highest = fitToChildren(element) ? element : undefined
    if (!highest) {
      removeChild(parent, element.id)
    }
  }
  if (highest) {
    updateElementMatrixPropertyValue(highest)
  }
}

/** Does the same for several containers that an edit has changed. Some may be gone by then. */
export function updateContainerBounds(containers: readonly Element[], root: Element): void {
  for (const container of new Map(containers.map(changed => [changed.id, changed])).values()) {
    if (findPath(root, container.id)) {
      updateBound(container, root)
    }
  }
}

export function needToUpdateBBox(container: Element, { minX, minY, w, h }: OutBound): boolean {
  const { width, height } = getPlacement(container)
  return [minX, minY, width - w, height - h].some(difference => Math.abs(difference) > THRESHOLD)
}

/**
 * Every element keeps the matrix from its parent's space to the scene. This renews it for everything
 * below a container whose own is right.
 */
export function updateElementMatrixPropertyValue(container: Element): void {
  updateMatricesBelow(container, getParentMatrix(container))
}

/** False for a container that has to go because nothing is left in it. */
function fitToChildren(container: ContainerElement): boolean {
  const bound = getBound(isElementMask(container) ? container.child.slice(0, 1) : container.child)
  if (!needToUpdateBBox(container, bound)) {
    return true
  }
  if (!container.child.length) {
    return false
  }
  const { x, y } = getOffsetOfBound(container, bound)
  setSize(container, bound.w, bound.h)
  centerPivot(container)
  moveBy(container, x, y)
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

/** How far the box moves: its new middle has to lie where that place was drawn before. */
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

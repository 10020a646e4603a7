import type { ContainerElement } from '../../../share/types/element'
import { isElementMask } from '../elements/elementTypes'
import { reorderChild } from '../tree/sceneLookup'

/** What clips a mask or a complication slot is its first child, and that keeps its place. */
export function isAvailableToSwap(container: ContainerElement, backward: boolean, from: number, to: number): boolean {
  return !isElementMask(container) || (backward ? to : from) !== 0
}

/** Send to back. Nothing in a mask, whose back is taken. */
export function changeChildOrderBack(container: ContainerElement, id: string): void {
  moveChild(container, id, () => 0)
}

/** Bring to front. */
export function changeChildOrderFront(container: ContainerElement, id: string): void {
  moveChild(container, id, () => container.child.length - 1)
}

/** One step down. A selected neighbour moves too, so it is not passed. */
export function changeChildOrderBackward(
  container: ContainerElement,
  id: string,
  selectedIds: readonly string[],
): void {
  moveChild(container, id, from => from - 1, selectedIds)
}

/** One step up. */
export function changeChildOrderForward(container: ContainerElement, id: string, selectedIds: readonly string[]): void {
  moveChild(container, id, from => from + 1, selectedIds)
}

function moveChild(
  container: ContainerElement,
  id: string,
  getGoal: (from: number) => number,
  selectedIds: readonly string[] = [],
): void {
  const from = container.child.findIndex(child => child.id === id)
  const to = getGoal(from)
  const neighbor = container.child[to]
  if (from < 0 || to === from || !neighbor || selectedIds.includes(neighbor.id)) {
    return
  }
  if (isAvailableToSwap(container, to < from, from, to)) {
    reorderChild(container, from, to)
  }
}

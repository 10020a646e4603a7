import type { ContainerElement } from '../../../share/types/element'
import { isElementMask } from '../elements/elementTypes'
import { reorderChild } from '../tree/sceneLookup'

/** Whether two children may change places. The first one of a mask or a complication slot clips it, and stays. */
export function isAvailableToSwap(container: ContainerElement, backward: boolean, from: number, to: number): boolean {
  return !isElementMask(container) || (backward ? to : from) !== 0
}

/** Sends a child to the back, except in a mask, whose back is taken. */
export function changeChildOrderBack(container: ContainerElement, id: string): void {
  moveChild(container, id, () => 0)
}

/** Brings a child to the front. */
export function changeChildOrderFront(container: ContainerElement, id: string): void {
  moveChild(container, id, () => container.child.length - 1)
}

/** Moves a child one step down. A selected neighbour moves too, so the child does not pass it. */
export function changeChildOrderBackward(
  container: ContainerElement,
  id: string,
  selectedIds: readonly string[],
): void {
  moveChild(container, id, from => from - 1, selectedIds)
}

/** Moves a child one step up, in the same way. */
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

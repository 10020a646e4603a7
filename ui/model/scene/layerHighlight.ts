import type { Element } from '../../../share/types/element'

/** An entry of a list and its number there. */
export type ListEntry = { id: string; idx: number }
/** Where the entry stands in its run of selected entries, so that one highlight goes around them all. */
export type AdjacencyInfo = { id: string; type: 'single' | 'top' | 'middle' | 'bottom' }

/** The selected entries of the layer list, from the top down. */
export function getComponentAdjacencyInfos(root: Element, selectedIds: readonly string[]): AdjacencyInfo[] {
  const selected: ListEntry[] = []
  updateSelectedElementsInfos(root, selectedIds, selected, 0)
  return getAdjacencyInfos(selected.reverse())
}

/**
 * Numbers the entries from the bottom up, where a container stands above its children and a collapsed one
 * hides them. The selected ones are added to `selected`; the next free number comes back.
 */
export function updateSelectedElementsInfos(
  container: Element,
  selectedIds: readonly string[],
  selected: ListEntry[],
  start: number,
): number {
  let next = start
  for (const child of container.child ?? []) {
    if (child.child && !child.collapse) {
      next = updateSelectedElementsInfos(child, selectedIds, selected, next)
    }
    if (selectedIds.includes(child.id)) {
      selected.push({ id: child.id, idx: next })
    }
    next++
  }
  return next
}

export function getAdjacencyInfos(entries: readonly ListEntry[]): AdjacencyInfo[] {
  const isAdjacent = (entry: ListEntry, neighbor?: ListEntry) => !!neighbor && Math.abs(entry.idx - neighbor.idx) === 1
  return entries.map((entry, index) => {
    const before = isAdjacent(entry, entries[index - 1])
    const after = isAdjacent(entry, entries[index + 1])
    return { id: entry.id, type: before && after ? 'middle' : before ? 'top' : after ? 'bottom' : 'single' }
  })
}

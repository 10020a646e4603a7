import type { StyleGroupEntry, StyleGroupItem } from '../../../share/types/styleGroup'
import { isStyleGroupInfo } from './styleGroups'

/**
 * The items that a click with Shift selects, in the order of the list. From the first end on, these are the elements of
 * its set; the entries behind that set come as a whole.
 */
export function getSelectedElements(
  list: readonly StyleGroupEntry[],
  anchor: StyleGroupItem,
  clicked: StyleGroupItem,
): StyleGroupItem[] {
  if (isSameItem(anchor, clicked)) {
    return [anchor]
  }
  const isEnd = (item: StyleGroupItem) => isSameItem(item, anchor) || isSameItem(item, clicked)
  const hasEnd = (entry: StyleGroupEntry) => listItems(entry).some(isEnd)
  const start = list.findIndex(hasEnd)
  const entry = list[start]
  if (!entry) {
    return []
  }
  const items = listItems(entry)
  const [first, last] = [items.findIndex(isEnd), items.findLastIndex(isEnd)]
  const hasBothEnds = last > first
  // A set at an end of the range stands for its elements.
  const selected = first === 0 ? items.slice(0, 1) : items.slice(first, hasBothEnds ? last + 1 : undefined)
  if (hasBothEnds) {
    return selected
  }
  const behind = list.slice(start + 1)
  const end = behind.findIndex(hasEnd)
  const whole = end < 0 ? behind : behind.slice(0, end + 1)
  return [...selected, ...whole.map(({ id }) => ({ id }))]
}

/** The entry itself, then its elements. */
const listItems = (entry: StyleGroupEntry): StyleGroupItem[] => [
  { id: entry.id },
  ...(isStyleGroupInfo(entry) ? entry.elements.map(id => ({ id, parentId: entry.id })) : []),
]

const isSameItem = (one: StyleGroupItem, other: StyleGroupItem) =>
  one.id === other.id && one.parentId === other.parentId

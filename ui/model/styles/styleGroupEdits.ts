import type { StyleGroupEntry, StyleGroupInfo, StyleGroupItem } from '../../../share/types/styleGroup'
import { moveItemTo } from '../../../share/util/lists'
import {
  canDoUngroupStyleGroup,
  createStyleGroup,
  getNextStyleGroupIndex,
  getStyleGroupParentInfo,
  isStyleGroupInfo,
} from './styleGroups'

// Edits of the sets of elements that change their styles together. The list changes in place.

/**
 * Finds all hands of the clock that holds the given hand; none for another element. They always are in one set, because
 * the wearer chooses a clock as a whole.
 */
export type FindHands = (elementId: string) => readonly string[]

/** Makes a set of elements that are in no set yet. */
export function addStyleGroup(list: StyleGroupEntry[], elementIds: readonly string[], findHands: FindHands): void {
  const [first] = elementIds
  if (first !== undefined && !elementIds.some(id => getStyleGroupParentInfo(list, id))) {
    const group = createStyleGroup(elementIds, getNextStyleGroupIndex(list))
    list.push(group)
    joinHands(list, group, findHands(first))
  }
}

/**
 * Makes one set of all selected elements. It takes the place of the first set that loses any, and the name too when
 * nothing is left of that one.
 */
export function mergeStyleGroups(
  list: StyleGroupEntry[],
  selection: readonly StyleGroupItem[],
  findHands: FindHands,
): StyleGroupInfo | undefined {
  const merged = new Set<string>()
  let place: { position: number; name?: string } = { position: list.length }
  for (const { id, parentId } of selection) {
    const position = list.findIndex(entry => entry.id === (parentId ?? id))
    const group = list[position]
    if (!isStyleGroupInfo(group)) {
      continue
    }
    const together = parentId === undefined ? group.elements : [id, ...findHands(id)]
    const taken = group.elements.filter(elementId => together.includes(elementId))
    group.elements = group.elements.filter(elementId => !taken.includes(elementId))
    for (const elementId of taken) {
      merged.add(elementId)
    }
    const isUsedUp = group.elements.length === 0
    if (position < place.position) {
      place = isUsedUp ? { position, name: group.name } : { position: position + 1 }
    }
    if (isUsedUp) {
      list.splice(position, 1)
    }
  }
  const free = [...merged].filter(id => !getStyleGroupParentInfo(list, id))
  if (!free.length) {
    return undefined
  }
  const group = createStyleGroup(free, getNextStyleGroupIndex(list))
  group.name = place.name ?? group.name
  list.splice(place.position, 0, group)
  return group
}

/** Divides a set into one for each of its elements. They stand together where the set was. */
export function divideStyleGroup(list: StyleGroupEntry[], groupId: string, findHands: FindHands): void {
  const position = list.findIndex(({ id }) => id === groupId)
  const group = list[position]
  if (!canDoUngroupStyleGroup(group)) {
    return
  }
  const elementIds = [...group.elements]
  list.splice(position, 1)
  let next = position
  for (const id of elementIds) {
    const single = createStyleGroup([id], getNextStyleGroupIndex(list))
    list.splice(next, 0, single)
    joinHands(list, single, findHands(id))
    next += list[next]?.id === single.id ? 1 : 0
  }
}

/**
 * Moves the selected sets one place up or down, past an entry that is not selected. Selected elements move within their
 * sets in the same way.
 */
export function shiftStyleGroups(list: StyleGroupEntry[], selection: readonly StyleGroupItem[], up: boolean): void {
  const selected = new Set(selection.map(({ id }) => id))
  let isEntryPassed = false
  let isElementPassed = false
  for (const position of getPositions(list, up)) {
    const entry = list[position] as StyleGroupEntry
    if (selected.has(entry.id)) {
      isEntryPassed = isEntryPassed && moveItem(list, position, up)
      continue
    }
    isEntryPassed = true
    const elements = isStyleGroupInfo(entry) ? entry.elements : []
    for (const index of getPositions(elements, up)) {
      isElementPassed = !selected.has(elements[index] as string) || (isElementPassed && moveItem(elements, index, up))
    }
  }
}

/** Merges a new set into the one that holds other hands of the same clock. */
function joinHands(list: StyleGroupEntry[], group: StyleGroupInfo, hands: readonly string[]): void {
  const home = list.filter(isStyleGroupInfo).find(({ elements }) => elements.some(id => hands.includes(id)))
  if (home && home.id !== group.id) {
    home.elements.splice(home.elements.findIndex(id => hands.includes(id)) + 1, 0, ...group.elements)
    list.splice(
      list.findIndex(({ id }) => id === group.id),
      1,
    )
  }
}

const getPositions = (list: readonly unknown[], up: boolean): number[] =>
  up ? [...list.keys()] : [...list.keys()].reverse()

/** Moves an item one place up or down. Gives false when it is the outermost already. */
function moveItem<Item>(list: Item[], position: number, up: boolean): boolean {
  const target = up ? position - 1 : position + 1
  if (!(target in list)) {
    return false
  }
  moveItemTo(list, position, target)
  return true
}

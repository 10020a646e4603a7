import type { StyleGroupEntry, StyleGroupItem } from '../../../share/types/styleGroup'
import {
  createStyleGroup,
  getNextStyleGroupIndex,
  getStyleGroupParentInfo,
  isListed,
  isStyleGroupInfo,
  removeGroupInfo,
} from './styleGroups'

// Drag and drop in the dialog of style sets. Sets change in place; the returned list has to be stored, as it is a new
// one when a set has gone. `above` tells whether the drop was on the target's upper part.

/** Moves the items of `selection`, which afterwards names their new sets. A hand only moves with its set. */
export function dropStyleGroupItems(
  list: StyleGroupEntry[],
  selection: StyleGroupItem[],
  targetId: string,
  above: boolean,
  isHand: (elementId: string) => boolean,
): StyleGroupEntry[] {
  const target = list.find(({ id }) => id === targetId)
  const moved = selection.reduce((rest, item) => {
    const { id, parentId } = item
    // The item's set, which is selected too, has taken it along.
    if (!isListed(rest, item)) {
      return rest
    }
    if (parentId === undefined) {
      return target
        ? moveGroupToGroupLayer(rest, id, target, above)
        : moveGroupToElementLayer(rest, id, targetId, above)
    }
    if (isHand(id)) {
      return rest
    }
    return target
      ? moveElementToGroupLayer(rest, selection, id, parentId, target, above)
      : moveElementToElementLayer(rest, selection, id, parentId, targetId, above)
  }, list)
  // Empty sets go only now, since the target itself may have lost its last element before the others came to it.
  return moved.some(isEmpty) ? moved.filter(entry => !isEmpty(entry)) : moved
}

const isEmpty = (entry: StyleGroupEntry): boolean => isStyleGroupInfo(entry) && entry.elements.length === 0

/** Puts an entry next to another. */
function moveGroupToGroupLayer(
  list: StyleGroupEntry[],
  movingId: string,
  target: Pick<StyleGroupEntry, 'id'>,
  above: boolean,
): StyleGroupEntry[] {
  const moved = list.find(({ id }) => id === movingId)
  const remaining = removeGroupInfo(list, movingId)
  const position = remaining.findIndex(({ id }) => id === target.id)
  return moved && position >= 0 ? remaining.toSpliced(above ? position : position + 1, 0, moved) : list
}

/** Puts an element next to an element of another set. */
function moveElementToElementLayer(
  list: StyleGroupEntry[],
  selection: StyleGroupItem[],
  elementId: string,
  groupId: string,
  targetId: string,
  above: boolean,
): StyleGroupEntry[] {
  if (elementId === targetId) {
    return list
  }
  takeOut(list, groupId, elementId)
  const target = getStyleGroupParentInfo(list, targetId)
  if (target) {
    insertNextTo(target.elements, targetId, [elementId], above)
    setParent(selection, elementId, target.id)
  }
  return list
}

/** Merges a set into that of the target element. */
function moveGroupToElementLayer(
  list: StyleGroupEntry[],
  groupId: string,
  targetId: string,
  above: boolean,
): StyleGroupEntry[] {
  const target = getStyleGroupParentInfo(list, targetId)
  const moved = list.filter(isStyleGroupInfo).find(({ id }) => id === groupId)
  if (!target || !moved || target.id === moved.id) {
    return list
  }
  const added = moved.elements.filter(id => id !== targetId)
  insertNextTo(target.elements, targetId, added, above)
  return removeGroupInfo(list, groupId)
}

/** Makes a set of one element, beside an entry of the list. The texts of its old set stay if it was alone in that. */
function moveElementToGroupLayer(
  list: StyleGroupEntry[],
  selection: StyleGroupItem[],
  elementId: string,
  groupId: string,
  target: Pick<StyleGroupEntry, 'id'>,
  above: boolean,
): StyleGroupEntry[] {
  if (getStyleGroupParentInfo(list, elementId)?.elements.length === 1) {
    return moveGroupToGroupLayer(list, groupId, target, above)
  }
  const position = list.findIndex(({ id }) => id === target.id)
  const group = createStyleGroup([elementId], getNextStyleGroupIndex(list))
  list.splice(above ? position : position + 1, 0, group)
  setParent(selection, elementId, group.id)
  takeOut(list, groupId, elementId)
  return list
}

function takeOut(list: readonly StyleGroupEntry[], groupId: string, elementId: string): void {
  const group = list.find(({ id }) => id === groupId)
  if (isStyleGroupInfo(group)) {
    group.elements = group.elements.filter(id => id !== elementId)
  }
}

function insertNextTo(ids: string[], targetId: string, added: readonly string[], above: boolean): void {
  ids.splice(ids.indexOf(targetId) + (above ? 0 : 1), 0, ...added)
}

function setParent(selection: StyleGroupItem[], id: string, parentId: string): void {
  const item = selection.find(item => item.id === id)
  if (item) {
    item.parentId = parentId
  }
}

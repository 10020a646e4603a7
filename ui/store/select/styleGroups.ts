import type { Element } from '../../../share/types/element'
import type { StyleGroupEntry, StyleGroupInfo, StyleGroupItem } from '../../../share/types/styleGroup'
import { isElementAnalogHandInAnalogClock } from '../../model/elements/elementTypes'
import { getResourceRef } from '../../model/styles/shownResource'
import {
  canDoUngroupStyleGroup,
  getStyleGroupParentInfo,
  isListed,
  isStyleGroupInfo,
  isThemeColorInfo,
} from '../../model/styles/styleGroups'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getIdToElementMap } from '../watchface/sceneSelectors'
import { getStyleGroupRows as getRows } from '../watchface/shownStyleGroups'
import { findHandsIn } from '../watchface/styleGroups'
import { getAllParentPathIds, getParentOf } from './face'
import {
  getAllStyleGroupStyleMaxCount,
  getRawStyleGroups,
  getSavedStyleIndex,
  getStyleGroups,
  getValidStyleGroups,
} from './styles'

/** The entries of the style-set editor from the top down, each set with its elements in the order of the layers. */
export const getStyleGroupRows = (state: RootState): readonly StyleGroupEntry[] => getRows(state.watchface.present)

export const getStyleGroupInfoByGroupId = (state: RootState, id: string): StyleGroupEntry | undefined =>
  getStyleGroups(state).find(entry => entry.id === id)
/** The id of the set that holds the element. */
export const getParentGroupId = (state: RootState, elementId: string): string | undefined =>
  getStyleGroupParentInfo(getStyleGroups(state), elementId)?.id

/** The place of an entry in the stored list, which actions take. Not all stored entries are shown. */
export const getStoredPlace = (state: RootState, id: string): number =>
  getRawStyleGroups(state).findIndex(entry => entry.id === id)

/** The open entry. Where the stored place is that of an entry that is not shown, it is the first one. */
export function getStyleGroupSelectedGroup(state: RootState): StyleGroupEntry | undefined {
  const stored = getRawStyleGroups(state)[state.watchface.present.styleGroup.selectedGroupIndex]
  const listed = getValidStyleGroups(state)
  return listed.find(({ id }) => id === stored?.id) ?? listed[0]
}

// The styles that the elements of a set show

const findElements = (state: RootState, group: StyleGroupInfo): Element[] =>
  group.elements.flatMap(id => getIdToElementMap(state.watchface.present)[id] ?? [])

/** The number of options of an entry. */
export const getStyleGroupItemMaxCount = (state: RootState, id: string): number =>
  getAllStyleGroupStyleMaxCount(state)[id] ?? 0
export function getSelectedStyleItemIndexes(state: RootState, id: string): number[] {
  const group = getStyleGroupInfoByGroupId(state, id)
  return isStyleGroupInfo(group) ? findElements(state, group).map(getSavedStyleIndex) : []
}
/** Whether all elements of the set show the option, and none a resource that a tap has brought. */
export function isOptionShown(state: RootState, id: string, index: number): boolean {
  const group = getStyleGroupInfoByGroupId(state, id)
  const elements = isStyleGroupInfo(group) ? findElements(state, group) : []
  return elements.every(
    element => getSavedStyleIndex(element) === index && getResourceRef(element) === getResourceRef(element, index),
  )
}
/** The option in use. */
export const getSelectedStyleItemIndex = (state: RootState, id: string): number =>
  Math.max(0, getSelectedStyleItemIndexes(state, id)[0] ?? 0)

/** The style that most elements of the set show; with several such styles, that of the first element. */
export function getSelectedStyleItemMajorityIndex(state: RootState, id: string): number {
  const indexes = getSelectedStyleItemIndexes(state, id)
  const counts = new Map<number, number>()
  for (const index of indexes) {
    counts.set(index, (counts.get(index) ?? 0) + 1)
  }
  const highest = Math.max(...counts.values())
  const [winner = 0, ...others] = [...counts.keys()].filter(index => counts.get(index) === highest)
  return others.length ? (indexes[0] ?? 0) : winner
}

/** The elements that a picture of the set alone has to draw. */
export const getElementsWithContainers = (state: RootState, id: string): readonly string[] =>
  getAllParentPathIds(state, getElementIds(state, id))

export function getElementIds(state: RootState, id: string): readonly string[] {
  const group = getStyleGroupInfoByGroupId(state, id)
  return isStyleGroupInfo(group) ? group.elements : []
}

// The selection in the editor of style sets

/** The selected items that are still in the list. */
export const getStyleGroupSelectedElements = createListSelector(
  [getValidStyleGroups, ({ watchface }: RootState) => watchface.present.styleGroup.selectedElements],
  (list, selected): readonly StyleGroupItem[] => selected.filter(item => isListed(list, item)),
)

// The commands that this selection allows

const getSelectedEntries = (state: RootState): (StyleGroupEntry | undefined)[] =>
  getStyleGroupSelectedElements(state).map(({ id, parentId }) => getStyleGroupInfoByGroupId(state, parentId ?? id))

/** Whether the selected items can become one set. A set with its own elements, or hands of one clock, already are. */
export function canDoMergeSet(state: RootState): boolean {
  const selected = getStyleGroupSelectedElements(state)
  const [first, ...others] = getSelectedEntries(state)
  const findHands = findHandsIn(state.watchface.present)
  const merged = new Set(selected.flatMap(({ id }) => [id, ...findHands(id)]))
  const isWholeSet =
    isStyleGroupInfo(first) &&
    others.every(entry => entry?.id === first.id) &&
    (merged.has(first.id) || first.elements.every(id => merged.has(id)))
  return others.length > 0 && ![first, ...others].some(isThemeColorInfo) && !isWholeSet
}

export function canDoDivideSet(state: RootState): boolean {
  const entries = getSelectedEntries(state)
  return (
    entries.length > 0 &&
    getStyleGroupSelectedElements(state).every(({ parentId }) => parentId === undefined) &&
    entries.every(entry => canDoUngroupStyleGroup(entry) && !isClockAlone(state, entry))
  )
}

/** Whether a set holds nothing but the hands of one clock, which always change together. */
function isClockAlone(state: RootState, group: StyleGroupInfo): boolean {
  const elements = findElements(state, group)
  const clocks = new Set(elements.map(({ id }) => getParentOf(state, id)))
  return clocks.size === 1 && elements.every(({ type }) => isElementAnalogHandInAnalogClock(type))
}

/** Whether an entry itself is selected. */
export const canDoMove = (state: RootState): boolean =>
  getStyleGroupSelectedElements(state).some(({ parentId }) => parentId === undefined)
export function canDoRename(state: RootState): boolean {
  const [first, ...others] = getStyleGroupSelectedElements(state)
  return first?.parentId !== undefined && others.length === 0
}
/** Whether the option in use has a picture of the designer's own. */
export function canDoDeletePreview(state: RootState): boolean {
  const group = getStyleGroupSelectedGroup(state)
  return isStyleGroupInfo(group) && !!group.styleOptions[getSelectedStyleItemIndex(state, group.id)]?.stylePreviews
}

import type { PayloadAction } from '@reduxjs/toolkit'
import type { StyleGroupEntry, StyleGroupItem } from '../../../share/types/styleGroup'
import { isElementAnalogHandInAnalogClock } from '../../model/elements/elementTypes'
import {
  addStyleGroup as addGroup,
  divideStyleGroup,
  type FindHands,
  mergeStyleGroups,
  shiftStyleGroups,
} from '../../model/styles/styleGroupEdits'
import { dropStyleGroupItems } from '../../model/styles/styleGroupMoves'
import { getStyleGroupParentInfo, isListed, isStyleGroupInfo, removeGroupInfo } from '../../model/styles/styleGroups'
import { createEdits, findElements } from './createEdits'
import { getIdToElementMap, getParentByChildId } from './sceneSelectors'
import { getValidStyleGroups } from './shownStyleGroups'
import type { WatchfaceState } from './state'

/** A new name for an entry, its Text ID (`isLocalizationText`), or one of its options (`styleGroupOptionIndex`). */
type Renaming = { id: string; name: string; isLocalizationText?: boolean; styleGroupOptionIndex?: number }

/** Edits of the sets of elements that change their styles together, and of the order in which the wearer meets them. */
const styleGroupEdits = createEdits({
  setStyleGroups({ styleGroup }, { payload }: PayloadAction<StyleGroupEntry[]>) {
    styleGroup.styleGroups = payload
    if (styleGroup.selectedGroupIndex >= payload.length) {
      styleGroup.selectedGroupIndex = 0
    }
  },
  addStyleGroup(state, { payload }: PayloadAction<{ elements: string[] }>) {
    findElements(state, payload.elements)
    addGroup(state.styleGroup.styleGroups, payload.elements, findHandsIn(state))
  },
  /** Removes an element from a set, or the whole set where no element is named. */
  removeStyleGroupChildElement({ styleGroup }, { payload }: PayloadAction<{ groupId: string; id?: string }>) {
    const group = styleGroup.styleGroups.find(({ id }) => id === payload.groupId)
    if (isStyleGroupInfo(group)) {
      group.elements = payload.id === undefined ? [] : group.elements.filter(id => id !== payload.id)
      if (!group.elements.length) {
        styleGroup.styleGroups = removeGroupInfo(styleGroup.styleGroups, group.id)
      }
    }
  },
  renameStyleGroupElement({ styleGroup }, { payload }: PayloadAction<Renaming>) {
    const { id, name, isLocalizationText, styleGroupOptionIndex } = payload
    const entry = styleGroup.styleGroups.find(entry => entry.id === id)
    const option = styleGroupOptionIndex === undefined ? undefined : entry?.styleOptions[styleGroupOptionIndex]
    if (option) {
      option.stringResId = name
    } else if (entry && styleGroupOptionIndex === undefined) {
      entry[isLocalizationText ? 'stringResId' : 'name'] = name
    }
  },

  // Edits of the items that are selected in the style-set editor

  makeStyleGroup(state) {
    const { styleGroup } = state
    const group = mergeStyleGroups(styleGroup.styleGroups, findSelectedItems(state), findHandsIn(state))
    styleGroup.selectedElements = group ? [{ id: group.id }] : []
    styleGroup.selectedGroupIndex = group ? styleGroup.styleGroups.findIndex(({ id }) => id === group.id) : 0
  },
  ungroupStyleGroup(state) {
    for (const { id } of findSelectedItems(state)) {
      divideStyleGroup(state.styleGroup.styleGroups, id, findHandsIn(state))
    }
  },
  /** "top" puts the selection before the target. */
  moveStyleGroupSelectedElements(
    state,
    { payload: { targetId, dropPosition } }: PayloadAction<{ targetId: string; dropPosition: string }>,
  ) {
    const { styleGroup } = state
    const isHand = (id: string) => findHandsIn(state)(id).length > 0
    const above = dropPosition === 'top'
    const items = findSelectedItems(state)
    const order = writeOrder(styleGroup.styleGroups)
    styleGroup.styleGroups = dropStyleGroupItems(styleGroup.styleGroups, items, targetId, above, isHand)
    if (writeOrder(styleGroup.styleGroups) !== order) {
      openGroup(state, getStyleGroupParentInfo(styleGroup.styleGroups, targetId)?.id)
    }
  },
  /** Moves the selection one place. Hidden entries keep theirs, or a step past one of them would not be seen. */
  moveForwardOrBackwardStyleGroupSelectedElements(state, { payload }: PayloadAction<boolean>) {
    const { styleGroups } = state.styleGroup
    const ids = new Set(getValidStyleGroups(state).map(({ id }) => id))
    const places = styleGroups.flatMap(({ id }, place) => (ids.has(id) ? [place] : []))
    const listed = styleGroups.filter(({ id }) => ids.has(id))
    const order = writeOrder(styleGroups)
    shiftStyleGroups(listed, findSelectedItems(state), payload)
    for (const [index, place] of places.entries()) {
      styleGroups[place] = listed[index] as StyleGroupEntry
    }
    if (writeOrder(styleGroups) !== order) {
      openGroup(state)
    }
  },
})

/** The order as a text, by which a move that changes nothing is told, so that it makes no undo step. */
const writeOrder = (entries: readonly StyleGroupEntry[]): string =>
  entries.flatMap(entry => [`/${entry.id}`, ...(isStyleGroupInfo(entry) ? entry.elements : [])]).join()

/** The selected items. A set stands for its elements, also for one that was dropped into it and is still selected. */
const findSelectedItems = ({ styleGroup: { styleGroups, selectedElements } }: WatchfaceState): StyleGroupItem[] =>
  selectedElements.filter(
    item => isListed(styleGroups, item) && !selectedElements.some(({ id }) => id === item.parentId),
  )

/** Opens an entry: where no id is given, the one of the first selected item. */
function openGroup(state: WatchfaceState, groupId?: string): void {
  const [first] = state.styleGroup.selectedElements
  const wanted = groupId ?? first?.parentId ?? first?.id
  const position = state.styleGroup.styleGroups.findIndex(({ id }) => id === wanted)
  if (position >= 0) {
    state.styleGroup.selectedGroupIndex = position
  }
}

/** Makes the function that finds all hands of a clock by one of them. */
export const findHandsIn =
  (state: WatchfaceState): FindHands =>
  id => {
    const element = getIdToElementMap(state)[id]
    const siblings = element && isElementAnalogHandInAnalogClock(element.type) && getParentByChildId(state, id)?.child
    return siblings ? siblings.filter(({ type }) => isElementAnalogHandInAnalogClock(type)).map(hand => hand.id) : []
  }

export const styleGroupReducer = styleGroupEdits.reducer
export const {
  setStyleGroups,
  addStyleGroup,
  removeStyleGroupChildElement,
  renameStyleGroupElement,
  makeStyleGroup,
  ungroupStyleGroup,
  moveStyleGroupSelectedElements,
  moveForwardOrBackwardStyleGroupSelectedElements,
} = styleGroupEdits.actions

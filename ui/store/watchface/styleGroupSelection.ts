import type { PayloadAction } from '@reduxjs/toolkit'
import { getSelectedElements } from '../../model/styles/styleGroupRange'
import { getStyleGroupItem, isListed, isStyleGroupInfo } from '../../model/styles/styleGroups'
import { createEdits } from './createEdits'
import { getStyleGroupRows } from './shownStyleGroups'

/** The selection and the open entry of the style-set editor. Ids are those of entries and of the elements in them. */
const styleGroupSelectionEdits = createEdits({
  setStyleGroupSelectedGroupIndex({ styleGroup }, { payload }: PayloadAction<number>) {
    styleGroup.selectedGroupIndex = payload
  },
  setStyleGroupCollapse({ styleGroup }, { payload }: PayloadAction<{ index: number; collapse: boolean }>) {
    const entry = styleGroup.styleGroups[payload.index]
    if (entry) {
      entry.collapse = payload.collapse
    }
  },
  /** Adds an item or takes it away, as a click with Ctrl does. A set stands for its elements. */
  toggleStyleGroupSelectedElement({ styleGroup }, { payload: id }: PayloadAction<string>) {
    const { selectedElements: selected, styleGroups } = styleGroup
    const entry = styleGroups.find(entry => entry.id === id)
    const item = getStyleGroupItem(styleGroups, id)
    if (selected.some(other => other.id === id)) {
      styleGroup.selectedElements = selected.filter(other => other.id !== id)
    } else if (entry) {
      const elements = isStyleGroupInfo(entry) ? entry.elements : []
      styleGroup.selectedElements = [...selected.filter(other => !elements.includes(other.id)), { id }]
    } else if (item.parentId !== undefined && !selected.some(other => other.id === item.parentId)) {
      selected.push(item)
    }
  },
  setStyleGroupSelectedElement({ styleGroup }, { payload }: PayloadAction<string[]>) {
    styleGroup.selectedElements = payload.map(id => getStyleGroupItem(styleGroup.styleGroups, id))
  },
  selectAllStyleGroups(state) {
    state.styleGroup.selectedElements = getStyleGroupRows(state).map(({ id }) => ({ id }))
  },
  clearStyleGroupSelectedElement({ styleGroup }) {
    styleGroup.selectedElements = []
    styleGroup.selectionStart = { id: '' }
  },
  setStyleGroupDialogListItemSelectionStart({ styleGroup }, { payload }: PayloadAction<string>) {
    styleGroup.selectionStart = getStyleGroupItem(styleGroup.styleGroups, payload)
  },
  /** Selects from the anchor to the item, as a click with Shift does. An anchor that has gone counts as none. */
  setStyleGroupDialogListItemSelectedElement(state, { payload }: PayloadAction<string>) {
    const { styleGroup } = state
    const rows = getStyleGroupRows(state)
    const anchor = getStyleGroupItem(rows, styleGroup.selectionStart.id)
    const clicked = getStyleGroupItem(rows, payload)
    if (!isListed(rows, anchor)) {
      styleGroup.selectionStart = clicked
      styleGroup.selectedElements = [clicked]
    } else if (anchor.id !== clicked.id) {
      styleGroup.selectedElements = getSelectedElements(rows, anchor, clicked)
    }
  },
})

export const styleGroupSelectionReducer = styleGroupSelectionEdits.reducer
export const {
  setStyleGroupSelectedGroupIndex,
  setStyleGroupCollapse,
  toggleStyleGroupSelectedElement,
  setStyleGroupSelectedElement,
  selectAllStyleGroups,
  clearStyleGroupSelectedElement,
  setStyleGroupDialogListItemSelectionStart,
  setStyleGroupDialogListItemSelectedElement,
} = styleGroupSelectionEdits.actions

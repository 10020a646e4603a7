import type { PayloadAction } from '@reduxjs/toolkit'
import { sortOrderFromTree, updateSelectedItems } from '../../model/tree/sceneLookup'
import { createEdits, selectElements } from './createEdits'
import { dropDescentOfContainedParent, getAllElementsWithLayerViewOrder } from './sceneSelectors'

type Elements = PayloadAction<{ elements: string[]; currentScene?: number }>

const selectionEdits = createEdits({
  setSelectionStart(state, { payload }: PayloadAction<{ id: string }>) {
    state.selectionStart = payload.id
  },
  /** Selects all layers from the anchor to the element, as a click with Shift does. */
  setSelectedElement(state, { payload: { id } }: PayloadAction<{ id: string }>) {
    if (!state.selectionStart) {
      state.selectionStart = id
      state.selectedElements = [id]
    } else if (state.selectionStart !== id) {
      const range = updateSelectedItems(getAllElementsWithLayerViewOrder(state), state.selectionStart, id)
      state.selectedElements = dropDescentOfContainedParent(state, range)
    }
  },
  /** A request: the flow knows what may be selected. */
  setSelectedElementAll() {},
  setSelectedElementAllDone(state, { payload }: Elements) {
    state.selectedElements = payload.elements
  },
  /** A request: the flow first takes the focus off the input field, so that its value goes where it belongs. */
  changeCurrentElements(_state, _action: Elements) {},
  changeCurrentElementsDone(state, { payload }: Elements) {
    selectElements(state, payload.elements)
  },
  clearCurrentElements(state) {
    state.selectedElements = []
    state.selectionStart = ''
  },
  /** Adds elements or takes them away, as a click with Ctrl does. A container stands for everything in it. */
  toggleCurrentElements(state, { payload }: PayloadAction<{ elements: string[] }>) {
    const ids = new Set(state.selectedElements)
    for (const id of payload.elements) {
      if (!ids.delete(id)) {
        ids.add(id)
      }
    }
    const sorted = sortOrderFromTree(getAllElementsWithLayerViewOrder(state), [...ids], true)
    state.selectedElements = dropDescentOfContainedParent(state, sorted)
  },
})

export const selectionReducer = selectionEdits.reducer
export const {
  setSelectionStart,
  setSelectedElement,
  setSelectedElementAll,
  setSelectedElementAllDone,
  changeCurrentElements,
  changeCurrentElementsDone,
  clearCurrentElements,
  toggleCurrentElements,
} = selectionEdits.actions

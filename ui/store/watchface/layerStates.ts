import type { PayloadAction } from '@reduxjs/toolkit'
import type { LayerItemColor } from '../../../share/types/element'
import { isComplicationSlotBound } from '../../model/elements/elementTypes'
import {
  lockElements,
  rename,
  setPivotVisibilityElements,
  showElements,
  toggleLockElements,
  toggleVisibilityElements,
  updateLayerItemsColor,
} from '../../model/scene/layerStates'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { createEdits, findElement, findScene, findSelectedElements } from './createEdits'

type Ids = PayloadAction<{ ids: string[] }>

/** Edits of the states in the layer list, such as visible and locked, for the view that is being edited. */
const layerStateEdits = createEdits({
  showSelected(state) {
    showElements(findScene(state), state.selectedElements, true, state.aodMode)
  },
  hideSelected(state) {
    showElements(findScene(state), state.selectedElements, false, state.aodMode)
  },
  /** Shows or hides the selected layers. The bound of a slot stays visible, since its row could not bring it back. */
  toggleVisibilitySelected(state) {
    const flag = state.aodMode ? 'visibleOnAOD' : 'visible'
    const elements = findSelectedElements(state).filter(element => !isComplicationSlotBound(element) || !element[flag])
    const ids = elements.map(({ id }) => id)
    toggleVisibilityElements(findScene(state), ids, state.aodMode)
  },
  showElement(state, { payload }: Ids) {
    showElements(findScene(state), payload.ids, true, state.aodMode)
  },
  hideElement(state, { payload }: Ids) {
    showElements(findScene(state), payload.ids, false, state.aodMode)
  },
  lockSelected(state) {
    lockElements(findScene(state), state.selectedElements, true)
  },
  unlockSelected(state) {
    lockElements(findScene(state), state.selectedElements, false)
  },
  toggleLockSelected(state) {
    toggleLockElements(findScene(state), state.selectedElements)
  },
  unlockElement(state, { payload }: Ids) {
    lockElements(findScene(state), payload.ids, false)
  },
  setPivotVisibilitySelected(state, { payload }: PayloadAction<boolean>) {
    setPivotVisibilityElements(findScene(state), state.selectedElements, payload)
  },
  renameElement(state, { payload }: PayloadAction<{ id: string; name: string }>) {
    rename(findScene(state), payload.id, payload.name)
  },
  updateCollapseChild(state, { payload }: PayloadAction<string>) {
    const element = findElement(state, payload)
    if (element.child) {
      element.collapse = !element.collapse
    }
  },
  updateLayerItemColor(state, { payload }: PayloadAction<{ color: LayerItemColor }>) {
    const elements = findSelectedElements(state)
    updateLayerItemsColor([...elements.flatMap(getChildrenElements), ...elements], payload.color)
  },
  setIsAodEnabled(state, { payload }: PayloadAction<{ value: boolean }>) {
    state.aodMode = payload.value
  },
})

export const layerStateReducer = layerStateEdits.reducer
export const {
  showSelected,
  hideSelected,
  toggleVisibilitySelected,
  showElement,
  hideElement,
  lockSelected,
  unlockSelected,
  toggleLockSelected,
  unlockElement,
  setPivotVisibilitySelected,
  renameElement,
  updateCollapseChild,
  updateLayerItemColor,
  setIsAodEnabled,
} = layerStateEdits.actions

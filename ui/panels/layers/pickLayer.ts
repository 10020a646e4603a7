import { isCtrl, type Modifiers } from '../../controls/modifiers'
import type { AppStore, RootState } from '../../store/rootReducer'
import { getIsLayerSearching } from '../../store/select/editor'
import { findElementById } from '../../store/select/face'
import { isSelectedMultipleElements } from '../../store/select/selection'
import {
  changeCurrentElements,
  setSelectedElement,
  setSelectionStart,
  toggleCurrentElements,
} from '../../store/watchface/selection'

/** Several selected layers stay so until the release, because they may be dragged together. */
export function pressLayer(store: AppStore, id: string, modifiers: Modifiers): void {
  const { dispatch, getState } = store
  const key = getKey(store, modifiers)
  if (key === 'ctrl') {
    dispatch(toggleCurrentElements({ elements: [id] }))
    dispatch(setSelectionStart({ id }))
  } else if (key === 'shift') {
    dispatch(isStartGone(getState()) ? changeCurrentElements({ elements: [id] }) : setSelectedElement({ id }))
  } else if (!isSelectedMultipleElements(getState())) {
    dispatch(changeCurrentElements({ elements: [id] }))
  }
}

export function releaseLayer(store: AppStore, id: string, modifiers: Modifiers): void {
  if (!getKey(store, modifiers) && isSelectedMultipleElements(store.getState())) {
    store.dispatch(changeCurrentElements({ elements: [id] }))
  }
}

/** Whether the layer where a range would begin was deleted. */
function isStartGone(state: RootState): boolean {
  const { selectionStart } = state.watchface.present
  return selectionStart !== '' && !findElementById(state, selectionStart)
}

/** Layers that a search finds have no order, so neither a range nor one more can be picked there. */
function getKey({ getState }: AppStore, modifiers: Modifiers): 'ctrl' | 'shift' | undefined {
  if (getIsLayerSearching(getState())) {
    return undefined
  }
  return isCtrl(modifiers) ? 'ctrl' : modifiers.shiftKey ? 'shift' : undefined
}

import type { SyntheticEvent } from 'react'
import { isCtrl, type Modifiers } from '../../controls/modifiers'
import type { AppStore } from '../../store/rootReducer'
import { getParentGroupId, getStoredPlace, getStyleGroupSelectedElements } from '../../store/select/styleGroups'
import {
  setStyleGroupDialogListItemSelectedElement,
  setStyleGroupDialogListItemSelectionStart,
  setStyleGroupSelectedElement,
  setStyleGroupSelectedGroupIndex,
  toggleStyleGroupSelectedElement,
} from '../../store/watchface/styleGroupSelection'

/** Whether an event is the row's own: React also brings those of a popup that was opened from it. */
export const isWithin = ({ currentTarget, target }: SyntheticEvent): boolean => currentTarget.contains(target as Node)

/** Several selected rows stay so until the release, because they may be dragged together. */
export function pressRow(store: AppStore, id: string, modifiers: Modifiers): void {
  if (isCtrl(modifiers)) {
    store.dispatch(toggleStyleGroupSelectedElement(id))
    store.dispatch(setStyleGroupDialogListItemSelectionStart(id))
  } else if (modifiers.shiftKey) {
    store.dispatch(setStyleGroupDialogListItemSelectedElement(id))
  } else if (!areSeveralSelected(store)) {
    pickRow(store, id)
  }
}

export function releaseRow(store: AppStore, id: string, modifiers: Modifiers): void {
  if (!isCtrl(modifiers) && !modifiers.shiftKey && areSeveralSelected(store)) {
    pickRow(store, id)
  }
}

/** Selects the row alone, and opens its entry. */
export function pickRow({ dispatch, getState }: AppStore, id: string): void {
  dispatch(setStyleGroupSelectedElement([id]))
  dispatch(setStyleGroupDialogListItemSelectionStart(id))
  dispatch(setStyleGroupSelectedGroupIndex(getStoredPlace(getState(), getParentGroupId(getState(), id) ?? id)))
}

const areSeveralSelected = ({ getState }: AppStore): boolean => getStyleGroupSelectedElements(getState()).length > 1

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

/** What has been opened from a row has events of its own, which React brings to the row too. */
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

/** The row alone is selected, and its entry is the open one. */
export function pickRow({ dispatch, getState }: AppStore, id: string): void {
  dispatch(setStyleGroupSelectedElement([id]))
  dispatch(setStyleGroupDialogListItemSelectionStart(id))
  dispatch(setStyleGroupSelectedGroupIndex(getStoredPlace(getState(), getParentGroupId(getState(), id) ?? id)))
}

const areSeveralSelected = ({ getState }: AppStore): boolean => getStyleGroupSelectedElements(getState()).length > 1

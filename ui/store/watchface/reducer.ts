import type { UnknownAction } from '@reduxjs/toolkit'
import { documentReducer } from './document'
import { layerStateReducer } from './layerStates'
import { selectionReducer } from './selection'
import { WATCHFACE_INITIAL_STATE, type WatchfaceState } from './state'

/** One for each family of edits. An action belongs to one of them, and the others hand the state on as it is. */
const families = [documentReducer, selectionReducer, layerStateReducer]

export function watchfaceReducer(state: WatchfaceState = WATCHFACE_INITIAL_STATE, action: UnknownAction) {
  return families.reduce((result, reduce) => reduce(result, action), state)
}

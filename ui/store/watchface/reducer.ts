import type { UnknownAction } from '@reduxjs/toolkit'
import { alignmentReducer } from './alignment'
import { conditionalLineReducer } from './conditionalLines'
import { documentReducer } from './document'
import { groupingReducer } from './grouping'
import { layerStateReducer } from './layerStates'
import { layerTreeReducer } from './layerTree'
import { newLayerReducer } from './newLayers'
import { selectionReducer } from './selection'
import { WATCHFACE_INITIAL_STATE, type WatchfaceState } from './state'

/** One for each family of edits. An action belongs to one of them, and the others hand the state on as it is. */
const families = [
  documentReducer,
  selectionReducer,
  layerStateReducer,
  layerTreeReducer,
  newLayerReducer,
  conditionalLineReducer,
  groupingReducer,
  alignmentReducer,
]

export function watchfaceReducer(state: WatchfaceState = WATCHFACE_INITIAL_STATE, action: UnknownAction) {
  return families.reduce((result, reduce) => reduce(result, action), state)
}

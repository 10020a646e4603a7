import type { UnknownAction } from '@reduxjs/toolkit'
import { alignmentReducer } from './alignment'
import { clockReducer } from './clocks'
import { colorReducer } from './colors'
import { conditionalLineReducer } from './conditionalLines'
import { curveReducer } from './curves'
import { documentReducer } from './document'
import { geometryReducer } from './geometry'
import { groupingReducer } from './grouping'
import { imageImportReducer } from './imageImports'
import { kindReducer } from './kinds'
import { layerStateReducer } from './layerStates'
import { layerTreeReducer } from './layerTree'
import { mediaReducer } from './media'
import { multimediaImportReducer } from './multimediaImports'
import { newLayerReducer } from './newLayers'
import { propertyReducer } from './properties'
import { selectionReducer } from './selection'
import { slotReducer } from './slots'
import { WATCHFACE_INITIAL_STATE, type WatchfaceState } from './state'
import { styleChoiceReducer } from './styleChoices'
import { styleGroupSelectionReducer } from './styleGroupSelection'
import { styleGroupReducer } from './styleGroups'
import { textReducer } from './texts'
import { themeColorReducer } from './themeColors'

/** The reducers of all families of edits. An action belongs to one of them; the others hand the state on as it is. */
const families = [
  documentReducer,
  selectionReducer,
  layerStateReducer,
  layerTreeReducer,
  newLayerReducer,
  conditionalLineReducer,
  groupingReducer,
  alignmentReducer,
  propertyReducer,
  geometryReducer,
  curveReducer,
  textReducer,
  clockReducer,
  colorReducer,
  slotReducer,
  kindReducer,
  mediaReducer,
  imageImportReducer,
  multimediaImportReducer,
  styleGroupReducer,
  styleGroupSelectionReducer,
  styleChoiceReducer,
  themeColorReducer,
]

export function watchfaceReducer(state: WatchfaceState = WATCHFACE_INITIAL_STATE, action: UnknownAction) {
  return families.reduce((result, reduce) => reduce(result, action), state)
}

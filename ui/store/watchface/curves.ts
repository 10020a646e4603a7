/*
 * Gathers the edits of shapes and texts that follow an ellipse into one reducer. Most entries are
 * model functions wrapped by `forSelected`, which turns them into reducers for the selection. They
 * differ in the helper they use: a plain property goes through `updatePropertyInfo`, while
 * dimensions, thickness and presets have functions of their own. The presets are written out as
 * loops because their payload is a preset and not a property change.
 */
import type { PayloadAction } from '@reduxjs/toolkit'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import {
  applyArcPreset,
  applyCircularProgressBarPreset,
  applyCurvedTextPreset,
  updateArcDimensionProperty,
  updateCircularProgressBarDimensionProperty,
  updateCircularProgressBarThickness,
  updateCurvedDimensionProperty,
} from '../../model/edits/circularEdits'
import { updateCurvedTextEnabled } from '../../model/edits/fontUpdates'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import type { CurvePreset } from '../../model/geometry/curvePresets'
import { createEdits, findScene } from './createEdits'
import { forSelected } from './propertyChanges'

/** Edits of elements that are drawn along an ellipse: circular progress bars, arcs and curved texts. */
const curveEdits = createEdits({
  setCircularProgressBarThickness: forSelected(updateCircularProgressBarThickness),
  setCircularProgressBarProperty: forSelected(updatePropertyInfo),
  setCircularProgressBarDimensionProperty: forSelected(updateCircularProgressBarDimensionProperty),
  // The helper takes the scene and an id instead of a record, so the loop runs over the ids of the
  // selection. The presets for arcs and curved texts work in the same way.
  setCircularProgressBarPreset(state, { payload }: PayloadAction<CurvePreset>) {
    for (const id of state.selectedElements) {
      applyCircularProgressBarPreset(findScene(state), id, payload)
    }
  },
  setArcDimensionProperty: forSelected(updateArcDimensionProperty),
  setArcElementProperty: forSelected(updatePropertyInfo),
  setArcPreset(state, { payload }: PayloadAction<CurvePreset>) {
    for (const id of state.selectedElements) {
      applyArcPreset(findScene(state), id, payload)
    }
  },
  setIsCurvedTextEnabled: forSelected(updateCurvedTextEnabled),
  // Writes one value to both width and height, whichever of the two the payload names, so the two
  // end up equal. It does not loop over the selection but passes the payload on as it came.
  setCurvedTextSize(state, { payload }: PayloadAction<PropertyUpdateInfo<'curvedText', 'width' | 'height'>>) {
    updatePropertyInfo(findScene(state), { ...payload, propName: 'width' })
    updatePropertyInfo(findScene(state), { ...payload, propName: 'height' })
  },
  setCurvedTextProperty: forSelected(updatePropertyInfo),
  setCurvedTextDimensionProperty: forSelected(updateCurvedDimensionProperty),
  setCurvedTextPreset(state, { payload }: PayloadAction<CurvePreset>) {
    for (const id of state.selectedElements) {
      applyCurvedTextPreset(findScene(state), id, payload)
    }
  },
})

export const curveReducer = curveEdits.reducer
export const {
  setCircularProgressBarThickness,
  setCircularProgressBarProperty,
  setCircularProgressBarDimensionProperty,
  setCircularProgressBarPreset,
  setArcDimensionProperty,
  setArcElementProperty,
  setArcPreset,
  setIsCurvedTextEnabled,
  setCurvedTextSize,
  setCurvedTextProperty,
  setCurvedTextDimensionProperty,
  setCurvedTextPreset,
} = curveEdits.actions

import type { PayloadAction } from '@reduxjs/toolkit'
import type { Bound } from '../../../share/types/geometry'
import type { PropertyUpdateInfo } from '../../../share/types/property'
import { updateCircularElementCenterIfNecessary } from '../../model/edits/circularEdits'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { type Axis, getPivotOfDrawnPoint, getPositionOfDrawnCorner } from '../../model/geometry/canvasCoordinates'
import { updateTransformInfo } from '../../model/geometry/canvasTransforms'
import { updateBoundWithChild } from '../../model/scene/sceneTree'
import { createEdits, findElement, findElements, findScene } from './createEdits'
import { updateFields } from './propertyChanges'
import type { WatchfaceState } from './state'

export type CoordinateUpdate = PropertyUpdateInfo & { type: Axis; propValue: number }
/** The place in the parent and the size that an element gets. */
export type TransformUpdate = { id: string; rect: Bound }

/** Where elements lie and how large they are, as the panel and the handles on the canvas set it. */
const geometryEdits = createEdits({
  setCoordinatesProperty(state, { payload: { type, ...info } }: PayloadAction<CoordinateUpdate>) {
    updateFields(state, info, () => ({ [type]: info.propValue }))
  },
  /** Coordinates of the canvas, where the panel shows the drawn corner or the pivot. */
  setAbsCoordinatesProperty(state, { payload }: PayloadAction<CoordinateUpdate | CoordinateUpdate[]>) {
    for (const update of [payload].flat()) {
      setDrawnCoordinate(state, update)
    }
  },
  /** Leaves the containers as they are. */
  setTransformProperty(state, { payload }: PayloadAction<TransformUpdate>) {
    updateTransformInfo(findElement(state, payload.id), payload)
  },
  setMultipleTransformProperty(state, { payload }: PayloadAction<TransformUpdate[]>) {
    const ids = payload.map(({ id }) => id)
    const elements = findElements(state, ids)
    for (const [index, element] of elements.entries()) {
      updateTransformInfo(element, payload[index] as TransformUpdate)
    }
    updateBoundWithChild(findScene(state), elements)
  },
  /** The end of a gesture that has moved the elements step by step. */
  endConsecutivePropChanges(state, { payload }: PayloadAction<{ currentScene?: number; ids: string[] }>) {
    updateBoundWithChild(findScene(state), findElements(state, payload.ids))
  },
})

function setDrawnCoordinate(state: WatchfaceState, { type, ...info }: CoordinateUpdate): void {
  const scene = findScene(state)
  const element = findElement(state, info.id)
  if (info.propName === 'pivot') {
    updatePropertyInfo(scene, { ...info, propValue: getPivotOfDrawnPoint(element, type, info.propValue) })
    return
  }
  const moved = { ...info, propValue: getPositionOfDrawnCorner(element, type, info.propValue) }
  updateCircularElementCenterIfNecessary(scene, moved)
  updatePropertyInfo(scene, moved)
}

export const geometryReducer = geometryEdits.reducer
export const {
  setCoordinatesProperty,
  setAbsCoordinatesProperty,
  setTransformProperty,
  setMultipleTransformProperty,
  endConsecutivePropChanges,
} = geometryEdits.actions

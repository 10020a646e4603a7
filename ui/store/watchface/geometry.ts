import type { PayloadAction } from '@reduxjs/toolkit'
import type { Point } from '../../../share/types/geometry'
import type { PropertyPlace } from '../../../share/types/propertyChange'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { type Axis, getPivotOfDrawnPoint, getPositionOfDrawnCorner } from '../../model/geometry/canvasCoordinates'
import { type Transform, updateTransformInfo } from '../../model/geometry/canvasTransforms'
import { updateBoundWithChild } from '../../model/scene/sceneTree'
import { createEdits, findElement, findElements, findScene } from './createEdits'
import { updateFields } from './propertyChanges'
import type { WatchfaceState } from './state'

type Coordinate = { id: string; type: Axis; propValue: number }
type CoordinateUpdate = Coordinate & PropertyPlace<Point>
export type DrawnCoordinateUpdate = Coordinate &
  ({ category: 'placement'; propName: 'position' } | { category: 'rotate'; propName: 'pivot' })
export type TransformUpdate = { id: string } & Transform

/** Edits of places and sizes, by the panel and by the handles on the canvas. */
const geometryEdits = createEdits({
  setCoordinatesProperty(state, { payload }: PayloadAction<CoordinateUpdate>) {
    updateFields<Point>(state, payload, () => ({ [payload.type]: payload.propValue }))
  },
  /** Takes the coordinates of the canvas at which the drawn corner or the pivot shall lie, as the panel shows them. */
  setAbsCoordinatesProperty(state, { payload }: PayloadAction<DrawnCoordinateUpdate | DrawnCoordinateUpdate[]>) {
    for (const update of [payload].flat()) {
      setDrawnCoordinate(state, update)
    }
  },
  /** Moves, turns or resizes an element without fitting its containers. */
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
  /** Ends a gesture that has moved the elements step by step. */
  endConsecutivePropChanges(state, { payload }: PayloadAction<{ currentScene?: number; ids: string[] }>) {
    updateBoundWithChild(findScene(state), findElements(state, payload.ids))
  },
})

function setDrawnCoordinate(state: WatchfaceState, { id, propName, type, propValue }: DrawnCoordinateUpdate): void {
  const scene = findScene(state)
  const element = findElement(state, id)
  if (propName === 'pivot') {
    const pivot = getPivotOfDrawnPoint(element, type, propValue)
    updatePropertyInfo(scene, { id, category: 'rotate', propName, propValue: pivot })
    return
  }
  const position = getPositionOfDrawnCorner(element, type, propValue)
  updatePropertyInfo(scene, { id, category: 'placement', propName, propValue: position })
}

export const geometryReducer = geometryEdits.reducer
export const {
  setCoordinatesProperty,
  setAbsCoordinatesProperty,
  setTransformProperty,
  setMultipleTransformProperty,
  endConsecutivePropChanges,
} = geometryEdits.actions

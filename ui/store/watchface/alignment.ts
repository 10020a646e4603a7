import type { PayloadAction } from '@reduxjs/toolkit'
import type { Element, Scene } from '../../../share/types/element'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { getAbsolutePoints, getOutBound, getRelativePoints, type OutBound } from '../../model/geometry/geometry'
import { createEdits, findElement, findScene, findSelectedElements } from './createEdits'
import type { WatchfaceState } from './state'

/** The size of the watch face, which a single element is aligned to. */
type Canvas = PayloadAction<{ width: number; height: number }>

/** "Vertical" and "horizontal" name the centre line that the elements move to. */
const alignmentEdits = createEdits({
  leftAlign: (state, action: Canvas) => align(state, action, { x: 0 }),
  verticalAlign: (state, action: Canvas) => align(state, action, { x: 1 / 2 }),
  rightAlign: (state, action: Canvas) => align(state, action, { x: 1 }),
  topAlign: (state, action: Canvas) => align(state, action, { y: 0 }),
  horizontalAlign: (state, action: Canvas) => align(state, action, { y: 1 / 2 }),
  bottomAlign: (state, action: Canvas) => align(state, action, { y: 1 }),
  centerAlign: (state, action: Canvas) => align(state, action, { x: 1 / 2, y: 1 / 2 }),
})

/** What the elements cover on the canvas. */
export const getOutBoundOfElements = (elements: readonly Element[]): OutBound =>
  getOutBound(elements.flatMap(getAbsolutePoints))

export function updatePlacement(scene: Scene, id: string, x: number, y: number): void {
  updatePropertyInfo(scene, { id, category: 'placement', propName: 'position', propValue: { x, y } })
}

/** The shares tell where in the free room the elements go: 0 for its start, 1 for its end. */
function align(state: WatchfaceState, { payload }: Canvas, shares: { x?: number; y?: number }): void {
  const elements = findSelectedElements(state)
  const face = { minX: 0, minY: 0, w: payload.width, h: payload.height }
  const area = elements.length === 1 ? face : getOutBoundOfElements(elements)
  for (const { id } of elements) {
    // Each move may have fitted the containers of the next one.
    const element = findElement(state, id)
    const { position, width, height } = getPlacement(element)
    const inParent = getRelativePoints(element, {
      x: shares.x === undefined ? 0 : area.minX + (area.w - width) * shares.x,
      y: shares.y === undefined ? 0 : area.minY + (area.h - height) * shares.y,
    })
    const x = shares.x === undefined ? position.x : inParent.x
    const y = shares.y === undefined ? position.y : inParent.y
    updatePlacement(findScene(state), id, x, y)
  }
}

export const alignmentReducer = alignmentEdits.reducer
export const { leftAlign, verticalAlign, rightAlign, topAlign, horizontalAlign, bottomAlign, centerAlign } =
  alignmentEdits.actions

import type { PayloadAction } from '@reduxjs/toolkit'
import type { Element, Scene } from '../../../share/types/element'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { THRESHOLD } from '../../model/geometry/containerBounds'
import { getParentMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import {
  getAbsolutePoints,
  getCornerPoints,
  getOutBound,
  getRelativePoints,
  type OutBound,
} from '../../model/geometry/geometry'
import { applyMatrix, rotationAbout } from '../../model/geometry/matrix'
import { createEdits, findElement, findScene, findSelectedElements } from './createEdits'
import type { WatchfaceState } from './state'

/** The size of the watch face, to which a single element is aligned. */
type Canvas = PayloadAction<{ width: number; height: number }>

/** The commands "Align …". "Vertical" and "horizontal" name the centre line to which the elements move. */
const alignmentEdits = createEdits({
  leftAlign: (state, action: Canvas) => align(state, action, { x: 0 }),
  verticalAlign: (state, action: Canvas) => align(state, action, { x: 1 / 2 }),
  rightAlign: (state, action: Canvas) => align(state, action, { x: 1 }),
  topAlign: (state, action: Canvas) => align(state, action, { y: 0 }),
  horizontalAlign: (state, action: Canvas) => align(state, action, { y: 1 / 2 }),
  bottomAlign: (state, action: Canvas) => align(state, action, { y: 1 }),
  centerAlign: (state, action: Canvas) => align(state, action, { x: 1 / 2, y: 1 / 2 }),
})

/** The box around the elements on the canvas. */
export const getOutBoundOfElements = (elements: readonly Element[]): OutBound =>
  getOutBound(elements.flatMap(getAbsolutePoints))

export function updatePlacement(scene: Scene, id: string, x: number, y: number): void {
  updatePropertyInfo(scene, { id, category: 'placement', propName: 'position', propValue: { x, y } })
}

/** Moves the elements in the free room. A share of 0 stands for its start, 1 for its end. */
function align(state: WatchfaceState, { payload }: Canvas, shares: { x?: number; y?: number }): void {
  const elements = findSelectedElements(state)
  const face = { minX: 0, minY: 0, w: payload.width, h: payload.height }
  const area = elements.length === 1 ? face : getOutBoundOfElements(elements)
  for (const { id } of elements) {
    // Each move may have fitted the containers of the next one.
    const element = findElement(state, id)
    const { position } = getPlacement(element)
    const box = getBoxOnCanvas(element)
    const corner = applyMatrix(getParentMatrix(element), position)
    const aligned = {
      x: shares.x === undefined ? corner.x : area.minX + (area.w - box.w) * shares.x - box.minX,
      y: shares.y === undefined ? corner.y : area.minY + (area.h - box.h) * shares.y - box.minY,
    }
    const [from, to] = [getRelativePoints(element, corner), getRelativePoints(element, aligned)]
    // A way there and back leaves remainders such as 1e-14, which are no move.
    const move = (axis: 'x' | 'y') => (Math.abs(to[axis] - from[axis]) < THRESHOLD ? position[axis] : to[axis])
    updatePlacement(findScene(state), id, move('x'), move('y'))
  }
}

/** The element's box, seen from its corner on the canvas: turned with its containers, but not by itself. */
function getBoxOnCanvas(element: Element): OutBound {
  const { width, height } = getPlacement(element)
  const { a, b } = getParentMatrix(element)
  const turn = rotationAbout({ x: 0, y: 0 }, Math.atan2(b, a))
  return getOutBound(getCornerPoints(width, height).map(corner => applyMatrix(turn, corner)))
}

export const alignmentReducer = alignmentEdits.reducer
export const { leftAlign, verticalAlign, rightAlign, topAlign, horizontalAlign, bottomAlign, centerAlign } =
  alignmentEdits.actions

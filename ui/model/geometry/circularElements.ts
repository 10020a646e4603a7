import type { Element } from '../../../share/types/element'
import type { Bound } from '../../../share/types/geometry'
import type { PropertyChange } from '../../../share/types/propertyChange'
import { calibrateAngle, getEndAngle } from '../../../share/util/angles'
import { updateElementProperty } from '../elements/elementProperties'
import { getPlacement } from './elementMatrices'
import { setPosition, setSize } from './elementPlacement'
import { getBandBound, getCircularCenter, getCircularDimension } from './ellipseBand'
import { updatePivot } from './geometry'
import { getArcRing, getProgressBarRing, getRing, getTextRing, type Ring } from './rings'
import { updateSweepCenterPos } from './sweepCenter'

// Curved texts, circular progress bars and arcs are drawn on a band inside an ellipse. The designer edits the
// ellipse. The element's box follows: it is what the visible part of the band covers, with the pivot in the
// ellipse's centre.

/** Fits the box of a circular element to its band. */
export const updateBounds = (element: Element): void => fitToBand(element, getRing(element))

// For an element that is about to be drawn along its ellipse, these do so already.
export const calculateCurvedText = (text: Element): void => fitToBand(text, getTextRing(text))
export const calculateCircularProgressBar = (bar: Element): void => fitToBand(bar, getProgressBarRing(bar))
export const calculateArc = (arc: Element): void => fitToBand(arc, getArcRing(arc))

export function updateCenter(element: Element, dx: number, dy: number): void {
  const ring = getRing(element)
  if (ring) {
    ring.centerX.value = getCircularCenter(dx, ring.width.value, ring.centerX.value)
    ring.centerY.value = getCircularCenter(dy, ring.height.value, ring.centerY.value)
  }
}

/** The ellipse stays large enough for its band. */
export function updateDimension(element: Element, dw: number, dh: number): void {
  const ring = getRing(element)
  if (ring) {
    ring.width.value = getCircularDimension(dw, ring.width.value, 2 * ring.thickness)
    ring.height.value = getCircularDimension(dh, ring.height.value, 2 * ring.thickness)
  }
}

export function scaleElement(element: Element, scaleX: number, scaleY: number): void {
  const ring = getRing(element)
  if (ring) {
    updateDimension(element, ring.width.value * (scaleX - 1), ring.height.value * (scaleY - 1))
  }
}

/** Scales position and ellipse, as part of a container or a complication layout. */
export function scaleCircularElement(element: Element, scaleX: number, scaleY: number): void {
  const { x, y } = getPlacement(element).position
  setPosition(element, { x: x * scaleX, y: y * scaleY })
  updateCenter(element, x * (scaleX - 1), y * (scaleY - 1))
  scaleElement(element, scaleX, scaleY)
  updateBounds(element)
}

/** A size that is set for the box goes to the ellipse, because the box follows from it. */
export function updateCircularElementProperty(element: Element, change: PropertyChange): void {
  const { category, propName, propValue } = change
  const ring = category === 'dimension' && (propName === 'width' || propName === 'height') && getRing(element)
  if (ring) {
    const difference = propValue - ring[propName].value
    growRing(element, propName === 'width' ? difference : 0, propName === 'height' ? difference : 0)
    return
  }
  updateElementProperty(element, category, propName, propValue)
}

/** A resize on the canvas, where the position is already that of the new box. */
export function updateCircularElementTransform(element: Element, rect: Bound): void {
  const { width, height } = getPlacement(element)
  growRing(element, rect.width - width, rect.height - height)
}

function growRing(element: Element, dw: number, dh: number): void {
  updateCenter(element, dw / 2, dh / 2)
  updateDimension(element, dw, dh)
  updateBounds(element)
}

/** Below this an extent is a rounding error of the angles. */
const MIN_EXTENT = 1e-6

function fitToBand(element: Element, ring: Ring | undefined): void {
  if (!ring) {
    return
  }
  const start = calibrateAngle(ring.startAngle.value)
  const end = getEndAngle(start, ring.sweepAngle.value, ring.clockwise)
  const [centerX, centerY] = [ring.centerX.value, ring.centerY.value]
  const ellipse = { centerX, centerY, radiusX: ring.width.value / 2, radiusY: ring.height.value / 2 }
  const bound = getBandBound(
    ellipse,
    ring.thickness,
    ring.clockwise ? { from: start, to: end } : { from: end, to: start },
  )
  setSize(element, bound.width, bound.height)
  ring.centerX.value = centerX - bound.x
  ring.centerY.value = centerY - bound.y
  // A box without extent has no place in per cent.
  const toPercent = (place: number, extent: number) => (extent > MIN_EXTENT ? (place / extent) * 100 : 50)
  updatePivot(element, {
    x: toPercent(ring.centerX.value, bound.width),
    y: toPercent(ring.centerY.value, bound.height),
  })
  updateSweepCenterPos(element)
}

import type { Element } from '../../../share/types/element'
import type { Bound } from '../../../share/types/geometry'
import type { PropertyChange } from '../../../share/types/propertyChange'
import { calibrateAngle, getEndAngle } from '../../../share/util/angles'
import { isEqual } from '../../../share/util/objects'
import { getProperty, updateElementProperty } from '../elements/elementProperties'
import { getPlacement } from './elementMatrices'
import { setPosition, setSize } from './elementPlacement'
import { getBandBound, getCircularDimension } from './ellipseBand'
import { updatePivot } from './geometry'
import { getRing } from './rings'
import { updateSweepCenterPos } from './sweepCenter'

// Curved texts, circular progress bars and arcs are drawn on a band inside an ellipse. The designer edits the ellipse.
// The element's box follows: it surrounds the visible part of the band, and has its pivot in the ellipse's centre.

/** The extent below which a box is only a rounding error of the angles. */
const MIN_EXTENT = 1e-6

/** Fits the box of a circular element to its band, not to children, as `updateBound` does for a container. */
export function updateBounds(element: Element): void {
  const ring = getRing(element)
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

/** Scales position and ellipse together with the container or complication layout that holds the element. */
export function scaleCircularElement(element: Element, scaleX: number, scaleY: number): void {
  const { x, y } = getPlacement(element).position
  setPosition(element, { x: x * scaleX, y: y * scaleY })
  const ring = getRing(element)
  if (ring) {
    growRing(element, ring.width.value * (scaleX - 1), ring.height.value * (scaleY - 1))
  }
}

/** Sets a property of the ring, from which the box follows. The width and height of the box go to the ellipse. */
export function updateCircularElementProperty(element: Element, change: PropertyChange): void {
  const { category, propName, propValue } = change
  const ring = category === 'dimension' && (propName === 'width' || propName === 'height') && getRing(element)
  if (ring) {
    const difference = propValue - ring[propName].value
    growRing(element, propName === 'width' ? difference : 0, propName === 'height' ? difference : 0)
    return
  }
  const isChanged = !isEqual(getProperty(element, category, propName)?.value, propValue)
  updateElementProperty(element, category, propName, propValue)
  if (isChanged && belongsToRing(category, propName)) {
    updateBounds(element)
  }
}

/** Whether the ring depends on the property. A progress bar's range also holds values that do not change its ring. */
const belongsToRing = (category: string, propName: string): boolean =>
  category === 'arc' || category === 'curvedText' || propName === 'thickness' || propName.startsWith('circular')

/** A resize on the canvas, where the position is already that of the new box. */
export function updateCircularElementTransform(element: Element, rect: Bound): void {
  const { width, height } = getPlacement(element)
  growRing(element, rect.width - width, rect.height - height)
}

/** The ellipse stays large enough for its band. */
function growRing(element: Element, dw: number, dh: number): void {
  const ring = getRing(element)
  if (ring) {
    ring.width.value = getCircularDimension(dw, ring.width.value, 2 * ring.thickness)
    ring.height.value = getCircularDimension(dh, ring.height.value, 2 * ring.thickness)
    updateBounds(element)
  }
}

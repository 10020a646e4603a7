import type { Element } from '../../../share/types/element'
import type { Bound } from '../../../share/types/geometry'
import type { Property } from '../../../share/types/property'
import { calibrateAngle, getEndAngle } from '../../../share/util/angles'
import { updateSweepCenterPos } from '../colors/colorEdits'
import { getFontHeight } from '../elements/derivedAccessors'
import { getCurvedTextEnabled, getDimensionThickness, getProgressBarType } from '../elements/elementAccessors'
import { updateElementProperty } from '../elements/elementProperties'
import { isElementArc, isElementProgressBar, isElementText } from '../elements/elementTypes'
import { getPlacement } from './elementMatrices'
import { setPosition, setSize } from './elementPlacement'
import { getBandBound, getCircularCenter, getCircularDimension } from './ellipseBand'
import { updatePivot } from './geometry'

// Curved texts, circular progress bars and arcs are drawn on a band inside an ellipse. The designer edits the
// ellipse. The element's box follows: it is what the visible part of the band covers, with the pivot in the
// ellipse's centre.

export const isCurvedText = (element: Element): boolean =>
  isElementText(element) && !!element.categories.curvedText && getCurvedTextEnabled(element)
export const isCircularProgressBar = (element: Element): boolean =>
  isElementProgressBar(element) && getProgressBarType(element) === 'circular'
/** Elements that are drawn along an ellipse. */
export const isCircularElement = (element: Element): boolean =>
  isCurvedText(element) || isCircularProgressBar(element) || isElementArc(element)

/** The ellipse, wherever the kind of element stores it. The properties are the element's own. */
export type Ring = {
  /** In pixels from the top left corner of the element's box. */
  centerX: Property<number>
  centerY: Property<number>
  width: Property<number>
  height: Property<number>
  /** Degrees, clockwise from 12 o'clock. */
  startAngle: Property<number>
  sweepAngle: Property<number>
  link: Property<boolean>
  clockwise: boolean
  thickness: number
}

/** Whether or not the text is curved at present. */
export function getTextRing(text: Element): Ring | undefined {
  const curve = text.categories.curvedText?.properties
  return curve && { ...curve, clockwise: curve.direction.value.type === 'CW', thickness: getFontHeight(text) }
}

/** Whether or not the bar is circular at present. */
export function getProgressBarRing(bar: Element): Ring | undefined {
  const range = bar.categories.range?.properties
  return (
    range && {
      centerX: range.circularCenterX,
      centerY: range.circularCenterY,
      width: range.circularWidth,
      height: range.circularHeight,
      startAngle: range.circularRangeStartAngle,
      sweepAngle: range.circularRangeSweepAngle,
      link: range.circularLink,
      clockwise: range.circularDirection.value === 'CW',
      thickness: getDimensionThickness(bar),
    }
  )
}

export function getArcRing(element: Element): Ring | undefined {
  const arc = element.categories.arc?.properties
  return arc && { ...arc, clockwise: arc.direction.value === 'CW', thickness: getDimensionThickness(element) }
}

/** Nothing for elements that are not drawn along an ellipse. */
export function getRing(element: Element): Ring | undefined {
  if (isCurvedText(element)) {
    return getTextRing(element)
  }
  if (isCircularProgressBar(element)) {
    return getProgressBarRing(element)
  }
  return isElementArc(element) ? getArcRing(element) : undefined
}

/** Fits the box of a circular element to its band. */
export function updateBounds(element: Element): void {
  if (isCurvedText(element)) {
    calculateCurvedText(element)
  } else if (isCircularProgressBar(element)) {
    calculateCircularProgressBar(element)
  } else if (isElementArc(element)) {
    calculateArc(element)
  }
}

export function calculateCurvedText(text: Element): void {
  fitToBand(text, getTextRing(text))
}

export function calculateCircularProgressBar(bar: Element): void {
  fitToBand(bar, getProgressBarRing(bar))
  updateSweepCenterPos(bar)
}

export function calculateArc(arc: Element): void {
  fitToBand(arc, getArcRing(arc))
  updateSweepCenterPos(arc)
}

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

const SIDES: Readonly<Record<string, 'width' | 'height'>> = {
  width: 'width',
  height: 'height',
  circularWidth: 'width',
  circularHeight: 'height',
}

/** A size that is set for the box goes to the ellipse, because the box follows from it. */
export function updateCircularElementProperty(
  element: Element,
  category: string,
  propName: string,
  value: unknown,
): void {
  const side = category === 'dimension' ? SIDES[propName] : undefined
  const ring = side && getRing(element)
  if (ring) {
    const difference = (value as number) - ring[side].value
    growRing(element, side === 'width' ? difference : 0, side === 'height' ? difference : 0)
    return
  }
  updateElementProperty(element, category, propName, value)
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
}

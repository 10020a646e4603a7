import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import { updateElementProperty } from '../elements/elementProperties'
import { isElementArc, isElementProgressBar, isElementText } from '../elements/elementTypes'
import {
  calculateArc,
  calculateCircularProgressBar,
  calculateCurvedText,
  updateBounds,
} from '../geometry/circularElements'
import { updateBound } from '../geometry/containerBounds'
import {
  CIRCULAR_PROGRESS_BAR_PRESET_VALUES,
  CURVED_TEXT_PRESET_VALUES,
  type CurvePreset,
} from '../geometry/curvePresets'
import { getPlacement } from '../geometry/elementMatrices'
import { calculateCircularDimension } from '../geometry/ellipseBand'
import { getArcRing, getProgressBarRing, getTextRing, type Ring } from '../geometry/rings'
import { getElement, getParent } from '../tree/sceneLookup'
import { updatePropertyInfo } from './propertyUpdates'

// Each edit goes to every selected element. One of another kind only gets the property, if it has it.

type Kind = {
  isKind: (element: Element) => boolean
  getRing: (element: Element) => Ring | undefined
  fit: (element: Element) => void
}
const curvedText: Kind = { isKind: isElementText, getRing: getTextRing, fit: calculateCurvedText }
const progressBar: Kind = {
  isKind: isElementProgressBar,
  getRing: getProgressBarRing,
  fit: calculateCircularProgressBar,
}
const arc: Kind = { isKind: isElementArc, getRing: getArcRing, fit: calculateArc }

type Edit = (root: Element, info: PropertyUpdateInfo) => void
type Side = 'width' | 'height'

export const updateCurvedTextProperty: Edit = (root, info) => updateRingProperty(root, info, curvedText)
export const updateCircularProgressBarProperty: Edit = (root, info) => updateRingProperty(root, info, progressBar)
export const updateArcElementProperty: Edit = (root, info) => updateRingProperty(root, info, arc)

export const updateCurvedDimensionProperty = (root: Element, info: PropertyUpdateInfo<'curvedText', Side>): void =>
  updateRingSize(root, info, curvedText, info.propName)
export const updateCircularProgressBarDimensionProperty = (
  root: Element,
  info: PropertyUpdateInfo<'range', 'circularWidth' | 'circularHeight'>,
): void => updateRingSize(root, info, progressBar, info.propName === 'circularWidth' ? 'width' : 'height')
export const updateArcDimensionProperty = (root: Element, info: PropertyUpdateInfo<'arc', Side>): void =>
  updateRingSize(root, info, arc, info.propName)

/** Of a circular progress bar or an arc. */
export function updateCircularProgressBarThickness(
  root: Element,
  info: PropertyUpdateInfo<'dimension', 'thickness'>,
): void {
  const element = getElement(root, info.id)
  const kind = [progressBar, arc].find(({ isKind }) => isKind(element))
  const ring = kind?.getRing(element)
  if (kind && ring) {
    const limit = Math.min(ring.width.value, ring.height.value) / 2
    updateRingProperty(root, { ...info, propValue: Math.min(info.propValue, limit) }, kind)
  }
}

export function applyCurvedTextPreset(root: Element, id: string, preset: CurvePreset): void {
  const text = getElement(root, id)
  const curve = text.categories.curvedText?.properties
  if (isElementText(text) && curve) {
    const { startAngle, sweepAngle, direction } = CURVED_TEXT_PRESET_VALUES[preset]
    curve.startAngle.value = startAngle
    curve.sweepAngle.value = sweepAngle
    curve.direction.value = { type: direction }
    calculateCurvedText(text)
    updateBound(getParent(root, id), root)
  }
}

export function applyCircularProgressBarPreset(root: Element, id: string, preset: CurvePreset): void {
  const bar = getElement(root, id)
  const range = bar.categories.range?.properties
  if (isElementProgressBar(bar) && range) {
    const { startAngle, sweepAngle } = CIRCULAR_PROGRESS_BAR_PRESET_VALUES[preset][range.circularDirection.value]
    range.circularRangeStartAngle.value = startAngle
    range.circularRangeSweepAngle.value = sweepAngle
    calculateCircularProgressBar(bar)
    updateBound(getParent(root, id), root)
  }
}

/** Arcs have the presets of round progress bars. */
export function applyArcPreset(root: Element, id: string, preset: CurvePreset): void {
  const element = getElement(root, id)
  const properties = element.categories.arc?.properties
  if (isElementArc(element) && properties) {
    const { startAngle, sweepAngle } = CIRCULAR_PROGRESS_BAR_PRESET_VALUES[preset][properties.direction.value]
    properties.startAngle.value = startAngle
    properties.sweepAngle.value = sweepAngle
    calculateArc(element)
    updateBound(getParent(root, id), root)
  }
}

/** Moves the ellipse with its element, before a new position is stored. */
export function updateCircularElementCenterIfNecessary(root: Element, id: string, to: Point): void {
  const element = getElement(root, id)
  const ring = [curvedText, progressBar, arc].find(({ isKind }) => isKind(element))?.getRing(element)
  if (ring) {
    const from = getPlacement(element).position
    ring.centerX.value += to.x - from.x
    ring.centerY.value += to.y - from.y
    updateBounds(element)
  }
}

function updateRingProperty(root: Element, info: PropertyUpdateInfo, kind: Kind): void {
  const element = getElement(root, info.id)
  if (kind.isKind(element)) {
    updateElementProperty(element, info.category, info.propName, info.propValue)
    kind.fit(element)
  }
  updatePropertyInfo(root, info)
}

function updateRingSize(
  root: Element,
  { id, propValue }: { id: string; propValue: number },
  kind: Kind,
  side: Side,
): void {
  const element = getElement(root, id)
  const ring = kind.isKind(element) ? kind.getRing(element) : undefined
  if (!ring) {
    return
  }
  const [width, height, link] = [ring.width.value, ring.height.value, ring.link.value]
  const { destWidth, destHeight } = calculateCircularDimension(width, height, link, propValue, 2 * ring.thickness, side)
  ring.width.value = destWidth
  ring.height.value = destHeight
  kind.fit(element)
  updateBound(getParent(root, id), root)
}

import type { Element } from '../../../share/types/element'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import { isElementArc } from '../elements/elementTypes'
import { updateBounds } from '../geometry/circularElements'
import { updateBound } from '../geometry/containerBounds'
import {
  CIRCULAR_PROGRESS_BAR_PRESET_VALUES,
  CURVED_TEXT_PRESET_VALUES,
  type CurvePreset,
} from '../geometry/curvePresets'
import { calculateCircularDimension } from '../geometry/ellipseBand'
import { getRing, isCircularProgressBar, isCurvedText } from '../geometry/rings'
import { getElement, getParent } from '../tree/sceneLookup'
import { updatePropertyInfo } from './propertyUpdates'

// Edits of rings that change more than one property; the central setter does the rest. Each of them is called for every
// selected element, and leaves one of another kind as it is.

type Test = (element: Element) => boolean
type Side = 'width' | 'height'

export const updateCurvedDimensionProperty = (root: Element, info: PropertyUpdateInfo<'curvedText', Side>): void =>
  updateRingSize(root, info, isCurvedText, info.propName)
export const updateCircularProgressBarDimensionProperty = (
  root: Element,
  info: PropertyUpdateInfo<'range', 'circularWidth' | 'circularHeight'>,
): void => updateRingSize(root, info, isCircularProgressBar, info.propName === 'circularWidth' ? 'width' : 'height')
export const updateArcDimensionProperty = (root: Element, info: PropertyUpdateInfo<'arc', Side>): void =>
  updateRingSize(root, info, isElementArc, info.propName)

/** Sets the thickness of a circular progress bar or an arc. */
export function updateCircularProgressBarThickness(
  root: Element,
  info: PropertyUpdateInfo<'dimension', 'thickness'>,
): void {
  const ring = getRing(getElement(root, info.id))
  if (ring) {
    const limit = Math.min(ring.width.value, ring.height.value) / 2
    updatePropertyInfo(root, { ...info, propValue: Math.min(info.propValue, limit) })
  }
}

export function applyCurvedTextPreset(root: Element, id: string, preset: CurvePreset): void {
  const text = getElement(root, id)
  const curve = text.categories.curvedText?.properties
  if (isCurvedText(text) && curve) {
    const { direction, ...angles } = CURVED_TEXT_PRESET_VALUES[preset]
    curve.direction.value = { type: direction }
    setAngles(root, text, angles)
  }
}

const applyPresetTo =
  (isKind: Test) =>
  (root: Element, id: string, preset: CurvePreset): void => {
    const element = getElement(root, id)
    const direction = getRing(element)?.clockwise ? 'CW' : 'CCW'
    if (isKind(element)) {
      setAngles(root, element, CIRCULAR_PROGRESS_BAR_PRESET_VALUES[preset][direction])
    }
  }
export const applyCircularProgressBarPreset = applyPresetTo(isCircularProgressBar)
/** Arcs have the presets of round progress bars. */
export const applyArcPreset = applyPresetTo(isElementArc)

function setAngles(root: Element, element: Element, angles: { startAngle: number; sweepAngle: number }): void {
  const ring = getRing(element)
  if (ring) {
    ring.startAngle.value = angles.startAngle
    ring.sweepAngle.value = angles.sweepAngle
    fitToRing(root, element)
  }
}

function updateRingSize(
  root: Element,
  { id, propValue }: { id: string; propValue: number },
  isKind: Test,
  side: Side,
): void {
  const element = getElement(root, id)
  const ring = isKind(element) ? getRing(element) : undefined
  if (!ring) {
    return
  }
  const [width, height, link] = [ring.width.value, ring.height.value, ring.link.value]
  const { destWidth, destHeight } = calculateCircularDimension(width, height, link, propValue, 2 * ring.thickness, side)
  ring.width.value = destWidth
  ring.height.value = destHeight
  fitToRing(root, element)
}

function fitToRing(root: Element, element: Element): void {
  updateBounds(element)
  updateBound(getParent(root, element.id), root)
}

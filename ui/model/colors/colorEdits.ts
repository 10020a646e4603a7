/*
 * Carries colour settings from one element to another when a style is pasted. changeColorCategory
 * merges the plain colour first and then calls copyGradient and changeColorType, of which at most
 * one has an effect: the first needs a gradient kind on the source, the second a solid one. The
 * target is changed in place, the source is only read, and an element without the category in
 * question stays as it is.
 */
import type { AdjustmentColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'
import { deepClone } from '../../../share/util/objects'
import { canFollowData } from '../elements/categoryTables'
import { getBarType } from '../elements/elementAccessors'
import { updateSweepCenterPos } from '../geometry/sweepCenter'
import { getGradientSupportedType, isGradientType } from './gradients'

/** The part of a colour that a pasted style takes over; "allColor" is the colour with its opacity. */
export type ColorCopyMode = 'rgbOnly' | 'opacityOnly' | 'allColor'

export const getColorCategory = (element: Element) => element.categories.color
export const getAdjustmentColorProperty = (element: Element): Property<AdjustmentColor> | undefined =>
  element.categories.image?.properties.adjustmentColor

export function copyGradient(target: Element, source: Element): void {
  const kind = getColorCategory(source)?.properties.colorType?.value
  // Support depends on the bar type too: a circular progress bar takes no kind but 'sweep', so a
  // linear gradient is not copied to it.
  const canUse = (element: Element) =>
    isGradientType(kind) && getGradientSupportedType(element.type, getBarType(element))?.includes(kind)
  const colors = getColorCategory(source)?.properties.gradientColors?.value
  const properties = getColorCategory(target)?.properties
  if (!kind || !canUse(source) || !canUse(target) || !colors?.gradientDatas || !properties) {
    return
  }
  // The whole set of gradients goes over, not only the one in force, as a deep copy, so that later
  // edits of the target leave the source alone.
  properties.gradientColors = { ...properties.gradientColors, value: deepClone(colors) }
  properties.colorType = { ...properties.colorType, value: kind }
  updateSweepCenterPos(target)
}

/** A copy of a solid colour makes the target solid too. */
export function changeColorType(target: Element, source: Element): void {
  const type = getColorCategory(target)?.properties.colorType
  if (type?.value && (getColorCategory(source)?.properties.colorType?.value ?? 'solid') === 'solid') {
    type.value = 'solid'
  }
}

export function changeColorCategory(mode: ColorCopyMode, target: Element, source: Element): void {
  const own = getColorCategory(target)?.properties
  const given = getColorCategory(source)?.properties
  if (!own || !given) {
    return
  }
  if (mode === 'rgbOnly') {
    // The target keeps its alpha: a red with a = 255 pasted on a colour with a = 128 gives that
    // red with a = 128.
    own.color.value = { ...given.color.value, a: own.color.value.a }
  } else {
    // Taken out so that the assignment below leaves the target's own in place; type and gradients
    // have their own steps at the end.
    const { backgroundOpacity: _opacity, colorType: _type, gradientColors: _gradients, ...copy } = deepClone(given)
    if (mode === 'opacityOnly') {
      copy.color.value = { ...own.color.value, a: copy.color.value.a }
    }
    if (!canFollowData(target, 'color')) {
      // A blinking clock keeps its own expression. The watch would follow no other.
      copy.color = { ...own.color, value: copy.color.value }
    }
    Object.assign(own, copy)
  }
  if (mode !== 'opacityOnly') {
    copyGradient(target, source)
    changeColorType(target, source)
  }
}

export function changeAdjustmentColorCategory(target: Element, source: Element): void {
  const own = getAdjustmentColorProperty(target)
  const given = getAdjustmentColorProperty(source)
  if (own && given) {
    Object.assign(own, deepClone(given))
  }
}

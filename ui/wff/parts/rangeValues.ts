import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { clamp } from '../../../share/util/math'
import {
  getBackgroundOpacity,
  getColorValue,
  getRangeMax,
  getRangeMin,
  getRangeValue,
} from '../../model/elements/elementAccessors'

/** How much of the bar is filled, from 0 to 1. Between equal bounds nothing is. */
export function getRangeShare(element: Element): number {
  const [min, max] = [getRangeMin(element), getRangeMax(element)]
  return min === max ? 0 : (clamp(getRangeValue(element), min, max) - min) / (max - min)
}

/** The colour of the whole track, on which the value lies in its own. */
export function getTrackColor(element: Element, color: RgbaColor = getColorValue(element)): RgbaColor {
  return { ...color, a: Math.round(((getBackgroundOpacity(element) ?? 100) / 100) * color.a) }
}

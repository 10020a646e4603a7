import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { clamp } from '../../../share/util/math'
import {
  getBackgroundOpacity,
  getColorValue,
  getMovement,
  getRangeMax,
  getRangeMin,
  getRangeValue,
} from '../../model/elements/elementAccessors'
import type { ConversionContext } from '../context'
import { createTransform, getExpression, getNumber } from '../expressions/transforms'
import { prepend, type XmlElement } from '../xml'

// Values that progress bars of all shapes have in common.

/** The filled share of the bar, from 0 to 1. Between equal bounds the bar is empty. */
export function getRangeShare(element: Element): number {
  const [min, max] = [getRangeMin(element), getRangeMax(element)]
  return min === max ? 0 : (clamp(getRangeValue(element), min, max) - min) / (max - min)
}

/** The colour of the whole track, on which the value lies in its own. */
export function getTrackColor(element: Element, color: RgbaColor = getColorValue(element)): RgbaColor {
  return { ...color, a: Math.round(((getBackgroundOpacity(element) ?? 100) / 100) * color.a) }
}

/**
 * Binds the end of a value bar, which is as long as `span` when it is full. `start` is written before the length, with
 * its sign.
 */
export function createRangeExpression(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  target: 'endX' | 'endAngle',
  span: number,
  start = '',
): void {
  const value = getRangeTerm(context, element, 'value')
  const min = getRangeTerm(context, element, 'min')
  const max = getRangeTerm(context, element, 'max')
  if (!value.expression && !min.expression && !max.expression) {
    return
  }
  // Between equal bounds the bar is empty. The watch must not divide by zero.
  const length = min.term === max.term ? '1' : `${max.term} - ${min.term}`
  const share = `((clamp(${value.term}, ${min.term}, ${max.term}) - ${min.term}) / (${length}))`
  prepend(part, createTransform(target, `${start}(${share} * (${span}))`, getMovement(element, 'range')))
}

/** The bar of a complication takes its values whole; those of other bars are offsets. */
function getRangeTerm(
  context: ConversionContext,
  element: Element,
  property: 'value' | 'min' | 'max',
): { term: string; expression?: string } {
  const stored = getNumber(element, 'range', property)
  const expression = getExpression(context, element, 'range', property)
  if (!expression) {
    return { term: String(stored) }
  }
  if (element.complicationField === 'rangedValue') {
    return { expression, term: `(${expression})` }
  }
  // Comparisons and choices come after a sum, so they need brackets to be its second part.
  return { expression, term: `(${stored} + ${/[?<>=&|]/.test(expression) ? `(${expression})` : expression})` }
}

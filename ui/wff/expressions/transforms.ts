import type { CategoryKey } from '../../../share/types/category'
import type { ColorPart, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { PropertyName } from '../../../share/types/propertyChange'
import { convertOpacity } from '../../../share/util/colors'
import { toFixedNumber } from '../../../share/util/math'
import { replaceToDoubleQuotes } from '../../data/expression/quotes'
import { isExpression } from '../../data/expression/syntaxTree'
import {
  getMovement,
  getRangeCircularDirection,
  getRangeCircularRangeStartAngle,
  getRangeCircularRangeSweepAngle,
} from '../../model/elements/elementAccessors'
import { getProperty } from '../../model/elements/elementProperties'
import { getStoredExpression } from '../../model/elements/expressions'
import type { ConversionContext } from '../context'
import { createElement, getDescendants, prepend, type XmlElement } from '../xml'
import { convertDataSource } from './dataSources'

/**
 * The expression text of a property, or of one of its details, in the watch's words. One that was left unfinished does
 * nothing on the canvas; a watch would refuse the whole face.
 */
export function getExpression(
  context: ConversionContext,
  element: Element,
  category: CategoryKey,
  property: PropertyName,
  detail?: 'x' | 'y',
): string | undefined {
  const expression = getStoredExpression(element, category, property, detail)
  if (typeof expression !== 'string' || !isExpression(expression)) {
    return undefined
  }
  return replaceToDoubleQuotes(convertDataSource(context, expression))
}

/** Binds an attribute to a value. A sweeping one glides to each new value within a second. */
export function createTransform(target: string, value: string, movement?: string) {
  const transform = createElement('Transform', { target, value })
  if (movement === 'sweep') {
    transform.appendChild(createElement('Animation', { duration: 1 }))
  }
  return transform
}

/** An expression offsets the value that the property has. */
export function createExpression(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  target: string,
  category: CategoryKey,
  property: PropertyName,
  detail?: 'x' | 'y',
): void {
  const expression = getExpression(context, element, category, property, detail)
  if (!expression) {
    return
  }
  const value = getNumber(element, category, property, detail)
  prepend(part, createTransform(target, `${value} + (${expression})`, getMovement(element, category)))
}

/** A part whose size follows an expression stretches what it holds, so nothing in it is bound a second time. */
export function createPartExpression(context: ConversionContext, part: XmlElement, element: Element): void {
  createExpression(context, part, element, 'x', 'placement', 'position', 'x')
  createExpression(context, part, element, 'y', 'placement', 'position', 'y')
  createExpression(context, part, element, 'width', 'dimension', 'width')
  createExpression(context, part, element, 'height', 'dimension', 'height')
  createExpression(context, part, element, 'angle', 'rotate', 'rotation')
}

/**
 * Binds what a value bar draws: `span` is its full length and `base` where it starts. The bar of a
 * complication takes its values whole; those of other bars are offsets.
 */
export function createRangeExpression(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  target: string,
  span: number,
  base?: number,
  direction?: string,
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
  const start = base === undefined ? '' : `${base} ${direction === 'left' ? '-' : '+'} `
  const movement = getMovement(element, 'range')
  prepend(part, createTransform(target, `${start}(${share} * (${span}))`, movement))
}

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

export function createCircularProgressBarExpression(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  skipRange = false,
): void {
  const [stroke] = getDescendants(part, 'Stroke')
  if (stroke) {
    createExpression(context, stroke, element, 'thickness', 'dimension', 'thickness')
  }
  if (skipRange) {
    return
  }
  const sweep = getRangeCircularRangeSweepAngle(element)
  const span = Math.round(getRangeCircularDirection(element) === 'CCW' ? -sweep : sweep)
  const start = toFixedNumber(getRangeCircularRangeStartAngle(element))
  createRangeExpression(context, part, element, 'endAngle', span, start)
}

/**
 * Binds a part's opacity to the colour's expression, which is an offset in per cent. True when there is
 * one: the colour itself is then written opaque. An element that only the always-on mode shows gets the
 * same value with its visibility.
 */
export function createColorExpression(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  category: ColorPart = 'color',
): boolean {
  const color = element.categories[category]?.properties.color.value
  const expression = color && getExpression(context, element, category, 'color')
  if (!color || !expression) {
    return false
  }
  if (element.visible) {
    const alpha = getClampedAlphaExpressionValue(convertOpacity(color.a), expression)
    prepend(part, createTransform('alpha', alpha, getMovement(element, category)))
  }
  return true
}

export const createStrokeColorExpression = (context: ConversionContext, part: XmlElement, element: Element): boolean =>
  createColorExpression(context, part, element, 'stroke')

/** For the two copies of a blinking clock: one with its colon, one without. */
export function createTransformDigitalClock(
  context: ConversionContext,
  part: XmlElement,
  expression: '[MSEC]<500?0:-100' | '[MSEC]>=500?0:-100',
  color: RgbaColor,
): void {
  const alpha = getClampedAlphaExpressionValue(convertOpacity(color.a), convertDataSource(context, expression))
  prepend(part, createTransform('alpha', alpha))
}

/** From an opacity in per cent and an offset to it, the alpha from 0 to 255. */
export function getClampedAlphaExpressionValue(opacity: number, expression: string): string {
  return `clamp(floor((${toFixedNumber(opacity)} + (${expression})) / 100 * 255), 0, 255)`
}

function getNumber(element: Element, category: CategoryKey, property: PropertyName, detail?: 'x' | 'y'): number {
  const value = getProperty(element, category, property)?.value
  return toPlainNumber(Number(detail === undefined ? value : (value as Record<string, number>)[detail]))
}

/** Moving leaves remainders such as 2.8e-14, and an expression can't hold an exponent. */
export function toPlainNumber(number: number): number {
  if (!Number.isFinite(number)) {
    throw new Error('an expression has no number to start from')
  }
  return Math.abs(number) < 1e-6 ? 0 : number
}

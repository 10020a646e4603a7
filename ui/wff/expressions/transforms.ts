import type { CategoryKey } from '../../../share/types/category'
import type { ColorPart, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { PropertyName } from '../../../share/types/propertyChange'
import { convertOpacity } from '../../../share/util/colors'
import { toFixedNumber } from '../../../share/util/math'
import { replaceToDoubleQuotes } from '../../data/expression/quotes'
import { isExpression } from '../../data/expression/readableExpressions'
import { getMovement } from '../../model/elements/elementAccessors'
import { getProperty } from '../../model/elements/elementProperties'
import { getStoredExpression } from '../../model/elements/expressions'
import type { ConversionContext } from '../context'
import { createElement, prepend, type XmlElement } from '../xml'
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
 * Binds a part's opacity to the colour's expression, which is an offset in per cent. Gives the colour that is left to
 * write: opaque where there is an expression. An element that only the always-on mode shows gets the same value with its
 * visibility.
 */
export function createColorExpression(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  category: ColorPart = 'color',
): RgbaColor {
  const color = getProperty(element, category, 'color')?.value as RgbaColor
  const expression = getExpression(context, element, category, 'color')
  if (!expression) {
    return color
  }
  if (element.visible) {
    const alpha = getClampedAlphaExpressionValue(convertOpacity(color.a), expression)
    prepend(part, createTransform('alpha', alpha, getMovement(element, category)))
  }
  return { ...color, a: 255 }
}

/** Makes the two copies of a blinking clock take turns: one with its colon, one without. */
export function createTransformDigitalClock(
  context: ConversionContext,
  part: XmlElement,
  expression: '[MSEC]<500?0:-100' | '[MSEC]>=500?0:-100',
  color: RgbaColor,
): void {
  const alpha = getClampedAlphaExpressionValue(convertOpacity(color.a), convertDataSource(context, expression))
  prepend(part, createTransform('alpha', alpha))
}

/** The alpha from 0 to 255 for an opacity in per cent and an offset to it. */
export function getClampedAlphaExpressionValue(opacity: number, expression: string): string {
  return `clamp(floor((${toFixedNumber(opacity)} + (${expression})) / 100 * 255), 0, 255)`
}

/** The number that the property, or one of its details, has without its expression. */
export function getNumber(element: Element, category: CategoryKey, property: PropertyName, detail?: 'x' | 'y'): number {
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

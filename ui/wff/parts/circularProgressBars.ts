import type { GradientData, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { PropertyName } from '../../../share/types/propertyChange'
import { getEndAngle } from '../../../share/util/angles'
import { argbToHex } from '../../../share/util/colors'
import { toFixedNumber } from '../../../share/util/math'
import { getGradientColors } from '../../model/elements/derivedAccessors'
import {
  getDimensionThickness,
  getRangeCircularCenterX,
  getRangeCircularCenterY,
  getRangeCircularDirection,
  getRangeCircularHeight,
  getRangeCircularRangeStartAngle,
  getRangeCircularRangeSweepAngle,
  getRangeCircularWidth,
  getRangeInterpolate,
} from '../../model/elements/elementAccessors'
import type { ConversionContext } from '../context'
import { createColorExpression, createExpression, getExpression } from '../expressions/transforms'
import { createElement, type XmlElement } from '../xml'
import { getGradientColorText } from './gradientFill'
import { setPartAttributes, writeDirection } from './partAttributes'
import { createRangeExpression, getRangeShare, getTrackColor } from './rangeValues'
import { createPaint, getCap } from './shapes'

/** An arc for the track and one for the value on it. */
export function convertCircularProgressBar(context: ConversionContext, element: Element): XmlElement {
  const part = createElement('PartDraw')
  setPartAttributes(context, part, element, { expression: true })
  const color = createColorExpression(context, part, element)
  const gradient = getGradientColors(element)
  const trackStroke = createArcStroke(context, element, getTrackColor(element, color), gradient)
  part.appendChild(createTrackArc(element, trackStroke))
  part.appendChild(createValueArc(context, element, createArcStroke(context, element, color, gradient)))
  return part
}

/** An arc from the start of the track to its end. */
export function createTrackArc(element: Element, stroke: XmlElement): XmlElement {
  const [start, sweep] = [getRangeCircularRangeStartAngle(element), getRangeCircularRangeSweepAngle(element)]
  return createArc(element, stroke, getEndAngle(start, sweep, isClockwise(element)))
}

/** An arc from the start of the track to the value, which it follows. */
export function createValueArc(context: ConversionContext, element: Element, stroke: XmlElement): XmlElement {
  const start = getRangeCircularRangeStartAngle(element)
  const sweep = getRangeCircularRangeSweepAngle(element) * (isClockwise(element) ? 1 : -1)
  const arc = createArc(element, stroke, start + getRangeShare(element) * sweep)
  createRangeExpression(context, arc, element, 'endAngle', Math.round(sweep), `${toFixedNumber(start)} + `)
  return arc
}

export function createArcStroke(
  context: ConversionContext,
  element: Element,
  color: RgbaColor,
  gradient?: GradientData,
): XmlElement {
  const stroke = createPaint(element, { tag: 'Stroke', color, gradient, attributes: getLineAttributes(element) })
  createExpression(context, stroke, element, 'thickness', 'dimension', 'thickness')
  return stroke
}

/** Several colours side by side. A complication may bring its own, with the length of each. */
export function createWeightedStroke(context: ConversionContext, element: Element, color: RgbaColor): XmlElement {
  const gradient = getGradientColors(element)
  const isBlended = gradient && getRangeInterpolate(element) !== false
  const ownColors = gradient ? getGradientColorText(gradient) : argbToHex(color)
  const get = (property: PropertyName<'range'>) => getExpression(context, element, 'range', property) || undefined
  return createElement('WeightedStroke', {
    colors: get('colors') ?? ownColors,
    interpolate: get('interpolate') ?? (isBlended ? 'true' : undefined),
    weights: get('useWeight'),
    ...getLineAttributes(element),
  })
}

const getLineAttributes = (element: Element) => ({
  ...getCap(element),
  thickness: getDimensionThickness(element),
})

function createArc(element: Element, stroke: XmlElement, endAngle: number): XmlElement {
  const thickness = getDimensionThickness(element)
  const arc = createElement('Arc', {
    direction: writeDirection(isClockwise(element)),
    startAngle: toFixedNumber(getRangeCircularRangeStartAngle(element)),
    endAngle: toFixedNumber(endAngle),
    centerX: toFixedNumber(getRangeCircularCenterX(element)),
    centerY: toFixedNumber(getRangeCircularCenterY(element)),
    width: toFixedNumber(getRangeCircularWidth(element) - thickness),
    height: toFixedNumber(getRangeCircularHeight(element) - thickness),
  })
  arc.appendChild(stroke)
  return arc
}

const isClockwise = (element: Element): boolean => getRangeCircularDirection(element) === 'CW'

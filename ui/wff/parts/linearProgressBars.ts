/*
 * Draws a straight progress bar as one part with two lines, the track and the value on it.
 * convertLinearProgressBar places the part, binds its attributes to expressions and fetches the
 * value's colour, from which the track's colour is derived. createLine serves both lines, which
 * differ in colour and length, and isToRight decides at which end they start.
 */
import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { getGradientColors } from '../../model/elements/derivedAccessors'
import { getRangeLinearDirection } from '../../model/elements/elementAccessors'
import { hasRangeExpression } from '../../model/elements/expressions'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { ConversionContext } from '../context'
import { createColorExpression, createExpression } from '../expressions/transforms'
import { createElement, type XmlElement } from '../xml'
import { setPartAttributes } from './partAttributes'
import { createRangeExpression, getRangeShare, getTrackColor } from './rangeValues'
import { createPaint, getCap } from './shapes'

/** A line as thick as the element is high for the track, and one for the value on it. */
export function convertLinearProgressBar(context: ConversionContext, element: Element): XmlElement {
  const part = createElement('PartDraw')
  setPartAttributes(context, part, element)
  createExpression(context, part, element, 'x', 'placement', 'position', 'x')
  createExpression(context, part, element, 'y', 'placement', 'position', 'y')
  createExpression(context, part, element, 'height', 'dimension', 'height')
  createExpression(context, part, element, 'angle', 'rotate', 'rotation')
  createExpression(context, part, element, 'width', 'dimension', 'width')
  const valueColor = createColorExpression(context, part, element)

  // Rounded once, so that the track, the value and the range expression agree on the full length.
  const width = Math.round(getPlacement(element).width)
  part.appendChild(createLine(element, getTrackColor(element, valueColor), width))
  const followsData = hasRangeExpression(element)
  const length = getRangeShare(element) * width
  // A value bound to data is drawn even if it is 0 now, since it may grow later. A fixed value of
  // 0 gets no line, and a small one at least 1 pixel.
  if (followsData || length > 0) {
    const line = createLine(element, valueColor, followsData ? width : Math.max(length, 1))
    // Towards the left the end moves down from the far side, so the expression starts with the
    // width, such as "200 - ".
    createRangeExpression(context, line, element, 'endX', width, isToRight(element) ? '' : `${width} - `)
    part.appendChild(line)
  }
  return part
}

function createLine(element: Element, color: RgbaColor, length: number): XmlElement {
  const { width, height } = getPlacement(element)
  // With a width of 200 and a length of 50, the line runs from 0 to 50, or from 200 to 150 towards
  // the left.
  const [start, end] = isToRight(element) ? [0, length] : [width, Math.round(width) - length]
  const line = createElement('Line', {
    startX: Math.round(start),
    startY: Math.round(height / 2),
    endX: Math.round(end),
    endY: Math.round(height / 2),
  })
  // The line lies at half the height and is as thick as the whole, so it fills the box from top to
  // bottom.
  const attributes = { ...getCap(element), thickness: Math.round(height) }
  const gradient = getGradientColors(element)
  line.appendChild(createPaint(element, { tag: 'Stroke', color, gradient, attributes }))
  return line
}

/**
 * Any direction other than right is drawn towards the left.
 */
const isToRight = (element: Element): boolean => getRangeLinearDirection(element) === 'right'

import type { GradientData } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { argbToHex } from '../../../share/util/colors'
import {
  getGradientType,
  getOrderedGradientColorWeight,
  isLinearGradientDataType,
  isSweepGradientDataType,
} from '../../model/colors/gradients'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { ConversionContext } from '../context'
import {
  ATTR_CENTER_X,
  ATTR_CENTER_Y,
  ATTR_DRAW_COLORS,
  ATTR_DRAW_END_X,
  ATTR_DRAW_END_Y,
  ATTR_DRAW_POSITIONS,
  ATTR_DRAW_START_X,
  ATTR_DRAW_START_Y,
  ATTR_END_ANGLE,
  ATTR_RADIUS,
  ATTR_START_ANGLE,
  TAG_GRADIENT_LIENEAR,
  TAG_GRADIENT_RADIAL,
  TAG_GRADIENT_SWEEP,
} from '../vocabulary'
import { createElement, type XmlElement } from '../xml'

const TAGS = { linear: TAG_GRADIENT_LIENEAR, radial: TAG_GRADIENT_RADIAL, sweep: TAG_GRADIENT_SWEEP }

/** Goes into the fill or stroke that it colours. */
export function createGradientElement(context: ConversionContext, data: GradientData, element: Element): XmlElement {
  const gradient = createElement(context, TAGS[getGradientType(data)])
  for (const [name, value] of Object.entries(getGradientPoints(data, getPlacement(element)))) {
    gradient.setAttribute(name, value.toFixed(5))
  }
  gradient.setAttribute(ATTR_DRAW_COLORS, getGradientColorText(data))
  const positions = getOrderedGradientColorWeight(data).map(({ weight }) => weight / 100)
  gradient.setAttribute(ATTR_DRAW_POSITIONS, positions.join(' '))
  return gradient
}

/** The designer may drag stops past each other. The watch needs them in order. */
export const getGradientColorText = (data: GradientData): string =>
  getOrderedGradientColorWeight(data)
    .map(({ color }) => argbToHex(color))
    .join(' ')

/** From per cent of the element to pixels. */
function getGradientPoints(data: GradientData, { width, height }: { width: number; height: number }) {
  const toX = (share: number) => (share * width) / 100
  const toY = (share: number) => (share * height) / 100
  if (isLinearGradientDataType(data)) {
    const { startPos, endPos } = data
    return {
      [ATTR_DRAW_START_X]: toX(startPos.value.x),
      [ATTR_DRAW_START_Y]: toY(startPos.value.y),
      [ATTR_DRAW_END_X]: toX(endPos.value.x),
      [ATTR_DRAW_END_Y]: toY(endPos.value.y),
    }
  }
  const { x, y } = data.centerPos.value
  const center = { [ATTR_CENTER_X]: toX(x), [ATTR_CENTER_Y]: toY(y) }
  if (isSweepGradientDataType(data)) {
    return { ...center, [ATTR_START_ANGLE]: data.startAngle.value, [ATTR_END_ANGLE]: data.endAngle.value }
  }
  return { ...center, [ATTR_RADIUS]: (data.radius.value * Math.max(width, height)) / 100 }
}

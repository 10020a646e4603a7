/*
 * Writes a gradient as an XML element, with its points in pixels and its stops in order.
 * createGradientElement scales the points to the element's placement and adds the lists of colours
 * and positions. Both lists come from the same ordering of the stops, so a colour and its position
 * share the same place in them.
 */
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
import { createElement, type XmlElement } from '../xml'

const TAGS = { linear: 'LinearGradient', radial: 'RadialGradient', sweep: 'SweepGradient' } as const

/** The gradient goes into the fill or stroke that it colours. */
export function createGradientElement(data: GradientData, element: Element): XmlElement {
  // The keys of the points become attribute names as they are, so renaming one changes the
  // document.
  const points = Object.entries(getGradientPoints(data, getPlacement(element)))
  // A weight of 25 becomes the position 0.25.
  const positions = getOrderedGradientColorWeight(data).map(({ weight }) => weight / 100)
  return createElement(TAGS[getGradientType(data)], {
    ...Object.fromEntries(points.map(([name, value]) => [name, value.toFixed(5)])),
    colors: getGradientColorText(data),
    positions: positions.join(' '),
  })
}

/** The designer may drag stops past each other. The watch needs them in order. */
export const getGradientColorText = (data: GradientData): string =>
  getOrderedGradientColorWeight(data)
    .map(({ color }) => argbToHex(color))
    .join(' ')

/** The gradient's points in pixels. They are stored in per cent of the element. */
function getGradientPoints(data: GradientData, { width, height }: { width: number; height: number }) {
  const toX = (share: number) => (share * width) / 100
  const toY = (share: number) => (share * height) / 100
  if (isLinearGradientDataType(data)) {
    const { startPos, endPos } = data
    return {
      startX: toX(startPos.value.x),
      startY: toY(startPos.value.y),
      endX: toX(endPos.value.x),
      endY: toY(endPos.value.y),
    }
  }
  const { x, y } = data.centerPos.value
  const center = { centerX: toX(x), centerY: toY(y) }
  if (isSweepGradientDataType(data)) {
    // Angles don't depend on the element's size and pass unscaled.
    return { ...center, startAngle: data.startAngle.value, endAngle: data.endAngle.value }
  }
  // The radius is a share of the longer side: 50 in an element of 200 by 100 gives 100 pixels.
  return { ...center, radius: (data.radius.value * Math.max(width, height)) / 100 }
}

import type { GradientData, RgbaColor } from '../../../share/types/color'
import type { DrawType, Element } from '../../../share/types/element'
import { argbToHex } from '../../../share/util/colors'
import { getDrawType } from '../../model/creation/elementMakers'
import { getGradientColors } from '../../model/elements/derivedAccessors'
import {
  getArcCenterX,
  getArcCenterY,
  getArcDirection,
  getArcHeight,
  getArcStartAngle,
  getArcSweepAngle,
  getArcWidth,
  getColorValue,
  getDimensionThickness,
  getRadiusProperty,
  getStrokeColorValue,
  getStrokeThemeColorValue,
  getStrokeThicknessValue,
} from '../../model/elements/elementAccessors'
import { isElementArc } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { ConversionContext } from '../context'
import type { Converter } from '../converters'
import { createColorExpression, createStrokeColorExpression } from '../expressions/transforms'
import { isTransparentFill, isTransparentStroke } from '../optimizer/transparency'
import type { Attributes, Tag } from '../vocabulary'
import { createElement, type XmlElement } from '../xml'
import { createGradientElement } from './gradientFill'
import {
  isComplicationClipper,
  LOGICAL_ATTR,
  type PartOptions,
  setArcAttributesWithValue,
  setPartAttributes,
  setRectAttributesWithValue,
  setRoundRectAttributesWithValue,
} from './partAttributes'

/** A shape with its fill, its outline or both. The bound of a complication slot is written with the slot. */
export const convertDraw: Converter = (context, element) => {
  if (isComplicationClipper(element)) {
    return undefined
  }
  if (!getStrokeThicknessValue(element) || isTransparentStroke(element)) {
    return createDrawForFillPart(context, element, { expression: true })
  }

  const theme = getStrokeThemeColorValue(element)
  const themeColor = !!theme?.applyThemeColor && theme.applyThemeColorType
  if (isTransparentFill(element)) {
    return createDrawForStrokePart(context, element, { expression: true, themeColor })
  }
  const group = createElement('Group')
  setPartAttributes(context, group, element, { expression: true, themeColor: false })
  group.appendChild(createDrawForFillPart(context, element, LOGICAL_ATTR))
  const outline = createDrawForStrokePart(context, element, { ...LOGICAL_ATTR, themeColor })
  if (outline) {
    group.appendChild(outline)
  }
  return group
}

function createDrawForFillPart(context: ConversionContext, element: Element, options: PartOptions): XmlElement {
  const color = getColorValue(element)
  const isArc = isElementArc(element)
  const paint: Paint = {
    // An arc is all line.
    tag: isArc ? 'Stroke' : 'Fill',
    getColor: part => (createColorExpression(context, part, element) ? { ...color, a: 255 } : color),
    gradient: getGradientColors(element),
    attributes: isArc ? { thickness: getDimensionThickness(element), ...getCap(element) } : {},
  }
  return createDrawBase(context, element, paint, options)
}

function createDrawForStrokePart(
  context: ConversionContext,
  element: Element,
  options: PartOptions,
): XmlElement | undefined {
  const thickness = getStrokeThicknessValue(element)
  const color = getStrokeColorValue(element)
  if (!thickness || !color) {
    return undefined
  }
  const paint: Paint = {
    tag: 'Stroke',
    getColor: part => (createStrokeColorExpression(context, part, element) ? { ...color, a: 255 } : color),
    attributes: { thickness },
  }
  return createDrawBase(context, element, paint, options)
}

type Paint = {
  tag: 'Fill' | 'Stroke'
  /** May bind the part's opacity and then give an opaque colour. */
  getColor: (part: XmlElement) => RgbaColor
  gradient?: GradientData
  attributes: Attributes
}

function createDrawBase(context: ConversionContext, element: Element, paint: Paint, options: PartOptions): XmlElement {
  const part = createElement('PartDraw')
  setPartAttributes(context, part, element, options)
  const color = paint.getColor(part)
  part.appendChild(createDrawElement(element)).appendChild(createPaint(element, { ...paint, color }))
  return part
}

/** A fill or stroke. Solid colours and gradients both have a colour, whose opacity fades the gradient. */
export function createPaint(
  element: Element,
  { tag, color, gradient, attributes }: Omit<Paint, 'getColor'> & { color: RgbaColor },
): XmlElement {
  const paint = createElement(tag, { color: argbToHex(color), ...attributes })
  if (gradient) {
    paint.appendChild(createGradientElement(gradient, element))
  }
  return paint
}

export const getCap = ({ categories }: Element): Attributes => ({
  cap: (categories.dimension?.properties.cap?.value ?? 'butt').toUpperCase(),
})

const DRAW_TAGS: Readonly<Record<DrawType, Tag>> = {
  Ellipse: 'Ellipse',
  Rectangle: 'Rectangle',
  RoundRect: 'RoundRectangle',
  Arc: 'Arc',
}

function createDrawElement(element: Element): XmlElement {
  const drawType = getDrawType(element)
  const shape = createElement(DRAW_TAGS[drawType])
  const { width, height } = getPlacement(element)
  if (drawType === 'Arc') {
    const thickness = getDimensionThickness(element)
    setArcAttributesWithValue(
      shape,
      getArcCenterX(element),
      getArcCenterY(element),
      getArcWidth(element) - thickness,
      getArcHeight(element) - thickness,
      getArcStartAngle(element),
      getArcSweepAngle(element),
      getArcDirection(element) === 'CW',
    )
  } else if (drawType === 'RoundRect') {
    const { x, y } = getRadiusProperty(element).value
    setRoundRectAttributesWithValue(shape, 0, 0, width, height, x, y)
  } else {
    setRectAttributesWithValue(shape, 0, 0, width, height)
  }
  return shape
}

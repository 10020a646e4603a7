/*
 * Turns a shape element into drawing markup: a single PartDraw for its fill or its outline, or a
 * Group that holds one of each. convertDraw makes that choice, and both part builders then pass
 * through createDrawBase, which writes the attributes, binds the colour and nests the paint inside
 * the geometry. An arc takes a path of its own, since its main colour is painted as a thick line
 * and its ellipse shrinks by that thickness. The part must exist before its colour is bound,
 * because the colour step receives the part.
 */
import type { ColorPart, GradientData, RgbaColor } from '../../../share/types/color'
import type { DrawType, Element } from '../../../share/types/element'
import { getEndAngle } from '../../../share/util/angles'
import { argbToHex } from '../../../share/util/colors'
import { toFixedNumber } from '../../../share/util/math'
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
  getDimensionThickness,
  getRadiusProperty,
  getStrokeColorValue,
  getStrokeThemeColorValue,
  getStrokeThicknessValue,
} from '../../model/elements/elementAccessors'
import { isComplicationSlotBound, isElementArc } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { ConversionContext, Converter } from '../context'
import { createColorExpression } from '../expressions/transforms'
import { isTransparentFill, isTransparentStroke } from '../optimizer/transparency'
import type { Attributes, Tag } from '../vocabulary'
import { createElement, prepend, setAttributes, type XmlElement } from '../xml'
import { createGradientElement } from './gradientFill'
import {
  LOGICAL_ATTR,
  type PartOptions,
  setPartAttributes,
  setRectAttributesWithValue,
  writeDirection,
} from './partAttributes'
import { createAmbientVariant, getAlphaExpression } from './visibility'

/** A shape with its fill, its outline or both. The bound of a complication slot is written with the slot. */
export const convertDraw: Converter = (context, element) => {
  if (isComplicationSlotBound(element)) {
    return undefined
  }
  // No thickness, no stroke colour or a transparent stroke leaves just the fill. This test comes
  // before the one for a transparent fill, so a shape with neither still yields a fill part.
  if (!getStrokeThicknessValue(element) || !getStrokeColorValue(element) || isTransparentStroke(element)) {
    return createDrawForFillPart(context, element, { expression: true })
  }

  // The result is false unless the stroke follows the theme; then it is the stroke's own theme
  // colour type. It goes to the stroke part alone.
  const theme = getStrokeThemeColorValue(element)
  const themeColor = !!theme?.applyThemeColor && theme.applyThemeColorType
  if (isTransparentFill(element)) {
    return createDrawForStrokePart(context, element, { expression: true, themeColor })
  }
  // The group carries the element's attributes and expressions, and the two parts inside are
  // written as logical ones. Its themeColor is off because the stroke brings its own.
  const group = createElement('Group')
  setPartAttributes(context, group, element, { expression: true, themeColor: false })
  // Later siblings are drawn over earlier ones, so the fill has to be appended first for the
  // outline to stay on top.
  group.appendChild(createDrawForFillPart(context, element, LOGICAL_ATTR))
  group.appendChild(createDrawForStrokePart(context, element, { ...LOGICAL_ATTR, themeColor }))
  return group
}

function createDrawForStrokePart(context: ConversionContext, element: Element, options: PartOptions): XmlElement {
  const attributes = { thickness: getStrokeThicknessValue(element) }
  return createDrawBase(context, element, 'stroke', { tag: 'Stroke', attributes }, options)
}

/**
 * For an arc the thickness here is that of the dimension, not the stroke thickness that
 * createDrawForStrokePart uses.
 */
function createDrawForFillPart(context: ConversionContext, element: Element, options: PartOptions): XmlElement {
  const gradient = getGradientColors(element)
  // An arc is all line.
  const paint: Paint = isElementArc(element)
    ? { tag: 'Stroke', gradient, attributes: { thickness: getDimensionThickness(element), ...getCap(element) } }
    : { tag: 'Fill', gradient }
  return createDrawBase(context, element, 'color', paint, options)
}

/**
 * The colour is left out because createDrawBase learns it from createColorExpression and adds it
 * just before createPaint runs.
 */
type Paint = { tag: 'Fill' | 'Stroke'; gradient?: GradientData; attributes?: Attributes }

function createDrawBase(
  context: ConversionContext,
  element: Element,
  category: ColorPart,
  paint: Paint,
  options: PartOptions,
): XmlElement {
  const part = createElement('PartDraw')
  setPartAttributes(context, part, element, options)
  const color = createColorExpression(context, part, element, category)
  // A visible element needs no variant here. For a hidden one the category picks the alpha of the
  // fill or of the stroke; without an expression on that colour the result is undefined and
  // nothing is prepended.
  const ambientAlpha = element.visible ? undefined : getAlphaExpression(context, element, category)
  if (ambientAlpha) {
    prepend(part, createAmbientVariant('alpha', ambientAlpha))
  }
  // appendChild returns the child it added, so the paint ends up inside the shape rather than
  // beside it.
  part.appendChild(createDrawElement(element)).appendChild(createPaint(element, { ...paint, color }))
  return part
}

/** A fill or stroke. Solid colours and gradients both have a colour, whose opacity fades the gradient. */
export function createPaint(
  element: Element,
  { tag, color, gradient, attributes }: Paint & { color: RgbaColor },
): XmlElement {
  const paint = createElement(tag, { color: argbToHex(color), ...attributes })
  if (gradient) {
    paint.appendChild(createGradientElement(gradient, element))
  }
  return paint
}

/**
 * An element without a dimension category or a cap gets BUTT; a stored 'round' becomes ROUND.
 */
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
  if (drawType === 'Arc') {
    const isClockwise = getArcDirection(element) === 'CW'
    // The same isClockwise determines the end angle and the written direction. If the two
    // disagreed, the arc would cover the wrong part of the ellipse.
    setAttributes(shape, getArcAttributes(element, getDimensionThickness(element), isClockwise))
    setAttributes(shape, { direction: writeDirection(isClockwise) })
    return shape
  }
  // The part already has the element's place, so the shape starts at 0, 0 within it and takes over
  // just the size.
  const { width, height } = getPlacement(element)
  setRectAttributesWithValue(shape, 0, 0, width, height)
  if (drawType === 'RoundRect') {
    const { x, y } = getRadiusProperty(element).value
    setAttributes(shape, { cornerRadiusX: x.toFixed(1), cornerRadiusY: y.toFixed(1) })
  }
  return shape
}

/** The line of an arc lies within its ellipse. */
export function getArcAttributes(arc: Element, thickness = 0, isClockwise = true): Attributes {
  // With a width of 200 and a thickness of 20 the ellipse becomes 180 wide. The line is centred on
  // it and reaches 10 to each side, so its outer edge is back at 200.
  const startAngle = getArcStartAngle(arc)
  return {
    centerX: toFixedNumber(getArcCenterX(arc)),
    centerY: toFixedNumber(getArcCenterY(arc)),
    width: toFixedNumber(getArcWidth(arc) - thickness),
    height: toFixedNumber(getArcHeight(arc) - thickness),
    startAngle: toFixedNumber(startAngle),
    endAngle: toFixedNumber(getEndAngle(startAngle, getArcSweepAngle(arc), isClockwise)),
  }
}

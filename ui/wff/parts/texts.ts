/*
 * Writes the PartText of texts, dates, colons and clock digits. convertText sends curved texts
 * straight to createCurvedText, while others go through convertStyledElement, which calls
 * createPlainText for each look it needs. Both makers set the part's attributes, localize it, bind
 * its colour and then let fillText add the content.
 */
import type { Element } from '../../../share/types/element'
import { getEndAngle } from '../../../share/util/angles'
import { getFontHeight, getTextEllipsis } from '../../model/elements/derivedAccessors'
import {
  getColorValue,
  getCurvedTextCenterX,
  getCurvedTextCenterY,
  getCurvedTextDirection,
  getCurvedTextHeight,
  getCurvedTextStartAngle,
  getCurvedTextSweepAngle,
  getCurvedTextWidth,
  getTextAlign,
  getTextFont,
  getTextValue,
} from '../../model/elements/elementAccessors'
import { isElementColon } from '../../model/elements/elementTypes'
import { hasColorExpression, isActiveExpression } from '../../model/elements/expressions'
import { isCurvedText } from '../../model/geometry/rings'
import type { ConversionContext, Converter } from '../context'
import { createTextExpression } from '../expressions/textTemplate'
import { createColorExpression, createExpression } from '../expressions/transforms'
import { createElement, prepend, setAttributes, type XmlElement } from '../xml'
import { createStyledContent, type TextLook } from './fonts'
import { LOOK_OPTIONS, setPartAttributes, writeDirection } from './partAttributes'
import { convertStyledElement, type PartMaker } from './styledElements'
import { createAmbientVariant } from './visibility'
import { createWorldClock } from './worldClock'

/** A text, a date, a colon, or the digits of a clock. */
export const convertText: Converter = (context, element, { isClipper }) =>
  isCurvedText(element)
    ? createCurvedText(context, element)
    : convertStyledElement(context, element, isClipper, createPlainText)

/**
 * A logical part sits in a group that already has the placement, so it takes LOOK_OPTIONS instead
 * of binding expressions again.
 */
const createPlainText: PartMaker = (context, element, { resource }, isLogical) => {
  const part = createElement('PartText')
  setPartAttributes(context, part, element, isLogical ? LOOK_OPTIONS : { expression: true })
  localize(part, element)
  const look = { font: resource, color: createColorExpression(context, part, element) }
  fillText(context, part.appendChild(createElement('Text')), element, look)
  // A blinking colon's transform would also act in the always-on mode. Its text is opaque where the alpha is bound.
  if (isElementColon(element) && element.visibleOnAOD) {
    // With an expression on the colour, an alpha of 128 is written as "128"; without one the value
    // is 255.
    const alpha = hasColorExpression(element) ? Math.round(getColorValue(element).a) : 255
    prepend(part, createAmbientVariant('alpha', String(alpha)))
  }
  return part
}

/** The text's box is that of its curve, so only its place follows expressions. */
function createCurvedText(context: ConversionContext, element: Element): XmlElement {
  // Attributes are set without options here, so x, y and angle are bound one by one. The font
  // comes from the element itself, not from a look.
  const part = createElement('PartText')
  setPartAttributes(context, part, element)
  createExpression(context, part, element, 'x', 'placement', 'position', 'x')
  createExpression(context, part, element, 'y', 'placement', 'position', 'y')
  createExpression(context, part, element, 'angle', 'rotate', 'rotation')
  localize(part, element)

  const text = part.appendChild(createElement('TextCircular'))
  const look = { font: getTextFont(element).value, color: createColorExpression(context, part, element) }
  fillText(context, text, element, look)
  const isClockwise = getCurvedTextDirection(element).type === 'CW'
  const startAngle = getCurvedTextStartAngle(element)
  // Half the font height comes off each side, which puts the curve at the middle of the letters: a
  // width of 200 with a height of 30 gives 170.
  const fontHeight = getFontHeight(element)
  setAttributes(text, {
    width: getCurvedTextWidth(element) - fontHeight,
    height: getCurvedTextHeight(element) - fontHeight,
    startAngle,
    endAngle: getEndAngle(startAngle, getCurvedTextSweepAngle(element), isClockwise),
    centerX: Math.round(getCurvedTextCenterX(element)),
    centerY: Math.round(getCurvedTextCenterY(element)),
    direction: writeDirection(isClockwise),
  })
  return part
}

/** Gives the time and date of the place, calendar and languages that the designer chose. */
function localize(part: XmlElement, { categories }: Element): void {
  // The date's settings win over those of a clock. An element with neither passes on three
  // undefined values.
  const { timezone, localCalendar, language } = (categories.date ?? categories.digitalClockType)?.properties ?? {}
  createWorldClock(part, {
    timezone: timezone?.value,
    calendar: localCalendar?.value,
    language: language?.value,
  })
}

/**
 * Callers may pass runs of their own; otherwise the element's text expression is used. Without an
 * active expression the stored text is written.
 */
export function fillText(
  context: ConversionContext,
  text: XmlElement,
  element: Element,
  look: TextLook,
  runs = element.categories.text?.properties.text.expression,
): void {
  const content = runs && isActiveExpression(runs) ? createTextExpression(context, runs) : getTextValue(element)
  alignText(text, element)
  text.appendChild(createStyledContent(context, element, look, content))
}

/**
 * The format wants words in capitals, so 'center' becomes CENTER and the ellipsis flag is written
 * as TRUE or FALSE.
 */
export function alignText(text: XmlElement, element: Element): void {
  setAttributes(text, {
    align: getTextAlign(element).toUpperCase(),
    ellipsis: getTextEllipsis(element) ? 'TRUE' : 'FALSE',
  })
}

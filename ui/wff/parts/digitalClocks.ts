import type { RgbaColor } from '../../../share/types/color'
import type { Element, TimeFormat } from '../../../share/types/element'
import type { ExpressionSegment } from '../../../share/types/expression'
import { isBlinkEffectOn } from '../../model/elements/derivedAccessors'
import { getColorValue, getTextAlign, getTextStyle } from '../../model/elements/elementAccessors'
import { isElementDigitalClockStandardSet } from '../../model/elements/elementTypes'
import { getDigitalClockTextExpression } from '../../model/elements/expressions'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { splitAtColons } from '../../model/texts/textBoxStyle'
import type { ConversionContext, Converter } from '../context'
import { createTextExpression } from '../expressions/textTemplate'
import { createTransformDigitalClock } from '../expressions/transforms'
import { createElement, prepend, setAttributes, type XmlElement } from '../xml'
import { createFont, createStyledContent } from './fonts'
import { LOOK_OPTIONS, setPartAttributes, setRectAttributesWithValue } from './partAttributes'
import { convertStyledElement, type PartMaker } from './styledElements'
import { alignText, convertText, fillText } from './texts'
import { createAmbientVariant } from './visibility'
import { createWorldClock } from './worldClock'

/**
 * Hours, minutes and seconds in the format's own clock, which knows neither lines nor blinking. A clock with those is
 * made of texts, and one of single digits or with a text of its own is a text.
 */
export const convertDigitalClock: Converter = (context, element, options) => {
  const makePart = isElementDigitalClockStandardSet(element) ? choosePart(element) : undefined
  return makePart
    ? convertStyledElement(context, element, options.isClipper, makePart)
    : convertText(context, element, options)
}

function choosePart(element: Element): PartMaker | undefined {
  const { underline, strikeThrough } = getTextStyle(element)
  const isBlinking = !!isBlinkEffectOn(element)
  if (!underline && !strikeThrough && !isBlinking) {
    return createDigitalClock
  }
  if (element.timeFormat === 'hms') {
    return createTwoClockTexts
  }
  return isBlinking ? createBlinkingClockText : undefined
}

const createDigitalClock: PartMaker = (context, element, { resource }, isLogical) => {
  const clock = createElement('DigitalClock')
  setPartAttributes(context, clock, element, { ...(isLogical && LOOK_OPTIONS), name: false })
  setTimeZone(clock, element)
  const { width, height } = getPlacement(element)
  const { hourFormat, leadingZero } = element.categories.digitalClockType?.properties ?? {}
  const formats = getTimeFormats(element.timeFormat, !!leadingZero?.value)
  for (const [index, format] of formats.entries()) {
    const text = clock.appendChild(createElement('TimeText'))
    setRectAttributesWithValue(text, 0, 0, width, height)
    const isHidden = index === 1
    const align = getTextAlign(element).toUpperCase()
    setAttributes(text, { format, hourFormat: hourFormat?.value, align, alpha: isHidden ? 0 : 255 })
    if (formats.length > 1) {
      text.appendChild(createAmbientVariant('alpha', isHidden ? '255' : '0'))
    }
    text.appendChild(createFont(context, element, { font: resource, color: getColorValue(element) }))
  }
  return clock
}

/** A clock with seconds has a second text for the always-on mode, which redraws once a minute. */
function getTimeFormats(format: TimeFormat | undefined, leadingZero: boolean): string[] {
  const hour = leadingZero ? 'hh' : 'h'
  switch (format) {
    case 'hms':
      return [`${hour}:mm:ss`, `${hour}:mm`]
    case 'hm':
      return [`${hour}:mm`]
    case 'h':
      return [hour]
    case 'm':
      return [leadingZero ? 'mm' : 'm']
    default:
      return [leadingZero ? 'ss' : 's']
  }
}

/** One text with seconds, and one without for the always-on mode. */
const createTwoClockTexts: PartMaker = (context, element, { resource }, isLogical) => {
  const group = createClockGroup(context, element, isLogical)
  for (const forAlwaysOn of [false, true]) {
    const part = group.appendChild(createClockPart(element, forAlwaysOn))
    const runs = getDigitalClockTextExpression(element, forAlwaysOn)
    const look = { font: resource, color: getColorValue(element) }
    fillText(context, part.appendChild(createElement('Text')), element, look, runs)
  }
  return group
}

const CLEAR: RgbaColor = { r: 0, g: 0, b: 0, a: 0 }

/** Two texts that take turns each half second. The first has colons, and stays in the always-on mode. */
const createBlinkingClockText: PartMaker = (context, element, { resource }, isLogical) => {
  const group = createClockGroup(context, element, isLogical)
  const color = getColorValue(element)
  const opaque = { font: resource, color: { ...color, a: 255 } }
  for (const hasColons of [true, false]) {
    const part = group.appendChild(createClockPart(element, hasColons, color.a))
    createTransformDigitalClock(context, part, hasColons ? '[MSEC]<500?0:-100' : '[MSEC]>=500?0:-100', color)
    const text = part.appendChild(createElement('Text'))
    alignText(text, element)
    for (const piece of splitRuns(getDigitalClockTextExpression(element, false))) {
      const look = piece === ':' && !hasColons ? { ...opaque, color: CLEAR } : opaque
      const content = piece === ':' ? piece : createTextExpression(context, piece)
      text.appendChild(createStyledContent(context, element, look, content))
    }
  }
  return group
}

type Piece = ':' | ExpressionSegment[]

/** Colons of the text become pieces of their own. Colons within expressions stay there. */
function splitRuns(runs: readonly ExpressionSegment[] = []): Piece[] {
  const pieces: Piece[] = []
  const add = (run: ExpressionSegment) => {
    const last = pieces.at(-1)
    if (last && last !== ':') {
      last.push(run)
    } else {
      pieces.push([run])
    }
  }
  for (const run of runs) {
    if (run.format !== 'string') {
      add(run)
      continue
    }
    for (const value of splitAtColons(run.value)) {
      if (value === ':') {
        pieces.push(value)
      } else {
        add({ format: 'string', value })
      }
    }
  }
  return pieces
}

function createClockGroup(context: ConversionContext, element: Element, isLogical: boolean): XmlElement {
  const group = createElement('Group')
  setPartAttributes(context, group, element, isLogical ? LOOK_OPTIONS : {})
  return group
}

/** A text that only one of the two modes shows. */
function createClockPart(element: Element, forAlwaysOn: boolean, alpha = 255): XmlElement {
  const part = createElement('PartText')
  const { width, height } = getPlacement(element)
  setRectAttributesWithValue(part, 0, 0, width, height)
  setAttributes(part, { alpha: forAlwaysOn ? 0 : alpha })
  prepend(part, createAmbientVariant('alpha', String(forAlwaysOn ? alpha : 0)))
  setTimeZone(part, element)
  return part
}

function setTimeZone(part: XmlElement, { categories }: Element): void {
  createWorldClock(part, { timezone: categories.digitalClockType?.properties.timezone.value })
}

import type { Element, TimeFormat } from '../../../share/types/element'
import { ColorWhite } from '../../../share/util/colors'
import { getTextValue } from '../elements/elementAccessors'
import { updateTextExpression } from '../elements/expressions'
import { NAME_CONSTANT } from '../elements/timeFormats'
import { addChildElement } from '../scene/sceneTree'
import {
  DigitalClockElementHourTensDigit,
  DigitalClockElementHourUnitDigit,
  DigitalClockElementMinTensDigit,
  DigitalClockElementMinUnitDigit,
  DigitalClockElementSecTensDigit,
  DigitalClockElementSecUnitDigit,
  DigitalClockElementTime,
  DigitalClockElementWithFormatH,
  DigitalClockElementWithFormatHM,
  DigitalClockElementWithFormatHMS,
  DigitalClockElementWithFormatM,
  DigitalClockElementWithFormatS,
} from '../templates/digitalClockTemplates'
import { DigitalClockGroupElementVariable } from '../templates/elementTemplates'
import { createNewElement, getNextElementIndex } from '../templates/newElement'
import { type DefaultFonts, setDefaultFont } from './defaultFonts'

export const DigitalClockElements: Readonly<Record<TimeFormat, Element>> = {
  hms: DigitalClockElementWithFormatHMS,
  hm: DigitalClockElementWithFormatHM,
  h: DigitalClockElementWithFormatH,
  m: DigitalClockElementWithFormatM,
  s: DigitalClockElementWithFormatS,
  custom: DigitalClockElementTime,
  hh_1: DigitalClockElementHourUnitDigit,
  hh_10: DigitalClockElementHourTensDigit,
  mm_1: DigitalClockElementMinUnitDigit,
  mm_10: DigitalClockElementMinTensDigit,
  ss_1: DigitalClockElementSecUnitDigit,
  ss_10: DigitalClockElementSecTensDigit,
}

/** Makes a text, a colon or a date. */
export function createNewTextElement(
  template: Element,
  fonts: DefaultFonts,
  hidden?: boolean,
  suffix?: number | string,
): Element {
  const element = createNewElement(template, hidden, suffix)
  updateTextExpression(element, getTextValue(element) ?? 'text')
  setDefaultFont(element, fonts)
  if (element.categories.color) {
    element.categories.color.properties.color.value = { ...ColorWhite }
  }
  return element
}

/** Makes one clock, or a group with one clock for each format. */
export function createNewDigitalClockElement(
  formats: readonly TimeFormat[],
  fonts: DefaultFonts,
  hidden?: boolean,
): Element {
  const clocks = formats.map(format =>
    createNewTextElement(
      DigitalClockElements[format],
      fonts,
      hidden,
      format === 'custom' ? getNextElementIndex('digitalClock') : undefined,
    ),
  )
  const [first] = clocks
  if (first && clocks.length === 1) {
    return first
  }
  const group = createNewElement(DigitalClockGroupElementVariable, hidden)
  for (const clock of clocks) {
    // The group carries the settings and the visibility for all its digits.
    if (clock.categories.digitalClockType) {
      clock.categories.digitalClockType.visibility = false
    }
    clock.visible = true
    addChildElement(group, clock)
  }
  group.name += (formats[0] && NAME_CONSTANT[formats[0]]) ?? ''
  return group
}

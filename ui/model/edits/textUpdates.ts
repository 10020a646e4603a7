import type { Element } from '../../../share/types/element'
import type { PropertyPlace, PropertyUpdateInfo } from '../../../share/types/propertyChange'
import type { TimeSource } from '../../../share/types/propertyValues'
import { icuTextFunction } from '../../data/expression/icuText'
import { getTimeExpression } from '../../data/expression/timeExpressions'
import { getDigitalClockHourFormatValue, getDigitalClockLeadingZeroValue } from '../elements/elementAccessors'
import { isElementDigitalClock, isElementIcuDate } from '../elements/elementTypes'
import { updateTextExpression } from '../elements/expressions'
import { TimeSourceProperty } from '../templates/properties'
import { getElement } from '../tree/sceneLookup'
import { updatePropertyInfo } from './propertyUpdates'

/** Sets a text together with its expression. The texts of complications have none. */
export function updateTextPropertyInfo(root: Element, info: PropertyUpdateInfo<'text'>): void {
  updatePropertyInfo(root, info)
  const element = getElement(root, info.id)
  if (!element.complicationField) {
    updateTextExpression(element, info.propValue)
  }
}

/** Sets a property of a clock and writes the text that follows from its format. */
export function updateDigitalClockPropertyInfo(
  root: Element,
  clock: Element,
  info: PropertyUpdateInfo<'digitalClockType'>,
): void {
  updatePropertyInfo(root, info)
  if (isElementDigitalClock(clock) && clock.timeFormat !== 'custom') {
    const texts = getTimeExpression(getDigitalClockHourFormatValue(clock), getDigitalClockLeadingZeroValue(clock))
    setText(root, clock.id, texts[clock.timeFormat])
  }
}

/** Sets the pattern of a date and writes the text that follows from it. */
export function updateIcuFormatPropertyInfo(
  root: Element,
  date: Element,
  info: PropertyUpdateInfo<'date', 'icuFormat'>,
): void {
  updatePropertyInfo(root, info)
  if (isElementIcuDate(date)) {
    const timeSource = date.categories.date.properties.timeSource?.value
    setText(root, date.id, icuTextFunction(info.propValue, timeSource))
  }
}

export type TimeSourceChange = PropertyPlace<TimeSource> & { propValue: Partial<TimeSource> }

/** Changes some fields of the moment that a date shows. Only dates with a pattern have one. */
export function updateTimeSourcePropertyInfo(
  root: Element,
  date: Element,
  info: { id: string } & TimeSourceChange,
): void {
  const properties = date.categories.date?.properties
  if (!properties?.icuFormat) {
    return
  }
  const timeSource = { ...TimeSourceProperty.value, ...properties.timeSource?.value, ...info.propValue }
  updatePropertyInfo(root, { ...info, propValue: timeSource })
  setText(root, date.id, icuTextFunction(properties.icuFormat.value, timeSource))
}

function setText(root: Element, id: string, text: string | undefined): void {
  if (text !== undefined) {
    updateTextPropertyInfo(root, { id, category: 'text', propName: 'text', propValue: text })
  }
}

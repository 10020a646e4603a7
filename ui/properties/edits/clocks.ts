/*
 * Pairs selectors with actions for the settings of dates, digital clocks and blinking colons.
 * Every change here gives a list with one action. Time zone, calendar and language of a date use
 * the general property action, while the date format, the time source, the clocks and the blinking
 * have actions of their own. The kind of time source and its offsets share one property, so their
 * three edits meet in setTimeSource.
 */
import type { PropertyChange, PropertyName, PropertyValue } from '../../../share/types/propertyChange'
import type { TimeSource } from '../../../share/types/propertyValues'
import * as values from '../../store/select/behaviorValues'
import {
  setCurrentElementsBlinkEffectProperty,
  setCurrentElementsDigitalClockProperty,
  setCurrentElementsIcuFormatProperty,
  setCurrentElementsTimeSourceProperty,
} from '../../store/watchface/clocks'
import { type Edit, editProperty } from './edit'

export const icuFormatEdit: Edit<string> = {
  getValues: values.getIcuDateFormatValues,
  change: propValue => [setCurrentElementsIcuFormatProperty({ category: 'date', propName: 'icuFormat', propValue })],
}
export const dateTimeZoneEdit = editProperty('date', 'timezone', values.getDateTimeZoneValues)
export const dateCalendarEdit = editProperty('date', 'localCalendar', values.getDateLocaleCalendarValues)
export const dateLanguageEdit = editProperty('date', 'language', values.getDateLanguageValues)

/** Sets the kind of source. The offsets of the other kinds stay. */
const setTimeSource = (type: TimeSource['type'], offset?: Partial<TimeSource>) => {
  // Only 'weatherLastUpdated' gets its own base; 'hours', 'days' and any other kind get 'UTC_TS'.
  const basedTimeDataSource = type === 'weatherLastUpdated' ? 'WTHR_LAST_UPDATED' : 'UTC_TS'
  // Holds just the fields to change: 5 hours give { type: 'hours', basedTimeDataSource: 'UTC_TS',
  // hoursOffset: 5 }. The action has to merge this into the stored source, or the other offsets
  // would be lost.
  const propValue = { type, basedTimeDataSource, ...offset }
  return [setCurrentElementsTimeSourceProperty({ category: 'date', propName: 'timeSource', propValue })]
}
export const timeSourceEdit: Edit<TimeSource['type']> = {
  getValues: values.getDateTimeSourceTypeValues,
  change: type => setTimeSource(type),
}
/**
 * Setting a number of hours also makes 'hours' the kind of source, whatever it was before.
 */
export const hoursEdit: Edit<number> = {
  getValues: values.getDateTimeSourceHoursValues,
  change: hoursOffset => setTimeSource('hours', { hoursOffset }),
}
export const daysEdit: Edit<number> = {
  getValues: values.getDateTimeSourceDaysValues,
  change: daysOffset => setTimeSource('days', { daysOffset }),
}

/** The texts of the clocks follow. */
const editClock = <Name extends PropertyName<'digitalClockType'>>(
  propName: Name,
  getValues: Edit<PropertyValue<'digitalClockType', Name>>['getValues'],
): Edit<PropertyValue<'digitalClockType', Name>> => ({
  getValues,
  // TypeScript can't match a generic name with its value in the union, hence the cast; the
  // signature of editClock already ties the two together.
  change: propValue => [
    setCurrentElementsDigitalClockProperty({
      category: 'digitalClockType',
      propName,
      propValue,
    } as PropertyChange<'digitalClockType'>),
  ],
})
export const clockTimeZoneEdit = editClock('timezone', values.getDigitalClockTypeTimeZoneValues)
export const clockCalendarEdit = editClock('localCalendar', values.getDigitalClockTypeLocalCalendarValues)
export const clockLanguageEdit = editClock('language', values.getDigitalClockTypeLanguageValues)
export const hourFormatEdit = editClock('hourFormat', values.getDigitalClockTypeHourFormatValues)
export const leadingZeroEdit = editClock('leadingZero', values.getDigitalClockTypeLeadingZeroValues)

/**
 * Both edits read through the same selector and differ only in the category that the action names.
 */
const editBlinking = (category: 'digitalClockType' | 'colon'): Edit<boolean> => ({
  getValues: values.getDigitalClockColonBlinkEffectValues,
  change: propValue => [setCurrentElementsBlinkEffectProperty({ category, propName: 'blinkEffect', propValue })],
})
/** The blinking of colons in a clock, and of colons that stand alone. */
export const blinkingEdits = { digitalClockType: editBlinking('digitalClockType'), colon: editBlinking('colon') }

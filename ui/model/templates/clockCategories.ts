/*
 * Supplies the clock and date categories that the element templates are assembled from. The
 * constants go through makeCategory and are frozen at once, while the functions return a new outer
 * object for each call, which is frozen only with the template that takes it in. A time format or
 * a kind of date selects its text through a lookup table built at load.
 */
import type { DateCategory as DateSettings, TextCategory as Text } from '../../../share/types/category'
import type { TimeFormat } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { icuTextFunction } from '../../data/expression/icuText'
import { getTimeExpression } from '../../data/expression/timeExpressions'
import { makeCategory } from './categoryRecord'
import {
  BooleanFalseProperty,
  BooleanTrueProperty,
  HourFormatProperty,
  IcuFormatProperty,
  LanguageProperty,
  TimeSourceProperty,
} from './properties'
import { TextCategoryWithValue } from './textCategories'

/** A date written from an ICU pattern or from tags. */
type DateKind = 'icuDate' | 'date'

const zone = { timezone: { value: 'device' }, localCalendar: { value: 'GREGORIAN' }, language: LanguageProperty }

export const DigitalClockTypeCategory = makeCategory('digitalClockType', [true, true, true], {
  ...zone,
  hourFormat: HourFormatProperty,
  leadingZero: BooleanTrueProperty,
})
export const DigitalClockTypeCategoryWithBlinkEffect = makeCategory('digitalClockType', [true, true, true], {
  ...DigitalClockTypeCategory.properties,
  blinkEffect: BooleanFalseProperty,
})
export const ColonCategory = makeCategory('colon', [true, true, true], { blinkEffect: BooleanFalseProperty })

export function DateCategory(kind: DateKind): DateSettings {
  // Only the ICU kind carries icuFormat and timeSource; for 'date' the spread of an empty object
  // adds no keys.
  const pattern = kind === 'icuDate' ? { icuFormat: IcuFormatProperty, timeSource: TimeSourceProperty } : {}
  // The clone below keeps callers from getting the shared, frozen property records themselves.
  return {
    type: 'date',
    isExpanded: true,
    enabled: true,
    visibility: true,
    properties: deepClone({ ...pattern, ...zone }),
  }
}

/**
 * The custom entry stands after the spread, so it wins over an entry of the same name.
 */
const timeTexts = { ...getTimeExpression('SYNC_TO_DEVICE', true), custom: '[HOUR_1_12_Z]:[MIN_Z]:[SEC_Z]' }

export function DigitalClockTextCategory(format: TimeFormat, shown: boolean): Text {
  return { ...TextCategoryWithValue(timeTexts[format]), visibility: shown }
}

const dateTexts = { icuDate: icuTextFunction(), date: '[DAY_WEEK_S], [MON_S] [DAY_1_31_Z]' }

export function DateTextCategory(kind: DateKind, shown: boolean): Text {
  return { ...TextCategoryWithValue(dateTexts[kind]), visibility: shown }
}

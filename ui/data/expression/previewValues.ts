import type { DataSources, TimeOption } from '../../../share/types/dataSources'
import type { ExpressionSegment } from '../../../share/types/expression'
import { clamp, toFixedNumber } from '../../../share/util/math'
import { memoize } from '../../../share/util/memoize'
import { convertValidCalendar, convertValidLocale } from '../time/calendars'
import { getNumberLocale } from '../time/dateFormat'
import { convertValidTimeZone } from '../time/timeZones'
import { getTotalTimeInfo } from '../time/totalTimeInfo'
import { calculateExpression, type ExpressionValue } from './evaluate'
import { convertInfinityCharacter, createTagGetter, NUMBER_STYLE } from './segments'

// The value of a property at a moment of the watch: its stored value, the result of its expression, the tilt of the
// wrist, and the stretch of a container whose size follows an expression.

/** A part of an element's answer to the tilt. */
export type GyroValue = {
  type: 'rotation' | 'displacementX' | 'displacementY' | 'dimensionWidth' | 'dimensionHeight' | 'opacity'
  value: number
}
type NumberProperty = {
  value: number
  expression?: string
  /** The stretch of a container whose size follows an expression. */
  delta?: number
}

export function convertNumber({ value, expression, delta = 1 }: NumberProperty, moment: DataSources): number {
  return (value + (getNumber(evaluate(expression, moment)) ?? 0)) * delta
}

export function convertGyro(property: NumberProperty & { gyro?: GyroValue }, moment: DataSources): number {
  const { value, expression, gyro, delta = 1 } = property
  return getConvertedValue(gyro, value, getNumber(evaluate(expression, moment))) * delta
}

/** The number of a result, undefined where it is none. */
const getNumber = (result?: ExpressionValue): number | undefined =>
  typeof result?.value === 'number' && !Number.isNaN(result.value) ? result.value : undefined

export function getConvertedValue(gyro: GyroValue | undefined, value: number, result = 0): number {
  if (!gyro) {
    return value
  }
  switch (gyro.type) {
    case 'dimensionWidth':
    case 'dimensionHeight':
      return (result || value) * gyro.value
    case 'opacity':
      return toFixedNumber((value + result) * gyro.value)
    default:
      return value + result + gyro.value
  }
}

const evaluate = (expression: string | undefined, moment: DataSources): ExpressionValue | undefined =>
  expression ? calculateExpression(expression, createTagGetter(moment)) : undefined

/** The number above a number field: the value plus the result of its expression, within the field's bounds. */
export function convertFieldNumber(
  { value, expression }: NumberProperty,
  moment: DataSources,
  { min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY }: { min?: number; max?: number } = {},
): number | undefined {
  const result = getNumber(evaluate(expression, moment))
  return result === undefined ? undefined : clamp(value + result, min, max)
}

/** The text at the moment, for which its expressions are evaluated anew. Stored results do not count. */
export function getExpressionResultList(
  segments: readonly ExpressionSegment[] | undefined,
  moment: DataSources,
  timeOption?: TimeOption,
): string | undefined {
  const getTagValue = createTagGetter(moment)
  return segments
    ?.map(segment => {
      if (segment.format === 'string') {
        return segment.value
      }
      const { value = '' } = calculateExpression(segment.value, getTagValue, timeOption)
      return typeof value === 'number' ? formatNumber(value, moment.LANG_LOC) : value
    })
    .join('')
}

const formatNumber = (value: number, language: string): string =>
  convertInfinityCharacter(value) ?? getNumberFormat(convertValidLocale(language)).format(value)
const getNumberFormat = memoize((locale?: string) => new Intl.NumberFormat(getNumberLocale(locale), NUMBER_STYLE))

/** The option for stored values, the same record for equal ones; nothing where all of them mean the watch's own. */
export const getTimeOption = memoize((zone?: string, calendar?: string, language?: string): TimeOption | undefined => {
  const option = {
    locale: convertValidLocale(language),
    timeZone: convertValidTimeZone(zone),
    calendar: convertValidCalendar(calendar),
  }
  return Object.values(option).some(Boolean) ? option : undefined
})

const readings = new WeakMap<DataSources, Map<string, DataSources>>()

/**
 * The moment as another place or language reads it. Each way of reading is worked out once for a moment, however many
 * elements ask.
 */
export function getDataSource(moment: DataSources, { locale, timeZone, calendar }: TimeOption = {}): DataSources {
  const known = readings.get(moment) ?? new Map<string, DataSources>()
  readings.set(moment, known)
  const option = { locale: locale ?? convertValidLocale(moment.LANG_LOC), timeZone, calendar }
  const key = Object.values(option).join('\n')
  const reading = known.get(key) ?? { ...moment, ...getTotalTimeInfo(new Date(moment.UTC_TS), option) }
  known.set(key, reading)
  return reading
}

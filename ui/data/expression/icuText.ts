import type { TimeOption } from '../../../share/types/dataSources'
import type { TimeSource } from '../../../share/types/propertyValues'
import { memoize } from '../../../share/util/memoize'
import { createDateFormat } from '../time/dateFormat'

export const ICU_TEXT = 'icuText'
const MILLISECOND_PER_HOUR = 3_600_000
const MILLISECOND_IN_DAY = 24 * MILLISECOND_PER_HOUR

type Fields = Intl.DateTimeFormatOptions

// A formatter costs far more than its work, and a preview formats the same few dates 30 times a second.
const MAX_FORMATTERS = 200
const getFormatter = memoize(
  (skeleton: string, locale?: string, timeZone?: string, calendar?: string) =>
    createDateFormat(locale, { timeZone, calendar, ...getFields(skeleton) }),
  MAX_FORMATTERS,
)

/**
 * Writes an instant with the fields that a skeleton such as "EEEMMMd" asks for. Their order and the
 * signs between them are the locale's. Throws on a letter that stands for no field.
 */
export function icuText(skeleton: string, instant: number, { locale, timeZone, calendar }: TimeOption): string {
  return getFormatter(skeleton, locale, timeZone, calendar).format(instant)
}

/** The expression text of a date element. */
export function icuTextFunction(skeleton = 'MMMd', timeSource?: Partial<TimeSource>): string {
  return `(${ICU_TEXT}("${skeleton}"${getInstantArgument(timeSource)}))`
}

function getInstantArgument(timeSource?: Partial<TimeSource>): string {
  switch (timeSource?.type) {
    case 'weatherLastUpdated':
      return ', [WTHR_LAST_UPDATED]'
    case 'hours':
      return `, [UTC_TS]+${timeSource.hoursOffset}*${MILLISECOND_PER_HOUR}`
    case 'days':
      return `, [UTC_TS]+${timeSource.daysOffset}*${MILLISECOND_IN_DAY}`
    default:
      return ''
  }
}

function getFields(skeleton: string): Fields {
  const runs = skeleton.match(/(.)\1*/gs) ?? []
  return Object.assign({}, ...runs.map(run => getField(run.charAt(0), run.length)))
}

function getField(letter: string, width: number): Fields {
  const digits = width === 2 ? '2-digit' : 'numeric'
  switch (letter) {
    case 'y':
      return { year: digits }
    case 'M':
      return { month: ([undefined, 'numeric', '2-digit', 'short', 'long', 'narrow'] as const)[width] ?? 'numeric' }
    case 'd':
      return { day: digits }
    case 'E':
      return { weekday: width === 4 ? 'long' : width === 5 || width === 6 ? 'narrow' : 'short' }
    case 'H':
      return { hour: digits, hourCycle: 'h23' }
    case 'h':
      return { hour: digits, hourCycle: width <= 2 ? 'h12' : 'h23' }
    case 'm':
      return { minute: width <= 2 ? digits : undefined }
    default:
      throw new Error(`unknown letter in a date pattern: ${letter}`)
  }
}

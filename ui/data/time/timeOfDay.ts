import { clamp } from '../../../share/util/math'
import { toWesternDigits } from '../../../share/util/text'

/** The seconds of one day, the length of a time bar. */
export const TOTAL_SECONDS = 86_400
/** The last second, which the time bar labels "24". */
export const SECONDS_END_OF_DAY = TOTAL_SECONDS - 1
/** Seconds by which a trigger on the hour or the minute may be late. */
export const ON_TIME_TOLERANCE = 2

const TIME_OF_DAY = /^\s*([01]?\d|2[0-3])(:[0-5]?\d){1,2}\s*$/
/** Whether the text is a time of day: hours and minutes, also with seconds, with leading zeros or without. */
export const isTimeOfDay = (text: string): boolean => TIME_OF_DAY.test(toWesternDigits(text))

/** The second of the day: 36512 for "10:08:32". A piece that is missing or no number counts as 0. */
export function convertFormatTimeToSecondInDay(text: string): number {
  const [hours = 0, minutes = 0, seconds = 0] = toWesternDigits(text)
    .split(':')
    .map(piece => Number(piece) || 0)
  return hours * 3600 + minutes * 60 + seconds
}

export function convertSecondInDayToTimeInfo(seconds: number): [hours: number, minutes: number, seconds: number] {
  return [Math.trunc(seconds / 3600), Math.trunc((seconds % 3600) / 60), (seconds % 3600) % 60]
}

/** The next whole minute in seconds, which may be the given one. After the last one it is the day's last second. */
export function getNextMinute(seconds: number): number {
  return clamp(Math.ceil(seconds / 60) * 60, 0, SECONDS_END_OF_DAY)
}

/** The whole minute nearest to a share of the day, in seconds. */
export const getMinuteAt = (percent: number): number => Math.round((percent / 100) * (TOTAL_SECONDS / 60)) * 60

export function setLeadingZero(value: number | string, width: number): string {
  return String(value).padStart(width, '0')
}

/** The pieces of a pattern: a quoted text, a field, any other letter (which is a mistake), or signs that stay. */
const PATTERN_PIECES = /'([^']*)'|HH|kk|mm|ss|[A-Za-z]|[^A-Za-z']+|'/g

/** The time of day, with "HH" for the hour 00 to 23, "kk" 01 to 24, "mm", "ss", and other letters in single quotes. */
export function getDateFormat(seconds: number, pattern = 'HH:mm:ss'): string {
  const inDay = ((Math.floor(seconds) % TOTAL_SECONDS) + TOTAL_SECONDS) % TOTAL_SECONDS
  const [hours, minutes, rest] = convertSecondInDayToTimeInfo(inDay)
  const fields: Record<string, number> = { HH: hours, kk: hours || 24, mm: minutes, ss: rest }
  try {
    if (Number.isNaN(inDay)) {
      throw new RangeError(`not a time of day: ${seconds}`)
    }
    return pattern.replace(PATTERN_PIECES, (piece, quoted?: string) => {
      if (quoted !== undefined) {
        return quoted
      }
      if (piece in fields) {
        return setLeadingZero(fields[piece] ?? 0, 2)
      }
      if (/[A-Za-z']/.test(piece)) {
        throw new RangeError(`unknown field in the time pattern "${pattern}": ${piece}`)
      }
      return piece
    })
  } catch (error) {
    console.error(error)
    return 'invalid format'
  }
}

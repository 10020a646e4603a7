import type { TimeOption, TotalTimeInfo } from '../../../share/types/dataSources'
import { toFixedNumber } from '../../../share/util/math'
import { getFirstDayOfWeek, getLanguageLocaleOfDataSource } from './calendars'
import { getDayPeriod, getFormattedParts } from './dateFormatters'
import { getMoonPhase } from './moonPhase'
import { isValidCalendar, isValidLocale, isValidTimeZone } from './platformFormats'
import { setLeadingZero } from './timeOfDay'
import { getTimeZoneId, getTimeZoneInfos, makeTimezoneOffsetString } from './timeZones'
import { getWallClock } from './zoneOffset'

const HOUR = 3_600_000
const DAY = 24 * HOUR
const SEVEN_DECIMALS = 10 ** 7

/**
 * All values that a watch derives from its clock at the moment. A preview asks up to 30 times a second, so the values
 * that hold for a whole hour are kept; they alone need a date formatter.
 */
export function getTotalTimeInfo(moment: Date, option: TimeOption = {}): TotalTimeInfo {
  const usable = getUsableOption(option)
  const { locale, timeZone } = usable
  const wallClock = getWallClock(moment, timeZone)
  const isDst = isDaylightSaving(moment)
  const zone = getTimeZoneInfos(timeZone, isDst)
  return {
    UTC_TS: moment.getTime(),
    ...getTimeInHour(wallClock),
    ...getHourInfo(moment, wallClock, usable),
    TMZN_ABB: zone.abbreviation,
    TMZN_OFS: makeTimezoneOffsetString(zone.offset),
    TMZN_OFS_WITH_DST: makeTimezoneOffsetString(zone.offsetDst),
    TMZN_ID: getTimeZoneId(locale, timeZone),
    IS_DST: isDst,
    ...getMoonPhase(moment.getTime()),
    LANG_LOC: getLanguageLocaleOfDataSource(locale),
    WTHR_LAST_UPDATED: moment.getTime(),
    FIRST_DAY_WEEK: getFirstDayOfWeek(locale),
  }
}

/** The option without values that the platform would reject. Its defaults take their place. */
function getUsableOption({ locale, timeZone, calendar }: TimeOption): TimeOption {
  return {
    locale: locale && isValidLocale(locale) ? locale : undefined,
    timeZone: timeZone && isValidTimeZone(timeZone) ? timeZone : undefined,
    calendar: calendar && isValidCalendar(calendar) ? calendar : undefined,
  }
}

function getTimeInHour(wallClock: Date) {
  const hours = wallClock.getUTCHours()
  const minutes = wallClock.getUTCMinutes()
  const seconds = wallClock.getUTCSeconds()
  const milliseconds = wallClock.getUTCMilliseconds()
  const partOfHour = toFixedNumber(minutes / 60, SEVEN_DECIMALS)
  return {
    MSEC: milliseconds,
    SEC: seconds,
    SEC_Z: setLeadingZero(seconds, 2),
    SEC_MSEC: toFixedNumber(seconds + milliseconds / 1000, SEVEN_DECIMALS),
    SEC_IN_DAY: hours * 3600 + minutes * 60 + seconds,
    MIN: minutes,
    MIN_Z: setLeadingZero(minutes, 2),
    MIN_SEC: minutes + toFixedNumber(seconds / 60, SEVEN_DECIMALS),
    HOUR_0_11_MIN: (hours % 12) + partOfHour,
    HOUR_1_12_MIN: (hours % 12 || 12) + partOfHour,
    HOUR_0_23_MIN: hours + partOfHour,
    HOUR_1_24_MIN: (hours || 24) + partOfHour,
  }
}

type HourInfo = ReturnType<typeof computeHourInfo>

const MAX_HOURS = 1000
const hourInfos = new Map<string, HourInfo>()

function getHourInfo(moment: Date, wallClock: Date, option: TimeOption): HourInfo {
  const hour = Math.floor(wallClock.getTime() / HOUR)
  const key = `${option.locale} ${option.timeZone} ${option.calendar} ${hour}`
  const known = hourInfos.get(key)
  if (known) {
    return known
  }
  const info = computeHourInfo(moment, wallClock, option)
  if (hourInfos.size >= MAX_HOURS) {
    hourInfos.clear()
  }
  hourInfos.set(key, info)
  return info
}

function computeHourInfo(moment: Date, wallClock: Date, option: TimeOption) {
  const hours = wallClock.getUTCHours()
  const written = getFormattedParts(moment, option)
  const day = readNumber(written.day, wallClock.getUTCDate())
  const month = readNumber(written.month, wallClock.getUTCMonth() + 1)
  const year = readNumber(written.year, wallClock.getUTCFullYear())
  const weekdayFromMonday = (wallClock.getUTCDay() + 6) % 7
  const daysInMonth = getDaysInMonth(wallClock)
  return {
    HOUR_0_11: hours % 12,
    HOUR_0_11_Z: setLeadingZero(hours % 12, 2),
    HOUR_1_12: hours % 12 || 12,
    HOUR_1_12_Z: setLeadingZero(hours % 12 || 12, 2),
    HOUR_0_23: hours,
    HOUR_0_23_Z: setLeadingZero(hours, 2),
    HOUR_1_24: hours || 24,
    HOUR_1_24_Z: setLeadingZero(hours || 24, 2),
    DAY_1_31: day,
    DAY_1_31_Z: setLeadingZero(day, 2),
    DAY_1_31_HOUR: day + toFixedNumber(hours / 24, SEVEN_DECIMALS),
    DAY_WEEK: wallClock.getUTCDay() + 1,
    DAY_WEEK_F: written.longWeek,
    DAY_WEEK_S: written.shortWeek,
    DAY_IN_YEAR: getDayInYear(wallClock),
    DAYS_IN_MON: daysInMonth,
    MON: month,
    MON_Z: setLeadingZero(month, 2),
    MON_F: written.longMonth,
    MON_S: written.shortMonth,
    MON_DAY: toFixedNumber(month + (day - 1) / daysInMonth, SEVEN_DECIMALS),
    YEAR: year,
    YEAR_S: written.shortYear,
    YEAR_MON: toFixedNumber(year + (month - 1) / 12, SEVEN_DECIMALS),
    WEEK_IN_YEAR: getIsoWeek(wallClock, weekdayFromMonday),
    WEEK_IN_MON: getWeekInMonth(day, weekdayFromMonday),
    IS_AFTNOON: hours >= 12,
    ...getDayPeriod(moment, option),
  }
}

/** Reads a number, or takes the Gregorian one where the calendar writes an era or a name. */
function readNumber(text: string, gregorian: number): number {
  const number = Number.parseInt(text, 10)
  return Number.isNaN(number) ? gregorian : number
}

function getDaysInMonth(date: Date): number {
  const lastDay = new Date(date)
  lastDay.setUTCMonth(date.getUTCMonth() + 1, 0)
  return lastDay.getUTCDate()
}

function getDayInYear(date: Date): number {
  const newYear = new Date(date)
  newYear.setUTCMonth(0, 1)
  return (date.getTime() - newYear.getTime()) / DAY + 1
}

/** The week of the year. Week 1 is the one that holds the year's first Thursday. */
function getIsoWeek(date: Date, weekdayFromMonday: number): number {
  const thursday = new Date(date.getTime() + (3 - weekdayFromMonday) * DAY)
  return Math.ceil(getDayInYear(thursday) / 7)
}

/** The week of the month, from Monday on. Days before the first week with four days in the month are in week 0. */
function getWeekInMonth(day: number, weekdayFromMonday: number): number {
  const firstWeekday = (((weekdayFromMonday - (day - 1)) % 7) + 7) % 7
  return Math.trunc((day + firstWeekday - 1) / 7) + (firstWeekday <= 3 ? 1 : 0)
}

/** Whether this machine's zone has summer time at the moment. */
function isDaylightSaving(moment: Date): boolean {
  const year = moment.getFullYear()
  // Minutes behind UTC, so the standard offset is the larger.
  const standard = Math.max(new Date(year, 0, 1).getTimezoneOffset(), new Date(year, 6, 1).getTimezoneOffset())
  return moment.getTimezoneOffset() < standard
}

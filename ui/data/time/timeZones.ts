import { memoize } from '../../../share/util/memoize'
import { pageLog } from '../pageLog'
import { getPlatformFormat, isValidTimeZone } from './platformFormats'
import { ABBREVIATIONS } from './timeZoneAbbreviations'
import { DST_TIMEZONE_ABBREVIATION_TABLE, STANDARD_TIMEZONE_ABBREVIATION_TABLE } from './timeZoneNames'
import { DEFAULT_TIMEZONE, TIMEZONE_DATA, type TimeZoneInfo } from './timeZoneTable'
import { getZoneName, getZoneOffset } from './zoneOffset'

const HOUR = 3_600_000

export const TimeZoneData: ReadonlyMap<string, TimeZoneInfo> = new Map(TIMEZONE_DATA.map(info => [info.value, info]))

/** The machine's zone, which is read once: a change while the application runs is not noticed. */
export const getDefaultTimezone = memoize((): string => {
  const zone = getPlatformFormat().timeZone
  pageLog.info(`currentTimezone: ${zone}`)
  if (isValidTimeZone(zone)) {
    return zone
  }
  console.error(`Change currentTimezone to Asia/Seoul from ${zone}`)
  return 'Asia/Seoul'
})

/** The zone of a time option for the value of a time-zone property; none for the machine's own. */
export const convertValidTimeZone = memoize((value?: string): string | undefined => {
  if (!value || value === DEFAULT_TIMEZONE || value === getDefaultTimezone()) {
    return undefined
  }
  return TimeZoneData.has(value) && isValidTimeZone(value) ? value : undefined
})

/** The names and offset of a zone. A listed one has the table's offsets, whatever the date. */
export const getTimeZoneInfos = memoize((zone: string | undefined, isDst: boolean): TimeZoneInfo => {
  const value = zone || getDefaultTimezone()
  return TimeZoneData.get(value) ?? describeUnlistedZone(value, isDst)
})

function describeUnlistedZone(value: string, isDst: boolean): TimeZoneInfo {
  const year = new Date().getFullYear()
  const [january = 0, july = 0] = [0, 6].map(month => getZoneOffset(value, Date.UTC(year, month)) / HOUR)
  const offset = Math.min(january, july)
  return {
    display: value,
    offset,
    offsetDst: january === july && isDst ? offset + 1 : Math.max(january, july),
    value,
    abbreviation: getTimeZoneAbbreviation(value) ?? getShortName(value),
  }
}

/** The short name of a zone without an offset: "GMT" of "GMT+5:30". */
function getShortName(zone: string): string {
  const name = getZoneName(new Intl.DateTimeFormat('en-US', { timeZone: zone, timeZoneName: 'short' }))
  return name?.split(/[+-]/)[0] ?? ''
}

export const getTimeZoneAbbreviation = memoize((zone: string, daylight = false): string | undefined => {
  const listed = ABBREVIATIONS.get(zone)?.[daylight ? 1 : 0]
  if (listed) {
    return listed
  }
  const longName = getZoneName(new Intl.DateTimeFormat('en-US', { timeZone: zone, timeZoneName: 'long' }))
  if (!longName) {
    return undefined
  }
  return daylight ? findDaylightAbbreviation(longName) : findStandardAbbreviation(longName)
})

function findDaylightAbbreviation(name: string): string | undefined {
  return findFirst(DST_TIMEZONE_ABBREVIATION_TABLE, [name, ...withOtherIslands(name)])
}

function findStandardAbbreviation(longName: string): string | undefined {
  const name = longName.replace(/Daylight |Summer /, 'Standard ')
  return findFirst(STANDARD_TIMEZONE_ABBREVIATION_TABLE, [
    name,
    ...withOtherIslands(name),
    name.replace('Standard ', ''),
  ])
}

/** Both spellings of a zone's name, since the platform and the tables disagree on "Island" and "Islands". */
function withOtherIslands(name: string): string[] {
  return [name.replace('Islands', 'Island'), name.replace('Island', 'Islands')]
}

function findFirst(table: Readonly<Record<string, string>>, names: string[]): string | undefined {
  return names.map(name => table[name]).find(Boolean)
}

/** The offset as a text: "+9", "0" or "-3.5". */
export function makeTimezoneOffsetString(hours: number): string {
  return hours > 0 ? `+${hours}` : String(hours)
}

/** The zone's identifier as the platform resolves it. */
export const getTimeZoneId = memoize(
  (locale?: string, zone?: string) => new Intl.DateTimeFormat(locale, { timeZone: zone }).resolvedOptions().timeZone,
)

/** The whole hours that this machine is behind UTC now: -9 in Seoul. */
export function getTimezoneOffset(): number {
  return Math.round(new Date().getTimezoneOffset() / 60)
}

import { memoize } from '../../../share/util/memoize'

const MINUTE = 60_000
/** The times at which zones change their offset are multiples of this, apart from a few before 1972. */
const QUARTER = 15 * MINUTE
const MAX_QUARTERS = 1000

const getOffsetFormatter = memoize(
  (zone: string) => new Intl.DateTimeFormat('en-US', { timeZone: zone, timeZoneName: 'longOffset' }),
)

const offsetByQuarter = new Map<string, number>()

/** The milliseconds that the zone is ahead of UTC at the moment. */
export function getZoneOffset(zone: string, milliseconds: number): number {
  const quarter = Math.floor(milliseconds / QUARTER)
  const key = `${zone} ${quarter}`
  const known = offsetByQuarter.get(key)
  if (known !== undefined) {
    return known
  }

  const offset = readZoneOffset(zone, quarter * QUARTER)
  if (offset !== readZoneOffset(zone, (quarter + 1) * QUARTER - 1)) {
    return readZoneOffset(zone, milliseconds)
  }
  if (offsetByQuarter.size >= MAX_QUARTERS) {
    offsetByQuarter.clear()
  }
  offsetByQuarter.set(key, offset)
  return offset
}

/**
 * A date whose UTC fields show what a clock shows at the moment, in the zone or, without one, on this machine.
 */
export function getWallClock(moment: Date, zone?: string): Date {
  if (zone) {
    return new Date(moment.getTime() + getZoneOffset(zone, moment.getTime()))
  }
  const wallClock = new Date(0)
  // `Date.UTC` would move the years 0 to 99 into the last century.
  wallClock.setUTCFullYear(moment.getFullYear(), moment.getMonth(), moment.getDate())
  wallClock.setUTCHours(moment.getHours(), moment.getMinutes(), moment.getSeconds(), moment.getMilliseconds())
  return wallClock
}

function readZoneOffset(zone: string, milliseconds: number): number {
  const text = getZoneName(getOffsetFormatter(zone), milliseconds)
  const [, sign, hours, minutes, seconds = 0] = text?.match(/([+-])(\d+):(\d+)(?::(\d+))?/) ?? []
  if (!sign) {
    return 0
  }
  const offset = Number(hours) * 60 * MINUTE + Number(minutes) * MINUTE + Number(seconds) * 1000
  return sign === '-' ? -offset : offset
}

/** The name that a formatter writes for its zone. */
export function getZoneName(formatter: Intl.DateTimeFormat, milliseconds = Date.now()): string | undefined {
  return formatter.formatToParts(milliseconds).find(({ type }) => type === 'timeZoneName')?.value
}

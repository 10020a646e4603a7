import type { ConditionalLine, ConditionalLineBar } from '../../../share/types/conditionalLine'

type Range = Pick<ConditionalLineBar, 'start' | 'end'>
/** The part of a line that repeats itself from `start` on. */
type Loop = { ranges: readonly Range[]; start: number; duration: number }
export type ShownRanges = { ranges: readonly Range[]; loop?: Loop }

/** The ranges in which the line shows its element; undefined for the two conditions without ranges. */
export function getShownRanges(line: ConditionalLine): ShownRanges | undefined {
  switch (line.activatedCondition) {
    case 'Time':
      return cutAtLoop(line, line.timeItems, line.timeLoop, line.loopStartValue)
    case 'Battery':
      return cutAtLoop(line, line.batteryItems, line.batteryLoop, line.loopStartValue - 1)
    case 'Steps':
      return cutAtLoop(line, line.stepsItems, line.stepsLoop, line.loopStartValue - 1)
    case 'Weather':
      return { ranges: line.weatherItems }
    default:
      line.activatedCondition satisfies 'Hour' | 'Event'
      return undefined
  }
}

/** A loop that is on ends the other ranges where it starts. */
function cutAtLoop(
  { isLoop, loopStartValue: start, duration }: ConditionalLine,
  ranges: readonly Range[],
  repeated: readonly Range[],
  lastEnd: number,
): ShownRanges {
  if (!isLoop || duration <= 0) {
    return { ranges }
  }
  const before = ranges.filter(range => range.start < start)
  return {
    ranges: before.map(range => ({ ...range, end: Math.min(range.end, lastEnd) })),
    loop: { ranges: repeated, start, duration },
  }
}

/** A boolean expression that is true while the line shows its element. */
export function getConditionalLineExpression(line: ConditionalLine): string {
  const shown = getShownRanges(line) ?? { ranges: [] }
  switch (line.activatedCondition) {
    case 'Time':
      return createTimeExpression(shown)
    case 'Battery':
      return createNumberExpression('[BATTERY_PERCENT]', shown)
    case 'Steps':
      return createNumberExpression('[STEP_PERCENT]', shown)
    case 'Weather':
      return createNumberExpression('[WEATHER.CONDITION]', shown)
    case 'Hour':
      return createHourExpression(line.hourItem.hourMode)
    case 'Event':
      return createEventExpression(line.event.eventType)
    default:
      line.activatedCondition satisfies never
      return ''
  }
}

function createHourExpression(hourMode: ConditionalLine['hourItem']['hourMode']): string {
  if (hourMode !== '12h' && hourMode !== '24h') {
    return 'true'
  }
  return `([IS_24_HOUR_MODE] == ${hourMode === '24h' ? 1 : 0})`
}

function createEventExpression(eventType: ConditionalLine['event']['eventType']): string {
  switch (eventType) {
    case 'NoEvent':
      return '([BATTERY_IS_LOW] == 0 && [UNREAD_NOTIFICATION_COUNT] == 0)'
    case 'BatteryLow':
      return '([BATTERY_IS_LOW] == 1)'
    case 'UnReadNoti':
      return '([UNREAD_NOTIFICATION_COUNT] > 0)'
    default:
      eventType satisfies 'none'
      return 'true'
  }
}

/** Ranges of whole numbers include both ends: 10 to 20 and 21 to 30 are one range. */
function createNumberExpression(source: string, { ranges, loop }: ShownRanges): string {
  const condition = writeNumberRanges(source, mergeTouching(ranges, 1), 0)
  if (!loop || loop.ranges.length === 0) {
    return condition
  }
  const sinceLoop = `((${source} - ${loop.start}) % ${loop.duration})`
  const repeated = writeNumberRanges(sinceLoop, mergeTouching(loop.ranges, 1), loop.start)
  return joinWithLoop(condition, `(${source} >= ${loop.start} && (${repeated}))`)
}

function writeNumberRanges(source: string, ranges: readonly Range[], offset: number): string {
  return ranges
    .map(({ start, end }) =>
      start === end
        ? `(${source} == ${start - offset})`
        : `(${source} >= ${start - offset} && ${source} <= ${end - offset})`,
    )
    .join(' || ')
}

type TimeUnit = { source: string; seconds: number }
const SECOND: TimeUnit = { source: '[SECONDS_IN_DAY]', seconds: 1 }
/** The coarsest first: the watch has least to do where an expression changes by the hour. */
const TIME_UNITS: readonly TimeUnit[] = [
  { source: '[HOUR_0_23]', seconds: 3600 },
  { source: '[HOUR_0_23]*60+[MINUTE]', seconds: 60 },
  SECOND,
]

const getUnit = (...times: number[]): TimeUnit =>
  TIME_UNITS.find(({ seconds }) => times.every(time => time % seconds === 0)) ?? SECOND

/** Ranges of time exclude their end. */
function createTimeExpression({ ranges, loop }: ShownRanges): string {
  const condition = mergeTouching(ranges, 0)
    .map(({ start, end }) => {
      const unit = getUnit(start, end)
      return writeTimeRange(unit.source, start / unit.seconds, end / unit.seconds)
    })
    .join(' || ')
  const loopRanges = mergeTouching(loop?.ranges ?? [], 0)
  const lastRange = loopRanges.at(-1)
  if (!loop || !lastRange) {
    return condition
  }

  const getLoopUnit = ({ start, end }: Range) => getUnit(start, end, loop.start, loop.duration)
  const repeated = loopRanges
    .map(range => {
      const { source, seconds } = getLoopUnit(range)
      const shift = loop.start === 0 ? '' : -loop.start / seconds
      const sinceLoop = `((${source} ${shift}) % ${loop.duration / seconds})`
      return writeTimeRange(sinceLoop, (range.start - loop.start) / seconds, (range.end - loop.start) / seconds)
    })
    .join(' || ')
  const { source, seconds } = getLoopUnit(lastRange)
  return joinWithLoop(condition, `(${source} >= ${loop.start / seconds} && (${repeated}))`)
}

const writeTimeRange = (source: string, start: number, end: number): string =>
  `(${source} >= ${start} && ${source} < ${end})`

const joinWithLoop = (condition: string, loop: string): string => (condition ? `(${condition}) || ${loop}` : loop)

/** Older documents hold ranges in any order, and some within others. */
function mergeTouching(ranges: readonly Range[], gap: number): Range[] {
  const merged: Range[] = []
  const complete = ranges.filter(({ start, end }) => Number.isFinite(start) && Number.isFinite(end))
  for (const { start, end } of complete.toSorted((a, b) => a.start - b.start)) {
    const last = merged.at(-1)
    if (last && last.end + gap >= start) {
      last.end = Math.max(last.end, end)
    } else {
      merged.push({ start, end })
    }
  }
  return merged
}

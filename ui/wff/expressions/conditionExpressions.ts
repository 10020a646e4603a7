import type { ConditionalLine, ConditionalLineBar } from '../../../share/types/conditionalLine'

type Range = Pick<ConditionalLineBar, 'start' | 'end'>
/** The part of a line that repeats itself from `start` on. */
type Loop = { ranges: readonly Range[]; start: number; duration: number }

/** A boolean expression that is true while the line shows its element. */
export function getConditionalLineExpression(line: ConditionalLine): string {
  const loopOf = (ranges: readonly Range[]): Loop => ({ ranges, start: line.loopStartValue, duration: line.duration })
  switch (line.activatedCondition) {
    case 'Time':
      return createTimeExpression(line.timeItems, loopOf(line.timeLoop))
    case 'Battery':
      return createNumberExpression('[BATTERY_PERCENT]', line.batteryItems, loopOf(line.batteryLoop))
    case 'Steps':
      return createNumberExpression('[STEP_PERCENT]', line.stepsItems, loopOf(line.stepsLoop))
    case 'Weather':
      return createNumberExpression('[WEATHER.CONDITION]', line.weatherItems, loopOf([]))
    case 'Hour':
      return createHourExpression(line.hourItem.hourMode)
    case 'Event':
      return createEventExpression(line.event.eventType)
    default:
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
      return 'true'
  }
}

/** Whole numbers, whose ranges include both ends: 10 to 20 and 21 to 30 are one range. */
function createNumberExpression(source: string, ranges: readonly Range[], loop: Loop): string {
  const merged = mergeRanges(ranges, loop, 1)
  const condition = writeNumberRanges(source, merged.ranges, 0)
  if (merged.loopRanges.length === 0) {
    return condition
  }
  const repeated = writeNumberRanges(`((${source} - ${loop.start}) % ${loop.duration})`, merged.loopRanges, loop.start)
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
function createTimeExpression(ranges: readonly Range[], loop: Loop): string {
  const merged = mergeRanges(ranges, loop, 0)
  const condition = merged.ranges
    .map(({ start, end }) => {
      const unit = getUnit(start, end)
      return writeTimeRange(unit.source, start / unit.seconds, end / unit.seconds)
    })
    .join(' || ')
  const lastRange = merged.loopRanges.at(-1)
  if (!lastRange) {
    return condition
  }

  const getLoopUnit = ({ start, end }: Range) => getUnit(start, end, loop.start, loop.duration)
  const repeated = merged.loopRanges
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

/** The loop covers everything from its start on, so ranges that lie there are dropped. */
function mergeRanges(ranges: readonly Range[], loop: Loop, gap: number) {
  const loopRanges = mergeTouching(loop.ranges, gap)
  const merged = mergeTouching(ranges, gap)
  return { loopRanges, ranges: loopRanges.length > 0 ? merged.filter(({ start }) => start < loop.start) : merged }
}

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

/*
 * Decides from a conditional line and the data of one moment whether an element shows. Only the
 * activated kind of condition is consulted, so settings kept for the other kinds have no
 * influence. Time, battery and steps share one range check, which first folds a repeating value
 * back into the loop's first cycle.
 */
import type { ConditionalLine, ConditionalLineBar } from '../../../share/types/conditionalLine'
import type { DataSources } from '../../../share/types/dataSources'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'

/** The element is shown all day long, as at first. */
export function isUnconditional({ activatedCondition, isLoop, timeItems }: ConditionalLine): boolean {
  // An empty list leaves this undefined, and the line then does not count as unconditional.
  const [first] = timeItems
  return activatedCondition === 'Time' && !isLoop && first?.start === 0 && first.end >= TOTAL_SECONDS
}

/** The element's conditional line lets it show at the moment. */
export function isConditionMet(line: ConditionalLine, moment: DataSources): boolean {
  switch (line.activatedCondition) {
    case 'Time':
      return isInRanges(line, line.timeItems, line.timeLoop, moment.SEC_IN_DAY, false)
    case 'Battery':
      return isInRanges(line, line.batteryItems, line.batteryLoop, moment.BATT_PER, true)
    case 'Steps':
      return isInRanges(line, line.stepsItems, line.stepsLoop, moment.SC_PER, true)
    case 'Hour': {
      const { hourMode } = line.hourItem
      return hourMode === 'all' || hourMode === (moment.IS_24H ? '24h' : '12h')
    }
    case 'Event':
      return isEventOn(line.event.eventType, moment)
    case 'Weather':
      return line.weatherItems.some(({ start, end }) => start <= moment.WTHR_COND && moment.WTHR_COND <= end)
    default:
      line.activatedCondition satisfies never
      return false
  }
}

function isEventOn(event: ConditionalLine['event']['eventType'], { BATT_IS_LOW, UNREAD_NC }: DataSources): boolean {
  switch (event) {
    case 'NoEvent':
      return !BATT_IS_LOW && UNREAD_NC === 0
    case 'BatteryLow':
      return BATT_IS_LOW
    case 'UnReadNoti':
      return UNREAD_NC > 0
    default:
      event satisfies 'none'
      return false
  }
}

/**
 * With `withEnd` the upper bound belongs to the range, so a percentage of 100 matches a range that
 * ends at 100. An empty list matches nothing.
 */
function isInRanges(
  { isLoop, loopStartValue, duration }: ConditionalLine,
  items: readonly ConditionalLineBar[],
  loop: readonly ConditionalLineBar[],
  value: number,
  withEnd: boolean,
): boolean {
  // A duration of 0 would make the remainder below NaN, so such a loop uses the plain ranges, as
  // does a value before the loop's start.
  const isRepeated = isLoop && duration > 0 && loopStartValue <= value
  // With a start of 600 and a duration of 250, the value 900 becomes (900 + 250 - 100) % 250 + 600
  // = 650.
  const looked = isRepeated ? ((value + duration - (loopStartValue % duration)) % duration) + loopStartValue : value
  return (isRepeated ? loop : items).some(
    ({ start, end }) => start <= looked && (looked < end || (withEnd && looked === end)),
  )
}

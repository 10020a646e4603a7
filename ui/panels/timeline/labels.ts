import type { EventType } from '../../../share/types/conditionalLine'
import { getDateFormat, TOTAL_SECONDS } from '../../data/time/timeOfDay'
import type { CellWindow, LineScale } from '../../model/conditionalLines/lineScales'
import { ALL_WEATHER } from '../../model/profiles'

/** A text, and the cell at whose start it stands. */
export type Label = { cell: number; text: string }

/** The labels of the cells in sight. On the time line the end of the last one counts as well. */
export function getLabels(scale: LineScale, { first, count }: CellWindow, eventTypes: readonly EventType[]): Label[] {
  const { condition, labelStep } = scale
  const begin = Math.ceil(first / labelStep) * labelStep
  const end = first + count - (condition === 'Time' ? 0 : 1)
  const labels: Label[] = []
  for (let cell = begin; cell <= end; cell += labelStep) {
    labels.push({ cell, text: getCellText(scale, cell, eventTypes) })
  }
  return labels
}

/** The value that the cell begins with, or stands for. */
export function getCellText(
  { condition, interval }: LineScale,
  cell: number,
  eventTypes: readonly EventType[],
): string {
  const value = cell * interval
  switch (condition) {
    case 'Time': {
      // The day ends with 24:00.
      const hours = value >= TOTAL_SECONDS ? 'kk' : 'HH'
      return getDateFormat(value, interval === 3600 ? `${hours}'h'` : `${hours}:mm${interval === 1 ? ':ss' : ''}`)
    }
    case 'Hour':
      return value === 0 ? '12H' : '24H'
    case 'Event':
      return EVENT_NAMES[eventTypes[value] ?? 'none']
    case 'Weather':
      return ALL_WEATHER[value] ?? ''
    default:
      return `${value}%`
  }
}

const EVENT_NAMES: Readonly<Record<EventType, string>> = {
  none: '',
  NoEvent: 'No Event',
  BatteryLow: 'Battery Low',
  UnReadNoti: 'Unread Notification',
}

import type { ConditionalLine, ConditionIndex } from '../../../share/types/conditionalLine'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'

/** Per cent, per cent, the last weather condition. */
export const BATTERY_MAX = 100
export const STEPS_MAX = 100
export const WEATHER_MAX = 15

/** Where the line of each condition with ranges ends. */
export const LINE_ENDS: Readonly<Partial<Record<ConditionIndex, number>>> = {
  Time: TOTAL_SECONDS,
  Battery: BATTERY_MAX,
  Steps: STEPS_MAX,
  Weather: WEATHER_MAX,
}

/** A layer picks one of a few cells there. On the other lines it has ranges. */
export const isChoice = (condition: ConditionIndex): condition is 'Hour' | 'Event' =>
  condition === 'Hour' || condition === 'Event'

/** Cells can be copied there, and repeated. Weather has no order that could be. */
export const isRepeatable = (condition: ConditionIndex): condition is 'Time' | 'Battery' | 'Steps' =>
  condition === 'Time' || condition === 'Battery' || condition === 'Steps'

/** The record of an element that is never visible; its creation adds the bar of the full day. */
export const INIT_CONDITIONALLINE: ConditionalLine = {
  id: '',
  activatedCondition: 'Time',
  timeItems: [],
  batteryItems: [],
  stepsItems: [],
  weatherItems: [],
  hourItem: { id: '', barId: '', hourMode: 'none' },
  event: { id: '', barId: '', eventType: 'none' },
  isLoop: false,
  loopStartIdx: 0,
  loopBlockLength: 0,
  loopStartValue: 0,
  duration: 0,
  timeLoop: [],
  batteryLoop: [],
  stepsLoop: [],
}

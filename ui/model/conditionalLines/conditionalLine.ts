import type { ConditionalLine, ConditionIndex } from '../../../share/types/conditionalLine'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'

/** The ends of the lines: per cent for battery and steps, and the last weather condition. */
export const BATTERY_MAX = 100
export const STEPS_MAX = 100
export const WEATHER_MAX = 15

/** The end of the line of each condition with ranges. */
export const LINE_ENDS: Readonly<Partial<Record<ConditionIndex, number>>> = {
  Time: TOTAL_SECONDS,
  Battery: BATTERY_MAX,
  Steps: STEPS_MAX,
  Weather: WEATHER_MAX,
}

/** The lines on which a layer picks one of a few cells. On the others it has ranges. */
export const isChoice = (condition: ConditionIndex): condition is 'Hour' | 'Event' =>
  condition === 'Hour' || condition === 'Event'

/** The lines whose cells can be copied and repeated. Weather conditions have no order to repeat. */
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

import type { DataSources } from '../../share/types/dataSources'
import { clamp } from '../../share/util/math'
import { setLeadingZero } from './time/timeOfDay'

const LOW_BATTERY = 20

export function getBatteryInfo(
  percent: number,
  isCharging: boolean,
): Pick<DataSources, 'BATT_PER' | 'BATT_IS_CHARGE' | 'BATT_IS_LOW'> {
  return { BATT_PER: percent, BATT_IS_CHARGE: isCharging, BATT_IS_LOW: percent <= LOW_BATTERY && !isCharging }
}

export function getHeartRateInfo(beatsPerMinute: number): Pick<DataSources, 'HR' | 'HR_Z'> {
  return { HR: beatsPerMinute, HR_Z: setLeadingZero(beatsPerMinute, 2) }
}

type StepInfo = Pick<DataSources, 'SC' | 'SC_GOAL' | 'SC_PER'>

/** Steps with their share of the goal, a whole percentage that ends at 100. Without a goal it is 0. */
export function getStepInfoByStepCount(count: number, goal: number): StepInfo {
  const percent = goal > 0 ? clamp(Math.round((count / goal) * 100), 0, 100) : 0
  return { SC: count, SC_GOAL: goal, SC_PER: percent }
}

export function getStepInfoByStepPercent(percent: number, goal: number): StepInfo {
  return { SC: Math.round((goal * percent) / 100), SC_GOAL: goal, SC_PER: percent }
}

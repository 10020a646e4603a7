import type { DataSources, TimeOption } from '../../share/types/dataSources'
import { getBatteryInfo, getHeartRateInfo, getStepInfoByStepCount } from './sensors'
import { getTotalTimeInfo } from './time/totalTimeInfo'
import {
  getWeatherChanceOfPrecipitation,
  getWeatherConditionInfo,
  getWeatherTemperatureInfo,
  getWeatherUVIndexInfo,
} from './weather'

export const DEFAULT_LOCALE = 'en-US'
export const DEFAULT_TIMEOPTION: TimeOption = { locale: DEFAULT_LOCALE }

/** The time that previews show at first. */
export const DEFAULT_DAY = 28
export const DEFAULT_HOUR = 10
export const DEFAULT_MINUTE = 8
export const DEFAULT_SECOND = 32
export const DEFAULT_MILLISECOND = 372

/** The milliseconds of a day. */
const DAY = 86_400_000
const startedAt = new Date()

/** The date of previews. The year and month of the application's start count, however long the application runs. */
export function getDefaultDate(year = startedAt.getFullYear(), monthIndex = startedAt.getMonth()): Date {
  const date = new Date()
  date.setHours(DEFAULT_HOUR, DEFAULT_MINUTE, DEFAULT_SECOND, 0)
  date.setDate(DEFAULT_DAY)
  const wanted = new Date(date)
  wanted.setFullYear(year, monthIndex, DEFAULT_DAY)
  if (!Number.isNaN(wanted.getTime())) {
    return skipShortDay(wanted)
  }
  console.error(`Invalid Date. (year:${year}, monthIndex:${monthIndex})`)
  return skipShortDay(date)
}

/** The date, or the day before where summer time begins on it, as in Europe in 2027: the timeline needs all hours. */
function skipShortDay(date: Date): Date {
  const start = new Date(date)
  start.setHours(0, 0, 0, 0)
  const end = new Date(start)
  end.setDate(end.getDate() + 1)
  end.setHours(0) // a day may begin at one
  if (end.getTime() - start.getTime() < DAY) {
    date.setDate(date.getDate() - 1)
  }
  return date
}

/** Tags that are no longer offered. Expressions of older documents name them. */
export const DefaultDeprecatedDataSources = {
  HR_IS_MEASURING: false,
  HR_MEASURE_RESULT: false,
  HR_LAST_MEASURED_TIME: 0,
} as const satisfies Partial<DataSources>

/** Settings of the preview that no expression can name. */
export const DefaultHiddenDataSources = { WTHR_PREVIEW_TYPE: 1 } as const satisfies Partial<DataSources>

export const DEFAULT_TOTAL_TIMEINFO = getTotalTimeInfo(getDefaultDate(), DEFAULT_TIMEOPTION)

export const DefaultDataSources: Readonly<DataSources> = Object.freeze({
  IS_24H: false,
  ...getBatteryInfo(86, false),
  BATT_TEM_C: 28.8,
  BATT_TEM_F: 83.84,
  UNREAD_NC: 0,
  IS_ACC: true,
  ACC_X: 0,
  ACC_Y: 0,
  ACC_Z: 0,
  ACC_A_X: 0,
  ACC_A_Y: 0,
  ACC_A_Z: 0,
  ACC_A_XY: 0,
  ...getHeartRateInfo(0),
  ...DefaultDeprecatedDataSources,
  ...getStepInfoByStepCount(0, 10_000),
  WTHR_IS_AVAIL: true,
  WTHR_IS_DAY: true,
  ...getWeatherTemperatureInfo(25, 18, 30),
  WTHR_TEM_UNIT: 1,
  ...getWeatherConditionInfo(8),
  ...getWeatherChanceOfPrecipitation(0),
  ...getWeatherUVIndexInfo(3),
  ...DefaultHiddenDataSources,
  ...DEFAULT_TOTAL_TIMEINFO,
})

/** The defaults with the given values over them, free to change. */
export function newDataSources(values?: Partial<DataSources>): DataSources {
  return { ...DefaultDataSources, ...values }
}

/** The reducer that lays an action's payload over the record. */
export function updateInfo(record: DataSources, { payload }: { payload: Partial<DataSources> }): void {
  Object.assign(record, payload)
}

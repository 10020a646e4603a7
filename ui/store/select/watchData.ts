import type { DataSources } from '../../../share/types/dataSources'
import type { PlayTrigger } from '../../../share/types/propertyValues'
import { ON_TIME_TOLERANCE, SECONDS_END_OF_DAY } from '../../data/time/timeOfDay'
import type { RootState } from '../rootReducer'
import { makeReader } from './makeReader'

export const getDataSources = (state: RootState): DataSources => state.datasource
const read = makeReader(getDataSources)
export const getDataSourceBatteryPercent = read('BATT_PER')
export const getDataSourceUnReadNoti = read('UNREAD_NC')
export const getDataSourcesMilliSecond = read('MSEC')
export const getDataSourcesYear = read('YEAR')
export const getDataSourcesMonth = read('MON')
export const getDataSourcesDay = read('DAY_1_31')
export const getSecondsInDay = read('SEC_IN_DAY')
export const is24HourMode = read('IS_24H')
export const getDataSourcesAccelX = read('ACC_A_X')
export const getDataSourcesAccelY = read('ACC_A_Y')
export const getLanguageLocale = read('LANG_LOC')
export const getChargingStatus = read('BATT_IS_CHARGE')
export const getDataSourcesLowTemperature = read('WTHR_DAY_TEM_LOW')
export const getDataSourcesHighTemperature = read('WTHR_DAY_TEM_HIGH')
export const isAvailableMode = read('WTHR_IS_AVAIL')
export const isDayMode = read('WTHR_IS_DAY')
export const getDataSourcesWeatherPreviewType = read('WTHR_PREVIEW_TYPE')

export const isPlayEnd = (state: RootState): boolean => getSecondsInDay(state) === SECONDS_END_OF_DAY

/** The time of day in the unit of the timeline's cells. */
export function getTimeAsScale({ datasource, editor }: RootState): number {
  const { SEC_IN_DAY, HOUR_0_23 } = datasource
  return [SEC_IN_DAY, Math.trunc(SEC_IN_DAY / 60), HOUR_0_23][editor.currentTimeScale] ?? SEC_IN_DAY
}

/** The number whose changes fire a trigger. It stays the same for a trigger that waits for something else. */
export function getTriggerDatasource(play: PlayTrigger, moment: DataSources): number {
  switch (play) {
    case 'perSecond':
      return moment.SEC
    case 'perMinute':
      return moment.MIN
    case 'perHour':
      return moment.HOUR_1_12
    default:
      return -1
  }
}

/** Whether the minute or hour has just begun, so that a preview that opens now need not wait for the next one. */
export function isOnTimeWithinTolerance(play: PlayTrigger, { MIN, SEC }: DataSources): boolean {
  return (play === 'perMinute' || (play === 'perHour' && MIN === 0)) && SEC <= ON_TIME_TOLERANCE
}

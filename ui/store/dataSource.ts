import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { DataSources } from '../../share/types/dataSources'
import { newDataSources, updateInfo } from '../data/dataSources'
import { getBatteryInfo, getHeartRateInfo, getStepInfoByStepCount, getStepInfoByStepPercent } from '../data/sensors'
import { convertValidLocale } from '../data/time/calendars'
import { convertSecondInDayToTimeInfo } from '../data/time/timeOfDay'
import { getTotalTimeInfo } from '../data/time/totalTimeInfo'
import { convertTemperatureUnitInfo, getWeatherConditionInfo, getWeatherTemperatureInfo } from '../data/weather'

type Some<Key extends keyof DataSources> = PayloadAction<Partial<Pick<DataSources, Key>>>
type One<Key extends keyof DataSources> = PayloadAction<Pick<DataSources, Key>>

/** The watch data that previews show. A change of a value also sets all that follow from it. */
export const dataSourceSlice = createSlice({
  name: 'dataSource',
  initialState: () => newDataSources(),
  reducers: {
    // The following reducers lay the payload over the record. Their views keep the values in range.
    initDataSources: (state, action: PayloadAction<DataSources>) => updateInfo(state, action),
    updateDataSources: (state, action: PayloadAction<Partial<DataSources>>) => updateInfo(state, action),
    updateAccelerometerInfo: (state, action: PayloadAction<Partial<DataSources>>) => updateInfo(state, action),
    updateTimeInfo: (state, action: PayloadAction<Partial<DataSources>>) => updateInfo(state, action),
    updateUnReadNotiInfo: (state, action: One<'UNREAD_NC'>) => updateInfo(state, action),
    updateWeatherAvailableInfo: (state, action: One<'WTHR_IS_AVAIL'>) => updateInfo(state, action),
    updateWeatherDayInfo: (state, action: One<'WTHR_IS_DAY'>) => updateInfo(state, action),
    updateWeatherChanceOfPrecipitation: (state, action: One<'WTHR_CHANCE_PPTN'>) => updateInfo(state, action),
    updateWeatherUVIndexInfo: (state, action: One<'WTHR_UV_INDEX'>) => updateInfo(state, action),
    updateWeatherPreviewTypeInfo: (state, action: One<'WTHR_PREVIEW_TYPE'>) => updateInfo(state, action),

    updateBatteryInfo(state, { payload }: One<'BATT_PER'>) {
      Object.assign(state, getBatteryInfo(payload.BATT_PER, state.BATT_IS_CHARGE))
    },
    updateChargingStatusInfo(state, { payload }: One<'BATT_IS_CHARGE'>) {
      Object.assign(state, getBatteryInfo(state.BATT_PER, payload.BATT_IS_CHARGE))
    },
    /** The first of percentage, count and goal decides. */
    updateStepInfo(state, { payload }: Some<'SC_PER' | 'SC' | 'SC_GOAL'>) {
      const { SC_PER, SC, SC_GOAL } = payload
      if (SC_PER !== undefined) {
        Object.assign(state, getStepInfoByStepPercent(SC_PER, state.SC_GOAL))
      } else if (SC !== undefined) {
        Object.assign(state, getStepInfoByStepCount(SC, state.SC_GOAL))
      } else if (SC_GOAL !== undefined) {
        Object.assign(state, getStepInfoByStepCount(state.SC, SC_GOAL))
      }
    },
    updateHeartRateInfo(state, { payload }: One<'HR'>) {
      Object.assign(state, getHeartRateInfo(payload.HR))
    },

    /** A day that the month lacks is one of the next month. */
    updateDateInfo(state, { payload }: Some<'YEAR' | 'MON' | 'DAY_1_31'>) {
      setMoment(state, { ...payload, MON: payload.MON || undefined })
    },
    updateSecondInDayInfo(state, { payload }: One<'SEC_IN_DAY'>) {
      setMoment(state, payload)
    },
    updateTickInfo(state, { payload }: PayloadAction<{ MSEC: number; SEC_IN_DAY?: number }>) {
      setMoment(state, payload)
    },
    /** Names of days and months follow with the next change of the time. */
    updateLanguageLocale(state, { payload }: PayloadAction<string>) {
      state.LANG_LOC = payload
    },

    updateWeatherTemperatureInfo(state, { payload }: Some<'WTHR_TEM' | 'WTHR_DAY_TEM_LOW' | 'WTHR_DAY_TEM_HIGH'>) {
      const { WTHR_TEM: value, WTHR_DAY_TEM_LOW: low, WTHR_DAY_TEM_HIGH: high } = state
      const { WTHR_TEM = value, WTHR_DAY_TEM_LOW = low, WTHR_DAY_TEM_HIGH = high } = payload
      Object.assign(state, getWeatherTemperatureInfo(WTHR_TEM, WTHR_DAY_TEM_LOW, WTHR_DAY_TEM_HIGH))
    },
    updateWeatherTemperatureUnitInfo(state, { payload }: One<'WTHR_TEM_UNIT'>) {
      if (payload.WTHR_TEM_UNIT !== state.WTHR_TEM_UNIT) {
        const { WTHR_TEM: value, WTHR_DAY_TEM_LOW: low, WTHR_DAY_TEM_HIGH: high } = state
        Object.assign(state, convertTemperatureUnitInfo(payload.WTHR_TEM_UNIT, { value, low, high }))
      }
    },
    updateWeatherConditionInfo(state, { payload }: One<'WTHR_COND'>) {
      Object.assign(state, getWeatherConditionInfo(payload.WTHR_COND))
    },
  },
})

type Moment = Partial<Pick<DataSources, 'YEAR' | 'MON' | 'DAY_1_31' | 'SEC_IN_DAY' | 'MSEC'>>

/** Changes some fields of the moment. */
function setMoment(state: DataSources, change: Moment): void {
  const { YEAR = state.YEAR, MON = state.MON, DAY_1_31 = state.DAY_1_31 } = change
  const { SEC_IN_DAY = state.SEC_IN_DAY, MSEC = state.MSEC } = change
  const moment = new Date(0)
  moment.setFullYear(YEAR, MON - 1, DAY_1_31)
  moment.setHours(...convertSecondInDayToTimeInfo(SEC_IN_DAY), MSEC)
  Object.assign(state, getTotalTimeInfo(moment, { locale: convertValidLocale(state.LANG_LOC) }))
}

export const {
  initDataSources,
  updateDataSources,
  updateAccelerometerInfo,
  updateBatteryInfo,
  updateStepInfo,
  updateHeartRateInfo,
  updateTimeInfo,
  updateDateInfo,
  updateSecondInDayInfo,
  updateTickInfo,
  updateLanguageLocale,
  updateUnReadNotiInfo,
  updateChargingStatusInfo,
  updateWeatherAvailableInfo,
  updateWeatherDayInfo,
  updateWeatherTemperatureInfo,
  updateWeatherTemperatureUnitInfo,
  updateWeatherConditionInfo,
  updateWeatherChanceOfPrecipitation,
  updateWeatherUVIndexInfo,
  updateWeatherPreviewTypeInfo,
} = dataSourceSlice.actions

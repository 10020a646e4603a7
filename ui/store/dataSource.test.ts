import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { DefaultDataSources } from '../data/dataSources'
import {
  dataSourceSlice,
  updateBatteryInfo,
  updateChargingStatusInfo,
  updateDateInfo,
  updateLanguageLocale,
  updateSecondInDayInfo,
  updateStepInfo,
  updateTickInfo,
  updateWeatherConditionInfo,
  updateWeatherTemperatureInfo,
  updateWeatherTemperatureUnitInfo,
} from './dataSource'

const run = (...actions: UnknownAction[]) => actions.reduce(dataSourceSlice.reducer, { ...DefaultDataSources })

test.each([
  [[updateBatteryInfo({ BATT_PER: 20 })], { BATT_IS_LOW: true }],
  [[updateBatteryInfo({ BATT_PER: 20 }), updateChargingStatusInfo({ BATT_IS_CHARGE: true })], { BATT_IS_LOW: false }],
  [[updateStepInfo({ SC_PER: 50, SC: 1 })], { SC: 5000, SC_PER: 50 }],
  [[updateStepInfo({ SC: 2500 }), updateStepInfo({ SC_GOAL: 5000 })], { SC: 2500, SC_GOAL: 5000, SC_PER: 50 }],
  [[updateWeatherTemperatureUnitInfo({ WTHR_TEM_UNIT: 1 })], DefaultDataSources],
  [
    [updateWeatherTemperatureUnitInfo({ WTHR_TEM_UNIT: 2 })],
    { WTHR_TEM: 77, WTHR_DAY_TEM_LOW: 64, WTHR_DAY_TEM_HIGH: 86 },
  ],
  [
    [updateWeatherTemperatureInfo({ WTHR_DAY_TEM_LOW: 30 })],
    { WTHR_TEM: 30, WTHR_DAY_TEM_LOW: 30, WTHR_DAY_TEM_HIGH: 31 },
  ],
  [[updateWeatherConditionInfo({ WTHR_COND: 2 })], { WTHR_COND_NAME: 'CLOUDY' }],
])('%j: what follows from a value changes with it', (actions, expected) => {
  expect(run(...actions)).toMatchObject(expected)
})

test('the date moves under the time of day, and the time of day on its date', () => {
  const moved = run(
    updateDateInfo({ YEAR: 2024, MON: 4, DAY_1_31: 1 }),
    updateSecondInDayInfo({ SEC_IN_DAY: 1800 }),
    updateDateInfo({ DAY_1_31: 31 }),
    updateTickInfo({ MSEC: 250 }),
  )
  expect(moved).toMatchObject({ MON: 5, DAY_1_31: 1, DAY_WEEK_F: 'Wednesday', HOUR_0_23: 0, MIN: 30, MSEC: 250 })
})

test('names follow the language with the next change of the time', () => {
  const changed = run(updateDateInfo({ YEAR: 2024, MON: 5, DAY_1_31: 1 }), updateLanguageLocale('ko_KR'))
  expect(changed).toMatchObject({ LANG_LOC: 'ko_KR', DAY_WEEK_F: 'Wednesday' })
  expect(dataSourceSlice.reducer(changed, updateTickInfo({ MSEC: 0 }))).toMatchObject({ DAY_WEEK_F: '수요일' })
})

import { expect, test, vi } from 'vitest'
import { DefaultDataSources, getDefaultDate, newDataSources } from './dataSources'
import { createForecastDaysData, createForecastHoursData } from './forecast'
import { getBatteryInfo, getStepInfoByStepCount, getStepInfoByStepPercent } from './sensors'
import { convertTemperatureUnitInfo, getWeatherConditionInfo, getWeatherTemperatureInfo } from './weather'

test('the default record holds the default moment, and a copy is free to change', () => {
  expect(DefaultDataSources).toMatchObject({ SEC_IN_DAY: 36512, MSEC: 0, LANG_LOC: 'en_US', HR_Z: '00' })
  const copy = newDataSources({ SC_GOAL: 0 })
  copy.BATT_PER = 1
  expect(copy).toMatchObject({ SC_GOAL: 0, WTHR_TEM: 25 })
  expect(DefaultDataSources).toMatchObject({ SC_GOAL: 10_000, BATT_PER: 86 })
})

test('a month that cannot be leaves the default moment in the current one', () => {
  const logError = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(getDefaultDate(2026, Number.NaN)).toEqual(getDefaultDate())
  expect(logError).toHaveBeenCalledWith('Invalid Date. (year:2026, monthIndex:NaN)')
  logError.mockRestore()
  expect(getDefaultDate(2024, 1)).toEqual(new Date(2024, 1, 28, 10, 8, 32))
})

test('the default day has all of its hours, also where summer time begins on it', () => {
  for (const zone of ['Europe/Berlin', 'Asia/Beirut']) {
    vi.stubEnv('TZ', zone)
    expect([2026, 2027, 2028].map(year => getDefaultDate(year, 2).getDate())).toEqual([28, 27, 28])
  }
  vi.unstubAllEnvs()
})

test.each([
  [40, 18, 30, 30, 18, 30],
  [20, 20, 20, 20, 20, 21],
  [150, 150, 150, 150, 150, 150],
  [25, 35, 30, 30, 30, 35],
  [302, 212, 302, 150, 150, 150],
  [-238, -238, 86, -150, -150, 86],
])('temperatures %d, %d and %d become %d, %d and %d', (current, low, high, ...expected) =>
  expect(Object.values(getWeatherTemperatureInfo(current, low, high))).toEqual(expected),
)

test('temperatures survive a change of the unit and back', () => {
  expect(convertTemperatureUnitInfo(2, { value: 25, low: 18, high: 30 })).toMatchObject({ WTHR_TEM: 77 })
  for (let celsius = -150; celsius <= 150; celsius++) {
    const { WTHR_TEM } = convertTemperatureUnitInfo(2, { value: celsius, low: 0, high: 0 })
    expect(convertTemperatureUnitInfo(1, { value: WTHR_TEM, low: 0, high: 0 }).WTHR_TEM).toBe(celsius)
  }
})

test('steps and their percentage tell the same progress', () => {
  expect(getStepInfoByStepCount(3457, 10_000).SC_PER).toBe(35)
  expect(getStepInfoByStepCount(12_000, 10_000).SC_PER).toBe(100)
  expect(getStepInfoByStepCount(100, 0).SC_PER).toBe(0)
  expect(getStepInfoByStepPercent(35, 10_000)).toEqual({ SC: 3500, SC_GOAL: 10_000, SC_PER: 35 })
})

test('the battery is low up to 20 percent, unless it is charging', () => {
  const isLow = (percent: number, charging: boolean) => getBatteryInfo(percent, charging).BATT_IS_LOW
  expect([isLow(20, false), isLow(21, false), isLow(20, true)]).toEqual([true, false, false])
})

test('a condition outside the list has no name', () => {
  expect([15, 16, -1].map(condition => getWeatherConditionInfo(condition).WTHR_COND_NAME)).toEqual([
    'WINDY',
    undefined,
    undefined,
  ])
})

test('the forecasts start at the present weather, and their conditions begin again after the last', () => {
  const hours = createForecastHoursData()
  expect([hours.COND_NAME[0], hours.TEM[0], hours.COND[8], hours.TEM.length]).toEqual(['SUNNY', 25, 0, 23])
  expect(createForecastHoursData(2).COND[22]).toBe(0)
  const days = createForecastDaysData(2)
  const lastDay = Object.values(days).map(values => values[5])
  expect(lastDay).toEqual([true, 15, 'WINDY', 15, 'WINDY', 37, 25, 70, 80])
})

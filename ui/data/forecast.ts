import { MAX_DAYS_OFFSET_VALUE, MAX_HOURS_OFFSET_VALUE, MAX_WTHR_COND } from '../../share/constant/limits'
import { DefaultDataSources } from './dataSources'
import { WEATHER_CONDITION_NAME } from './weather'

/** The values of an hourly forecast. */
export const SUPPORTED_FORECAST_HOURS_DATASOURCES = ['IS_AVAIL', 'COND', 'COND_NAME', 'IS_DAY', 'TEM'] as const

/** The values of a daily forecast. */
export const SUPPORTED_FORECAST_DAYS_DATASOURCES = [
  'IS_AVAIL',
  'COND_DAY',
  'COND_DAY_NAME',
  'COND_NIGHT',
  'COND_NIGHT_NAME',
  'TEM_HIGH',
  'TEM_LOW',
  'CHANCE_PPTN',
  'CHANCE_PPTN_NIGHT',
] as const

type ForecastHoursSource = (typeof SUPPORTED_FORECAST_HOURS_DATASOURCES)[number]
type ForecastDaysSource = (typeof SUPPORTED_FORECAST_DAYS_DATASOURCES)[number]
export type ForecastValue = number | boolean | string

/** One value for each step ahead, the next hour or day first. */
type Forecast<Source extends string> = Readonly<Record<Source, readonly ForecastValue[]>>

/** The weather condition of a step, counted from 0. */
export function getCond(step: number): number {
  return (step + DefaultDataSources.WTHR_COND) % (MAX_WTHR_COND + 1)
}

const getCondName = (step: number): string => WEATHER_CONDITION_NAME[getCond(step)] ?? ''

/** Makes lists with a value for each step from the offset on. */
const listSteps = (length: number, offset: number) => (getValue: (step: number) => ForecastValue) =>
  Array.from({ length }, (_, step) => getValue(offset + step))

export function createForecastHoursData(offset = 0): Forecast<ForecastHoursSource> {
  const { WTHR_IS_AVAIL, WTHR_IS_DAY, WTHR_TEM } = DefaultDataSources
  const list = listSteps(MAX_HOURS_OFFSET_VALUE, offset)
  return {
    IS_AVAIL: list(() => WTHR_IS_AVAIL),
    COND: list(getCond),
    COND_NAME: list(getCondName),
    IS_DAY: list(() => WTHR_IS_DAY),
    TEM: list(step => step + WTHR_TEM),
  }
}

export function createForecastDaysData(offset = 0): Forecast<ForecastDaysSource> {
  const { WTHR_IS_AVAIL, WTHR_CHANCE_PPTN, WTHR_DAY_TEM_LOW, WTHR_DAY_TEM_HIGH } = DefaultDataSources
  const list = listSteps(MAX_DAYS_OFFSET_VALUE, offset)
  return {
    IS_AVAIL: list(() => WTHR_IS_AVAIL),
    COND_DAY: list(getCond),
    COND_DAY_NAME: list(getCondName),
    COND_NIGHT: list(getCond),
    COND_NIGHT_NAME: list(getCondName),
    TEM_HIGH: list(step => step + WTHR_DAY_TEM_HIGH),
    TEM_LOW: list(step => step + WTHR_DAY_TEM_LOW),
    CHANCE_PPTN: list(step => (step * 10 + WTHR_CHANCE_PPTN) % 100),
    CHANCE_PPTN_NIGHT: list(step => ((step + 1) * 10 + WTHR_CHANCE_PPTN) % 100),
  }
}

/** The forecasts of the previews, keyed by `WTHR_PREVIEW_TYPE`. */
export const PredefinedForecastHoursPreviewData = { 1: createForecastHoursData(), 2: createForecastHoursData(2) }
export const PredefinedForecastDaysPreviewData = { 1: createForecastDaysData(), 2: createForecastDaysData(2) }

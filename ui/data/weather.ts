import type { DataSources } from '../../share/types/dataSources'
import { clamp } from '../../share/util/math'
import { WEATHER_CONDITION_TEXT_IDS } from './weatherConditions'

/** Bounds of the day's lowest and highest temperature, in either unit. */
export const TEMPERATURE_UNIT_MIN = -150
export const TEMPERATURE_UNIT_MAX = 150

const CELSIUS = 1

/** At the place of each condition's number. */
export const WEATHER_CONDITION_NAME = [
  'UNKNOWN_VALUE',
  'CLEAR',
  'CLOUDY',
  'FOG',
  'HEAVY_RAIN',
  'HEAVY_SNOW',
  'RAIN',
  'SNOW',
  'SUNNY',
  'THUNDERSTORM',
  'SLEET',
  'LIGHT_SNOW',
  'LIGHT_RAIN',
  'MIST',
  'PARTLY_CLOUDY',
  'WINDY',
] as const

export type WeatherConditionName = (typeof WEATHER_CONDITION_NAME)[number]

export function isWeatherConditionNameType(value: unknown): value is WeatherConditionName {
  return WEATHER_CONDITION_NAME.some(name => name === value)
}

/** The Text ID of the condition's localized name. */
export function getWeatherConditionNameTextId(name: unknown): string | undefined {
  return isWeatherConditionNameType(name) ? WEATHER_CONDITION_TEXT_IDS[WEATHER_CONDITION_NAME.indexOf(name)] : undefined
}

/** A number that is no condition has no name. */
export function getWeatherConditionInfo(condition: number): Pick<DataSources, 'WTHR_COND' | 'WTHR_COND_NAME'> {
  return { WTHR_COND: condition, WTHR_COND_NAME: WEATHER_CONDITION_NAME[condition] }
}

type TemperatureInfo = Pick<DataSources, 'WTHR_TEM' | 'WTHR_DAY_TEM_LOW' | 'WTHR_DAY_TEM_HIGH'>

/** Keeps the lowest below the highest and the current temperature between them. */
export function getWeatherTemperatureInfo(current: number, low: number, high: number): TemperatureInfo {
  return {
    WTHR_TEM: clamp(current, low, high),
    WTHR_DAY_TEM_LOW: clamp(low, TEMPERATURE_UNIT_MIN, high),
    WTHR_DAY_TEM_HIGH: clamp(high, low === high ? low + 1 : low, TEMPERATURE_UNIT_MAX),
  }
}

/** The temperatures come in the other unit. 1 is Celsius, 2 Fahrenheit. */
export function convertTemperatureUnitInfo(
  targetUnit: number,
  { value, low, high }: { value: number; low: number; high: number },
): TemperatureInfo & Pick<DataSources, 'WTHR_TEM_UNIT'> {
  const convert = targetUnit === CELSIUS ? convertFahrenheitToCelsius : convertCelsiusToFahrenheit
  return {
    WTHR_TEM_UNIT: targetUnit,
    WTHR_TEM: convert(value),
    WTHR_DAY_TEM_LOW: convert(low),
    WTHR_DAY_TEM_HIGH: convert(high),
  }
}

export function convertCelsiusToFahrenheit(celsius: number): number {
  return Math.round(celsius * 1.8 + 32)
}

export function convertFahrenheitToCelsius(fahrenheit: number): number {
  return Math.round((fahrenheit - 32) / 1.8)
}

export function getWeatherChanceOfPrecipitation(percent: number): Pick<DataSources, 'WTHR_CHANCE_PPTN'> {
  return { WTHR_CHANCE_PPTN: percent }
}

export function getWeatherUVIndexInfo(index: number): Pick<DataSources, 'WTHR_UV_INDEX'> {
  return { WTHR_UV_INDEX: index }
}

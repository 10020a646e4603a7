import type { DataSources } from '../../share/types/dataSources'
import { clamp } from '../../share/util/math'

/** Bounds of the day's lowest and highest temperature, in either unit. */
export const TEMPERATURE_UNIT_MIN = -150
export const TEMPERATURE_UNIT_MAX = 150

const CELSIUS = 1

/** The Text ID of each condition's localized name, in the order of the conditions' numbers. */
const WEATHER_CONDITION_NAME_TEXT_ID = {
  UNKNOWN_VALUE: 'weather_condition_unknown',
  CLEAR: 'weather_condition_clear',
  CLOUDY: 'weather_condition_cloudy',
  FOG: 'weather_condition_fog',
  HEAVY_RAIN: 'weather_condition_heavy_rain',
  HEAVY_SNOW: 'weather_condition_heavy_snow',
  RAIN: 'weather_condition_rain',
  SNOW: 'weather_condition_snow',
  SUNNY: 'weather_condition_sunny',
  THUNDERSTORM: 'weather_condition_thunderstorm',
  SLEET: 'weather_condition_sleet',
  LIGHT_SNOW: 'weather_condition_light_snow',
  LIGHT_RAIN: 'weather_condition_light_rain',
  MIST: 'weather_condition_mist',
  PARTLY_CLOUDY: 'weather_condition_partly_cloudy',
  WINDY: 'weather_condition_windy',
} as const

type WeatherConditionName = keyof typeof WEATHER_CONDITION_NAME_TEXT_ID

/** The names of the conditions, at the places of their numbers. */
export const WEATHER_CONDITION_NAME = Object.keys(WEATHER_CONDITION_NAME_TEXT_ID) as readonly WeatherConditionName[]

export function isWeatherConditionNameType(value: unknown): value is WeatherConditionName {
  return typeof value === 'string' && Object.hasOwn(WEATHER_CONDITION_NAME_TEXT_ID, value)
}

export function getWeatherConditionNameTextId(name: unknown): string | undefined {
  return isWeatherConditionNameType(name) ? WEATHER_CONDITION_NAME_TEXT_ID[name] : undefined
}

/** A condition with its name, which a number that is no condition lacks. */
export function getWeatherConditionInfo(condition: number): Pick<DataSources, 'WTHR_COND' | 'WTHR_COND_NAME'> {
  return { WTHR_COND: condition, WTHR_COND_NAME: WEATHER_CONDITION_NAME[condition] }
}

type TemperatureInfo = Pick<DataSources, 'WTHR_TEM' | 'WTHR_DAY_TEM_LOW' | 'WTHR_DAY_TEM_HIGH'>

/**
 * Keeps the lowest below the highest and the current temperature between them, also when a change of the unit has
 * brought them out of their range.
 */
export function getWeatherTemperatureInfo(current: number, lowest: number, highest: number): TemperatureInfo {
  const low = clamp(lowest, TEMPERATURE_UNIT_MIN, TEMPERATURE_UNIT_MAX)
  const high = clamp(highest, TEMPERATURE_UNIT_MIN, TEMPERATURE_UNIT_MAX)
  return {
    WTHR_TEM: clamp(current, low, high),
    WTHR_DAY_TEM_LOW: Math.min(low, high),
    WTHR_DAY_TEM_HIGH: clamp(high, low === high ? low + 1 : low, TEMPERATURE_UNIT_MAX),
  }
}

/** Converts temperatures that come in the other unit. 1 is Celsius, 2 Fahrenheit. */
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

/*
 * Rewrites the bracketed tags and forecast calls of an expression into the names or fixed values
 * that the target profile can evaluate. Tags are replaced first, then the calls. In both steps, a
 * fixed value for something the profile lacks takes precedence over a converted name. The forecast
 * prefixes are also what the format version check searches for, so both have to change together.
 */
import type { ProfileType } from '../../../share/types/projectDocument'
import { getOwn } from '../../../share/util/objects'
import { DefaultDeprecatedDataSources } from '../../data/dataSources'
import { FUNCTION_SOURCE_TYPE_KEYS } from '../../data/expression/functions'
import { removeQuotes } from '../../data/expression/quotes'
import { ConvertedDataSource, isActiveDataSource } from '../../data/expression/sourceNames'
import { getUnsupportedDataSources, getUnsupportedFunctions } from '../../data/unsupportedDataSources'
import type { ConversionContext } from '../context'

/** Sources that report numbers outside their range when they have nothing to say. */
const DataSourceToCorrect: Readonly<Record<string, string>> = {
  WTHR_UV_INDEX: '(([WEATHER.UV_INDEX] > 11 || [WEATHER.UV_INDEX] < 0) ? 0 : [WEATHER.UV_INDEX])',
}

/**
 * Keys are in upper case because convertForecast raises its arguments before the lookup.
 */
const ConvertedForecastDataSource: Readonly<Record<string, string>> = {
  IS_AVAIL: 'IS_AVAILABLE',
  IS_DAY: 'IS_DAY',
  TEM: 'TEMPERATURE',
  COND: 'CONDITION',
  COND_NAME: 'CONDITION_NAME',
  COND_DAY: 'CONDITION_DAY',
  COND_DAY_NAME: 'CONDITION_DAY_NAME',
  COND_NIGHT: 'CONDITION_NIGHT',
  COND_NIGHT_NAME: 'CONDITION_NIGHT_NAME',
  TEM_LOW: 'TEMPERATURE_LOW',
  TEM_HIGH: 'TEMPERATURE_HIGH',
  CHANCE_PPTN_NIGHT: 'CHANCE_OF_PRECIPITATION_NIGHT',
  CHANCE_PPTN: 'CHANCE_OF_PRECIPITATION',
}

export const ConvertedSourceTypeFunction = { forecastHours: 'WEATHER.HOURS', forecastDays: 'WEATHER.DAYS' } as const

/**
 * A tag is word characters only, so a dotted name that is already converted, such as
 * [WEATHER.CONDITION], is left alone.
 */
const REGEXP_DATA_SOURCE = /\[\s*(\w+)\s*]/g
const REGEXP_SOURCE_FUNCTION_EXPRESSION = new RegExp(`(${FUNCTION_SOURCE_TYPE_KEYS.join('|')})\\s*\\(([^)]*)\\)`, 'g')

/** Names the tags and forecasts of an expression as the watch does. Unknown tags stay as they are. */
export function convertDataSource({ profileType }: ConversionContext, text: string): string {
  return text
    .replace(REGEXP_DATA_SOURCE, (written, tag: string) => convertTag(profileType, tag) ?? written)
    .replace(REGEXP_SOURCE_FUNCTION_EXPRESSION, (_call, name: keyof typeof ConvertedSourceTypeFunction, list: string) =>
      convertForecast(profileType, name, list),
    )
}

function convertTag(profileType: ProfileType, tag: string): string | undefined {
  const fixedValue = getOwn(getUnsupportedDataSources(profileType), tag)
  // Compared with undefined because 0, false and an empty text are valid fixed values.
  if (fixedValue !== undefined) {
    return writeValue(fixedValue)
  }
  // The own-property check keeps a tag such as constructor from finding an inherited member.
  if (Object.hasOwn(DataSourceToCorrect, tag)) {
    return DataSourceToCorrect[tag]
  }
  if (isActiveDataSource(tag)) {
    return `[${ConvertedDataSource[tag]}]`
  }
  const retiredValue = getOwn(DefaultDeprecatedDataSources, tag)
  return retiredValue === undefined ? undefined : writeValue(retiredValue)
}

function convertForecast(profileType: ProfileType, name: keyof typeof ConvertedSourceTypeFunction, list: string) {
  const parts = list.split(',').map(part => removeQuotes(part.trim()).toUpperCase())
  const getFixedValue = getUnsupportedFunctions(profileType)?.[name]
  if (getFixedValue) {
    return String(getFixedValue(Number(parts[0]), parts[1] ?? ''))
  }
  // Arguments without an entry pass through, which keeps the index: forecastDays(2, "TEM_HIGH")
  // becomes [WEATHER.DAYS.2.TEMPERATURE_HIGH].
  const path = parts.map(part => getOwn(ConvertedForecastDataSource, part) ?? part)
  return `[${[ConvertedSourceTypeFunction[name], ...path].join('.')}]`
}

/**
 * Booleans are written as 1 or 0.
 */
const writeValue = (value: string | number | boolean): string =>
  String(typeof value === 'boolean' ? Number(value) : value)

import type { DataSources, DataSourceTag } from '../../share/types/dataSources'
import type { ProfileType } from '../../share/types/projectDocument'
import { DefaultDataSources } from './dataSources'

type ForecastFunction = (step: number, source: string) => number | string

/** The values that a phone does not supply, with their stand-ins in a phone project. */
const PHONE_DATA_SOURCES = {
  HR: 0,
  HR_Z: '0',
  SC: 0,
  SC_GOAL: 0,
  SC_PER: 0,
  UNREAD_NC: 0,
  FIRST_DAY_WEEK: 1,
  WTHR_IS_AVAIL: false,
  WTHR_IS_DAY: false,
  WTHR_TEM_UNIT: 1,
  WTHR_TEM: 0,
  WTHR_DAY_TEM_LOW: 0,
  WTHR_DAY_TEM_HIGH: 0,
  WTHR_COND: 0,
  WTHR_COND_NAME: 'UNKNOWN_VALUE',
  WTHR_CHANCE_PPTN: 0,
  WTHR_UV_INDEX: 0,
  WTHR_LAST_UPDATED: 0,
} as const satisfies Partial<DataSources>

const getPhoneForecast: ForecastFunction = (_step, source) => (source.includes('NAME') ? 'UNKNOWN_VALUE' : 0)

const PHONE_FUNCTIONS = { forecastDays: getPhoneForecast, forecastHours: getPhoneForecast }

export function getUnsupportedDataSources(profileType: ProfileType): typeof PHONE_DATA_SOURCES | undefined {
  return profileType === 'mobile' ? PHONE_DATA_SOURCES : undefined
}

/** The first values of the same data sources in previews of a watch, which supplies them. */
export const getWatchOnlyDataSources = (): Partial<DataSources> =>
  Object.fromEntries(Object.entries(DefaultDataSources).filter(([tag]) => Object.hasOwn(PHONE_DATA_SOURCES, tag)))

export function isUnsupportedDataSource(profileType: ProfileType, tag: DataSourceTag): boolean {
  return Object.hasOwn(getUnsupportedDataSources(profileType) ?? {}, tag)
}

export function getUnsupportedFunctions(profileType: ProfileType): typeof PHONE_FUNCTIONS | undefined {
  return profileType === 'mobile' ? PHONE_FUNCTIONS : undefined
}

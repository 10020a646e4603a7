/** The language, place and calendar in which a moment is read. A missing field means the platform's own. */
export interface TimeOption {
  /** As `Intl` takes it, such as "en-US". */
  locale?: string
  /** Such as "Europe/Berlin". */
  timeZone?: string
  /** A Unicode calendar identifier, such as "islamic-civil". */
  calendar?: string
}

/** Every value that a watch derives from its clock, named by the tags that designers write in expressions. */
export interface TotalTimeInfo {
  /** Milliseconds since 1970-01-01 00:00 UTC. */
  UTC_TS: number
  MSEC: number
  SEC: number
  SEC_Z: string
  SEC_MSEC: number
  SEC_IN_DAY: number
  MIN: number
  MIN_Z: string
  MIN_SEC: number
  HOUR_0_11: number
  HOUR_0_11_Z: string
  HOUR_0_11_MIN: number
  HOUR_1_12: number
  HOUR_1_12_Z: string
  HOUR_1_12_MIN: number
  HOUR_0_23: number
  HOUR_0_23_Z: string
  HOUR_0_23_MIN: number
  HOUR_1_24: number
  HOUR_1_24_Z: string
  HOUR_1_24_MIN: number
  /** Day, month and year are those of the option's calendar. */
  DAY_1_31: number
  DAY_1_31_Z: string
  DAY_1_31_HOUR: number
  /** 1 Sunday to 7 Saturday. */
  DAY_WEEK: number
  DAY_WEEK_F: string
  DAY_WEEK_S: string
  /** Gregorian, as are the next field and the week numbers' year. */
  DAY_IN_YEAR: number
  DAYS_IN_MON: number
  MON: number
  MON_Z: string
  MON_F: string
  MON_S: string
  MON_DAY: number
  YEAR: number
  YEAR_S: string
  YEAR_MON: number
  /** ISO 8601, 1 to 53. */
  WEEK_IN_YEAR: number
  /** 0 for the days before the first week that holds at least four days of the month. */
  WEEK_IN_MON: number
  TMZN_ABB: string
  /** Hours, such as "+5.75". */
  TMZN_OFS: string
  TMZN_OFS_WITH_DST: string
  TMZN_ID: string
  IS_AFTNOON: boolean
  AMPM: string
  /** The place of "AM" or "PM": 0 before the hour, 1 after it, -1 where the locale writes neither. */
  AMPM_PO: number
  IS_DST: boolean
  /** 0 new moon to 7 morning crescent. */
  MOON_TY: number
  MOON_TY_NAME: string
  /** 0 new moon, 14 full moon, up to 28. */
  MOON_PO: number
  /** Such as "en_US". */
  LANG_LOC: string
  WTHR_LAST_UPDATED: number
  /** 1 Sunday, 2 Monday. */
  FIRST_DAY_WEEK: number
}

/** The simulated values of all data sources. The record is flat and can be written as JSON. */
export interface DataSources extends TotalTimeInfo {
  IS_24H: boolean
  BATT_PER: number
  BATT_IS_CHARGE: boolean
  BATT_IS_LOW: boolean
  BATT_TEM_C: number
  BATT_TEM_F: number
  UNREAD_NC: number
  IS_ACC: boolean
  ACC_X: number
  ACC_Y: number
  ACC_Z: number
  ACC_A_X: number
  ACC_A_Y: number
  ACC_A_Z: number
  ACC_A_XY: number
  HR: number
  HR_Z: string
  /** The three measuring fields are offered no more, but expressions of older documents name them. */
  HR_IS_MEASURING: boolean
  HR_MEASURE_RESULT: boolean
  HR_LAST_MEASURED_TIME: number
  SC: number
  SC_GOAL: number
  SC_PER: number
  WTHR_IS_AVAIL: boolean
  WTHR_IS_DAY: boolean
  WTHR_TEM: number
  WTHR_DAY_TEM_LOW: number
  WTHR_DAY_TEM_HIGH: number
  /** 1 Celsius, 2 Fahrenheit. */
  WTHR_TEM_UNIT: number
  WTHR_COND: number
  /** Missing for a condition that has no name. */
  WTHR_COND_NAME?: string
  WTHR_CHANCE_PPTN: number
  WTHR_UV_INDEX: number
  /** The forecast that previews show, 1 or 2. Expressions can't name it. */
  WTHR_PREVIEW_TYPE: number
}

export type DataSourceTag = keyof DataSources

export type DataSourceValue = number | boolean | string

import type { ProfileType } from '../../../share/types/projectDocument'
import { memoize } from '../../../share/util/memoize'
import { PHASE_NAMES } from '../time/moonPhase'
import { WEATHER_CONDITION_NAME } from '../weather'
import { type FieldKind, filterGroups, type OptionGroup, type OptionProfile, type TagOption } from './tagGroups'

type Row = readonly [
  tag: string,
  description: string,
  range: string,
  examples: string,
  type: TagOption['type'],
  profile: OptionProfile,
]

const RULE = '--------------------'
const lines = (...texts: string[]) => texts.join('\n')
const numbered = (names: readonly string[]) => names.map((name, index) => `${index} : ${name}`)

const MOON_POSITIONS = lines(
  '0 ~ 28',
  RULE,
  '0 ~ 0.5: New Moon',
  '0.5 ~ 6.5 : Evening Crescent',
  '7 : First Quarter',
  '7.5 ~ 13.5 : Waxing Gibbous',
  '14 : Full Moon',
  '14.5 ~ 20.5 : Waning Gibbous',
  '21 : Last Quarter',
  '21.5 ~ 27.5 : Morning Crescent',
  '27.5 ~ 28 : New Moon',
)
const MOON_TYPES = lines('0 ~ 7', RULE, ...numbered(PHASE_NAMES))
const CONDITIONS = lines('0 ~ 15', RULE, ...numbered(WEATHER_CONDITION_NAME))

// biome-ignore format: one tag a line
const DATE_AND_TIME: readonly Row[] = [
  ['UTC_TS', 'Timestamp as UTC milliseconds from the epoch.', '', '1256953732', 'number', 'ALL'],
  ['MSEC', 'Millisecond', '0 ~ 999', '123', 'number', 'ALL'],
  ['SEC', 'Second in minute', '0 ~ 59', '12', 'number', 'ALL'],
  ['SEC_Z', 'Second in minute (leading zero)', '00 ~ 59', '03', 'string', 'ALL'],
  ['SEC_MSEC', 'Second in minute with millisecond', '0.0 ~ 59.999', '1.234', 'number', 'ALL'],
  ['SEC_IN_DAY', 'Seconds in day', '0 ~ 86,399', '12345', 'number', 'ALL'],
  ['MIN', 'Minute in hour', '0 ~ 59', '3', 'number', 'ALL'],
  ['MIN_Z', 'Minute in hour (leading zero)', '00 ~ 59', '03', 'string', 'ALL'],
  ['MIN_SEC', 'Minute in hour with second', '0.0 ~ 59.999', '1.234', 'number', 'ALL'],
  ['HOUR_0_11', 'Hour(0-11) in day', '0 ~ 11', '3', 'number', 'ALL'],
  ['HOUR_0_11_Z', 'Hour(0-11) in day (leading zero)', '00 ~ 11', '03', 'string', 'ALL'],
  ['HOUR_0_11_MIN', 'Hour(0-11) in day with minute', '0.0 ~ 11.999', '1.234', 'number', 'ALL'],
  ['HOUR_1_12', 'Hour(1-12) in day', '1 ~ 12', '3', 'number', 'ALL'],
  ['HOUR_1_12_Z', 'Hour(1-12) in day (leading zero)', '01 ~ 12', '03', 'string', 'ALL'],
  ['HOUR_1_12_MIN', 'Hour(1-12) in day with minute', '1.0 ~ 12.999', '1.234', 'number', 'ALL'],
  ['HOUR_0_23', 'Hour(0-23) in day', '0 ~ 23', '3', 'number', 'ALL'],
  ['HOUR_0_23_Z', 'Hour(0-23) in day (leading zero)', '00 ~ 23', '03', 'string', 'ALL'],
  ['HOUR_0_23_MIN', 'Hour(0-23) in day with minute', '0.0 ~ 23.999', '1.234', 'number', 'ALL'],
  ['HOUR_1_24', 'Hour(1-24) in day', '1 ~ 24', '3', 'number', 'ALL'],
  ['HOUR_1_24_Z', 'Hour(1-24) in day (leading zero)', '01 ~ 24', '03', 'string', 'ALL'],
  ['HOUR_1_24_MIN', 'Hour(1-24) in day with minute', '1.0 ~ 24.999', '1.234', 'number', 'ALL'],
  ['DAY_1_31', 'Day(1-31) in month', '1 ~ 31', '3', 'number', 'ALL'],
  ['DAY_1_31_Z', 'Day(1-31) in month (leading zero)', '01 ~ 31', '13', 'string', 'ALL'],
  ['DAY_1_31_HOUR', 'Day(1-31) in month with hour', '1.0 ~ 31.999', '1.234', 'number', 'ALL'],
  ['DAY_WEEK', 'Day of week', '1(Sunday) ~ 7(Saturday)', '3', 'number', 'ALL'],
  ['DAY_WEEK_F', 'Day of week (Full)', 'Sunday ~ Saturday', 'Wednesday', 'string', 'ALL'],
  ['DAY_WEEK_S', 'Day of week (Short)', 'Sun ~ Sat', 'Wed', 'string', 'ALL'],
  ['DAY_IN_YEAR', 'Day in year', '1 ~ 365', '123', 'number', 'ALL'],
  ['DAYS_IN_MON', 'Days in the current month', '28 ~ 31', '31', 'number', 'ALL'],
  ['MON', 'Month in year', '1 ~ 12', '3', 'number', 'ALL'],
  ['MON_Z', 'Month in year (leading zero)', '01 ~ 12', '03', 'string', 'ALL'],
  ['MON_F', 'Full text of Month in year', 'January ~ December', 'November', 'string', 'ALL'],
  ['MON_S', 'Short text of Month in year', 'Jan ~ Dec', 'Nov', 'string', 'ALL'],
  ['MON_DAY', 'Month with day', '1.0 ~ 12.999', '11.111', 'number', 'ALL'],
  ['YEAR', 'Year', '1902 ~ 2100', '2021', 'number', 'ALL'],
  ['YEAR_S', 'Short text of year represented by 2 digits', '00 ~ 99', '21', 'number', 'ALL'],
  ['YEAR_MON', 'Year with month', '', '2021.307', 'number', 'ALL'],
  ['WEEK_IN_YEAR', 'Week in year', '1 ~ 53', '24', 'number', 'ALL'],
  ['WEEK_IN_MON', 'Week in month', '0 ~ 5', '2', 'number', 'ALL'],
  ['IS_24H', 'Whether the system uses 24-hour format', '0(12-Hour), 1(24-Hour)', '0', 'number', 'ALL'],
  ['IS_DST', 'Whether the system uses Daylight Saving Time.', '0(NO), 1(YES)', '0', 'number', 'ALL'],
  ['TMZN_ABB', 'Timezone abbreviation', '', 'PST', 'string', 'ALL'],
  ['TMZN_OFS', 'Timezone offset, the difference in hours and minutes from UTC based on standard time', '-12 ~ +14', '+9', 'number', 'ALL'],
  ['TMZN_OFS_WITH_DST', 'Timezone offset, modified in case of daylight savings time', '-12 ~ +14', '-7', 'number', 'ALL'],
  ['TMZN_ID', 'ID of timezone(ex. Asia/Seoul)', '', 'Asia/Seoul', 'string', 'ALL'],
  ['IS_AFTNOON', 'Whether the hour is before or after noon', '0(AM), 1(PM)', '0', 'number', 'ALL'],
  ['AMPM_PO', 'Position of AM/PM string', '-1(Unknown), 0(First), 1(Last)', '0', 'number', 'ALL'],
  ['AMPM', 'AM/PM String formatted with system locale', 'AM / PM', 'AM', 'string', 'ALL'],
  ['FIRST_DAY_WEEK', 'First day of week', '1(Sunday) - 7(Saturday)', '1 in US, 2 in France', 'number', 'watch'],
]
// biome-ignore format: one tag a line
const GENERAL_SETTING: readonly Row[] = [
  ['LANG_LOC', 'String representation of the system locale object, consisting of language, country, variant, script, and extensions(ex. en_US)', '', 'ko_KR', 'string', 'ALL'],
]
// biome-ignore format: one tag a line
const DEVICE_INFORMATION: readonly Row[] = [
  ['BATT_PER', 'Current battery percentage', '0 ~ 100', '50', 'number', 'ALL'],
  ['BATT_IS_CHARGE', 'Whether the battery is charging', '0(NO), 1(YES)', '1', 'number', 'ALL'],
  ['BATT_IS_LOW', 'Whether the battery of the watch is low and not charging', '0(NO), 1(YES)', '0', 'number', 'ALL'],
  ['BATT_TEM_C', 'Current battery Temperature (°C)', '', '28.8', 'number', 'ALL'],
  ['BATT_TEM_F', 'Current battery Temperature (°F)', '', '83.84', 'number', 'ALL'],
  ['UNREAD_NC', 'Count of unread notifications on device', '', '3', 'number', 'watch'],
]
// biome-ignore format: one tag a line
const SENSOR: readonly Row[] = [
  ['IS_ACC', 'Whether the device has an accelerometer sensor', '0(NO), 1(YES)', '1', 'number', 'ALL'],
  ['ACC_X', 'Acceleration on the x-axis', '', '', 'number', 'ALL'],
  ['ACC_Y', 'Acceleration on the y-axis', '', '', 'number', 'ALL'],
  ['ACC_Z', 'Acceleration on the z-axis', '', '', 'number', 'ALL'],
  ['ACC_A_X', 'Acceleration angle on the x-axis', '-90.0 ~ 90.0', '', 'number', 'ALL'],
  ['ACC_A_Y', 'Acceleration angle on the y-axis', '-90.0 ~ 90.0', '', 'number', 'ALL'],
  ['ACC_A_Z', 'Acceleration angle on the z-axis', '-90.0 ~ 90.0', '', 'number', 'ALL'],
  ['ACC_A_XY', 'Angle X + Angle Y', '-180.0 ~ 180.0', '', 'number', 'ALL'],
]
// biome-ignore format: one tag a line
const HEALTH: readonly Row[] = [
  ['HR', 'Heart Rate', '0 ~ 240', '60', 'number', 'watch'],
  ['HR_Z', 'Heart Rate(leading zero)', '', '00 80 120', 'number', 'watch'],
  ['SC', 'Step Count', '0 ~ ', '1000', 'number', 'watch'],
  ['SC_GOAL', 'Set Goal of Step Count', '1 ~ 20000', '20000', 'number', 'watch'],
  ['SC_PER', 'Current percentage to Goal of Step count', '0 ~ 100', '90', 'number', 'watch'],
]
// biome-ignore format: one tag a line
const MOONPHASE: readonly Row[] = [
  ['MOON_PO', 'Position of moon phase', MOON_POSITIONS, '14', 'number', 'ALL'],
  ['MOON_TY', 'Type of moon phase', MOON_TYPES, '2', 'number', 'ALL'],
  ['MOON_TY_NAME', 'Name of type', lines(...PHASE_NAMES), 'First Quarter', 'string', 'ALL'],
]
// biome-ignore format: one tag a line
const WEATHER: readonly Row[] = [
  ['WTHR_IS_AVAIL', 'Rendering possiablity of weather data', '0(Unavailable), 1(Available)', '1', 'number', 'watch'],
  ['WTHR_IS_DAY', 'Status of day or night', '0(Night Time), 1(Day Time)', '1', 'number', 'watch'],
  ['WTHR_TEM_UNIT', 'Temperature unit', '1(℃), 2(℉)', '1', 'number', 'watch'],
  ['WTHR_TEM', 'Current temperature', '', '25', 'number', 'watch'],
  ['WTHR_DAY_TEM_LOW', 'Lowest temperature for the day', '', '18', 'number', 'watch'],
  ['WTHR_DAY_TEM_HIGH', 'Highest temperature for the day', '', '30', 'number', 'watch'],
  ['WTHR_COND', 'Condition of weather', CONDITIONS, '8', 'number', 'watch'],
  ['WTHR_COND_NAME', 'Name of weather condition', lines(...WEATHER_CONDITION_NAME), 'SUNNY', 'string', 'watch'],
  ['WTHR_CHANCE_PPTN', 'Chance of precipitation', '0 ~ 100', '0', 'number', 'watch'],
  ['WTHR_UV_INDEX', 'Ultraviolet index', '0 ~ 11', '3', 'number', 'watch'],
  ['WTHR_LAST_UPDATED', 'Last time the weather was updated from the provider', '', '1718946528', 'number', 'watch'],
]

type TagGroups = readonly OptionGroup<TagOption>[]

export const IcuTags: TagGroups = [createGroup('DATE AND TIME', DATE_AND_TIME)]
export const NonIcuTags: TagGroups = [
  createGroup('GENERAL SETTING', GENERAL_SETTING),
  createGroup('DEVICE INFORMATION', DEVICE_INFORMATION),
  createGroup('SENSOR', SENSOR),
  createGroup('HEALTH (※Personal data is not shown when the device is locked.)', HEALTH),
  createGroup('MOONPHASE', MOONPHASE),
  createGroup('WEATHER', WEATHER),
]
export const TextTags: TagGroups = [...IcuTags, ...NonIcuTags]
export const NumberTags: TagGroups = TextTags.map(({ label, options }) => ({
  label,
  options: options.filter(({ type }) => type === 'number'),
})).filter(({ options }) => options.length > 0)

/** The tags that the expression editor offers, always the same record for a profile. */
export const getTags = memoize((profile: ProfileType): Record<FieldKind, TagGroups> => {
  const profiles = ['ALL', profile]
  return {
    text: filterGroups(TextTags, profiles),
    number: filterGroups(NumberTags, profiles),
    icu: filterGroups(IcuTags, profiles),
  }
})

function createGroup(label: string, rows: readonly Row[]): OptionGroup<TagOption> {
  return {
    label,
    options: rows.map(([tag, description, range, examples, type, profile]) => {
      const value = `[${tag}]`
      return { label: value, value, description, range, examples, type, profile }
    }),
  }
}

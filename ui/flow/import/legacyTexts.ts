import { getOwn } from '../../../share/util/objects'

/** The whole part of the moon's position. */
export const MOON_POSITION = '([MOON_PO] - ([MOON_PO]*1000%1000/1000))'
const MONTHS_PASSED = '([MON_DAY] - 1)'

/** Formats that can be the whole text of a clock, and the texts that stand for them here. */
const CLOCK_TEXTS: Readonly<Record<string, string>> = {
  a: '[AMPM]',
  yyyy: '[YEAR]',
  y: '[YEAR]',
  yy: '[YEAR_S]',
  MMMM: '[MON_F]',
  LLLL: '[MON_F]',
  MMM: '[MON_S]',
  LLL: '[MON_S]',
  MM: '[MON_Z]',
  LL: '[MON_Z]',
  M: '[MON]',
  L: '[MON]',
  D: MONTHS_PASSED,
  dd: '[DAY_1_31_Z]',
  d: '[DAY_1_31]',
  EEEE: '[DAY_WEEK_F]',
  eeee: '[DAY_WEEK_F]',
  E: '[DAY_WEEK_S]',
  EE: '[DAY_WEEK_S]',
  EEE: '[DAY_WEEK_S]',
  e: '[DAY_WEEK_S]',
  ee: '[DAY_WEEK_S]',
  eee: '[DAY_WEEK_S]',
  ww: '[WEEK_IN_YEAR]',
  w: '[WEEK_IN_YEAR]',
  hh: '[HOUR_1_12_Z]',
  h: '[HOUR_1_12]',
  HH: '[HOUR_0_23_Z]',
  H: '[HOUR_0_23]',
  kk: '[HOUR_1_24_Z]',
  k: '[HOUR_1_24]',
  mm: '[MIN_Z]',
  m: '[MIN]',
  ss: '[SEC_Z]',
  s: '[SEC]',
  'HH : mm : ss': '[HOUR_0_23_Z] : [MIN_Z] : [SEC_Z]',
  'h : mm a': '[HOUR_1_12] : [MIN_Z] [AMPM]',
  'k : mm a,Z': '[HOUR_1_24] : [MIN_Z] [AMPM],[TMZN_OFS_WITH_DST]',
}

/** The earlier designer's tags in expressions. A tag that has no data here counts as 0. */
const SHORT_TAGS: Readonly<Record<string, string>> = {
  '[H]': '[HOUR_0_23]',
  '[m]': '[MIN]',
  '[s]': '[SEC]',
  '[d]': '[DAY_1_31]',
  '[M]': '[MON]',
  '[e]': '[DAY_WEEK]',
  '[D]': MONTHS_PASSED,
  '[y]': '[YEAR]',
  '[ba]': '[BATT_PER]',
  '[bc]': '[BATT_IS_CHARGE]',
  '[bl]': '[BATT_IS_LOW]',
  '[st]': '[SC_PER]',
  '[sc]': '[SC]',
  '[sg]': '[SC_GOAL]',
  '[sp]': '0',
  '[cal]': '0',
  '[kcal]': '0',
  '[md]': '0',
  '[hr]': '[HR]',
  '[wi]': '0',
  '[ci]': '0',
  '[fl]': '0',
  '[mp]': MOON_POSITION,
}

/** A clock's text is a date format, of which only those of the table are known; any other text stays. */
export function convertText(tagName: string, text: string): string | undefined {
  const converted = tagName === 'digitalclock' ? getOwn(CLOCK_TEXTS, text) : undefined
  return (converted ?? text) || undefined
}

/** Tags that are not in the table stay. */
export function tagExpressionTextConverter(text?: string): string {
  return (text ?? '').replace(/\[\w+\]/g, tag => getOwn(SHORT_TAGS, tag) ?? tag)
}

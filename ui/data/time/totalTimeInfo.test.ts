/*
 * Checks the record of time fields computed for a moment, with the machine set to Europe/Berlin.
 * The cases go from clock and date fractions through week numbers to options that change the zone,
 * the locale or the calendar, and end with options the platform rejects.
 */
import { expect, test, vi } from 'vitest'
import { getTotalTimeInfo } from './totalTimeInfo'

// The machine has summer time from 29 March 2026, at 2 in the morning, to 25 October.
vi.hoisted(() => {
  process.env.TZ = 'Europe/Berlin'
})

const ENGLISH = { locale: 'en-US' }

// Only the fields named in a row are compared, but those exactly, so fractions are expected at
// seven decimals: MON_DAY on 31 March is 3 + 30/31 = 3.9677419. That row also guards the day
// count: 29 March has 23 hours, so whole 24-hour days since 1 January would come out one short of
// day 90.
test.each([
  [
    'half an hour after midnight',
    new Date(2026, 4, 3, 0, 30),
    {
      HOUR_0_23: 0,
      HOUR_0_11: 0,
      HOUR_1_12: 12,
      HOUR_1_24: 24,
      HOUR_0_11_MIN: 0.5,
      HOUR_1_12_MIN: 12.5,
      HOUR_0_23_MIN: 0.5,
      HOUR_1_24_MIN: 24.5,
      HOUR_1_24_Z: '24',
      IS_AFTNOON: false,
      AMPM: 'AM',
      AMPM_PO: 1,
    },
  ],
  [
    'noon',
    new Date(2026, 4, 3, 12),
    { HOUR_0_23: 12, HOUR_0_11: 0, HOUR_0_11_MIN: 0, HOUR_1_12: 12, HOUR_1_24: 12, IS_AFTNOON: true, AMPM: 'PM' },
  ],
  [
    'fractions',
    new Date(2026, 11, 28, 10, 8, 32, 372),
    {
      SEC_MSEC: 32.372,
      MIN_SEC: 8.5333333,
      HOUR_0_23_MIN: 10.1333333,
      DAY_1_31_HOUR: 28.4166667,
      YEAR_MON: 2026.9166667,
      SEC_IN_DAY: 36512,
      MIN_Z: '08',
    },
  ],
  ['the last day of a leap year', new Date(2024, 11, 31), { DAY_IN_YEAR: 366, DAYS_IN_MON: 31 }],
  ['summer time', new Date(2026, 2, 31), { DAY_IN_YEAR: 90, MON_DAY: 3.9677419, IS_DST: true }],
  ['winter time', new Date(2026, 2, 29, 1, 59), { DAY_IN_YEAR: 88, IS_DST: false }],
])('%s', (_name, moment, expected) => expect(getTotalTimeInfo(moment, ENGLISH)).toMatchObject(expected))

// An ISO week belongs to the year that holds its Thursday: 1 January 2021 is a Friday and still in
// week 53, while 30 December 2024 is a Monday and already in week 1.
test.each([
  ['2021-01-01', 53],
  ['2021-01-04', 1],
  ['2026-03-29', 13],
  ['2026-03-30', 14],
  ['2026-12-31', 53],
  ['2024-12-30', 1],
])('%s is in ISO week %d', (date, week) => {
  // A date with a time but no zone is read as local time; a date alone would be read as UTC.
  expect(getTotalTimeInfo(new Date(`${date}T12:00`)).WEEK_IN_YEAR).toBe(week)
})

// Weeks start on Monday, and the first counts as 1 only with at least four days in the month. From
// a Thursday it has four; from a Friday only three, which get 0.
test.each([
  ['Thursday', 2026, 1, [1, 1, 1, 1, 2]],
  ['Friday', 2026, 5, [0, 0, 0, 1, 1]],
  ['Sunday', 2026, 3, [0, 1, 1, 1, 1]],
])('the first days of a month that begins on a %s are in the weeks of the month', (_weekday, year, month, weeks) => {
  expect([1, 2, 3, 4, 5].map(day => getTotalTimeInfo(new Date(year, month - 1, day)).WEEK_IN_MON)).toEqual(weeks)
})

test('another zone moves the clock, the names and the day, but neither the moment nor the moon', () => {
  const moment = new Date('2026-07-01T15:30:45.250Z')
  const here = getTotalTimeInfo(moment, ENGLISH)
  const nepal = getTotalTimeInfo(moment, { ...ENGLISH, timeZone: 'Asia/Kathmandu' })
  const seoul = getTotalTimeInfo(moment, { locale: 'ko-KR', timeZone: 'Asia/Seoul' })
  // 15:30 UTC plus 5:45 is 21:15 in Nepal; plus 9 hours it is already 2 July in Seoul.
  expect(nepal).toMatchObject({ HOUR_0_23: 21, MIN: 15, SEC: 45, MSEC: 250, TMZN_OFS: '+5.75', TMZN_ABB: 'NPT' })
  expect(seoul).toMatchObject({ HOUR_0_23: 0, DAY_1_31: 2, DAY_WEEK: 5, DAY_WEEK_F: '목요일', LANG_LOC: 'ko_KR' })
  expect(seoul).toMatchObject({ AMPM_PO: 0, UTC_TS: here.UTC_TS, MOON_PO: here.MOON_PO })
})

test('the clock follows a zone through its change to summer time, however the moments come', () => {
  const getClock = (time: string) => {
    const info = getTotalTimeInfo(new Date(time), { timeZone: 'America/New_York' })
    return `${info.HOUR_0_23_Z}:${info.MIN_Z}`
  }
  // New York changes at 07:00 UTC. Stepping back to 06:59 after it would show 02:59 if the offset
  // of the previous call were reused.
  expect(['2026-03-08T07:00Z', '2026-03-08T06:59Z', '2026-03-08T07:01Z'].map(getClock)).toEqual([
    '03:00',
    '01:59',
    '03:01',
  ])
})

test('day, month and year are those of the calendar, the day of the year is not', () => {
  const moment = new Date(2026, 11, 22, 10)
  // DAY_IN_YEAR and DAYS_IN_MON still count by 22 December: 365 - 9 = 356, and 31 days.
  expect(getTotalTimeInfo(moment, { ...ENGLISH, calendar: 'islamic-civil' })).toMatchObject({
    DAY_1_31: 12,
    MON: 7,
    MON_F: 'Rajab',
    YEAR: 1448,
    DAY_IN_YEAR: 356,
    DAYS_IN_MON: 31,
  })
})

test('what the platform rejects falls back to its defaults', () => {
  const moment = new Date(2026, 4, 3, 10)
  // All three options are invalid, so the result must equal that of a call without options.
  expect(getTotalTimeInfo(moment, { locale: 'x', timeZone: 'Mars/Olympus', calendar: '!' })).toEqual(
    getTotalTimeInfo(moment),
  )
  expect(getTotalTimeInfo(moment, { locale: 'fr' })).toMatchObject({ FIRST_DAY_WEEK: 1, LANG_LOC: 'fr', MON_F: 'mai' })
})

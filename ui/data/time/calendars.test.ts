/*
 * Checks how stored calendar and language keys are translated for `Intl`, and on which day a
 * locale's week begins.
 */
import { expect, test } from 'vitest'
import { convertValidCalendar, convertValidLocale, getFirstDayOfWeek } from './calendars'

test('stored calendars and languages become what the platform takes, unknown ones none', () => {
  // "islamic-civil" is already the platform's identifier and not a stored value, so it finds no
  // calendar.
  const calendars = ['GREGORIAN', 'ISLAMIC_CIVIL', 'ETHIOPIC_AMETE_ALEM', 'islamic-civil', undefined]
  expect(calendars.map(convertValidCalendar)).toEqual(['gregory', 'islamic-civil', 'ethioaa', undefined, undefined])
  expect(['ko_KR', 'in_ID', 'ko', 'xx_XX', undefined].map(convertValidLocale)).toEqual([
    'ko-KR',
    'in-ID',
    undefined,
    undefined,
    undefined,
  ])
})

// "en" has no region, and in "zh-Hant-TW" the second piece is the script "Hant", so both fall back
// to Sunday.
test.each([
  ['en-US', 1],
  ['fr-FR', 2],
  ['ar-EG', 1],
  ['en', 1],
  ['zh-Hant-TW', 1],
])('the week of %s begins on day %d', (locale, day) => expect(getFirstDayOfWeek(locale)).toBe(day))

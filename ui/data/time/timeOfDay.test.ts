/*
 * Covers writing a second of the day as text, reading it back from text, and rounding a share of
 * the day to minutes.
 */
import { expect, test, vi } from 'vitest'
import {
  convertFormatTimeToSecondInDay,
  convertSecondInDayToTimeInfo,
  getDateFormat,
  getMinuteAt,
  isTimeOfDay,
} from './timeOfDay'

// 90000 wraps to 3600, and 86400 wraps to hour 0, which "kk" writes as 24.
test.each([
  [0, undefined, '00:00:00'],
  [86399, undefined, '23:59:59'],
  [90000, undefined, '01:00:00'],
  [86400, 'kk:mm', '24:00'],
  [36512.9, "HH'h'", '10h'],
])('%d seconds after midnight, written as %s, are %s', (seconds, pattern, text) =>
  expect(getDateFormat(seconds, pattern)).toBe(text),
)

test('neither an unknown field nor a missing time is written', () => {
  const logError = vi.spyOn(console, 'error').mockImplementation(() => {})
  // The letter "n", the unclosed quote and NaN each throw inside the formatter, which logs once
  // and returns the fixed text.
  expect([getDateFormat(0, 'HH:nn'), getDateFormat(0, "HH'h"), getDateFormat(Number.NaN)]).toEqual(
    Array(3).fill('invalid format'),
  )
  expect(logError).toHaveBeenCalledTimes(3)
  logError.mockRestore()
})

test('an edited time text gives a time, whatever was left out', () => {
  expect(['10:08:32', '१०:०८:३२', '10:08', '', 'noon'].map(convertFormatTimeToSecondInDay)).toEqual([
    36512, 36512, 36480, 0, 0,
  ])
  expect(convertSecondInDayToTimeInfo(36512)).toEqual([10, 8, 32])
  // "10" fails because at least one colon group is required.
  expect(['10:08:32', '7:05', '10', '24:00', '10:60', '1:2:3:4'].filter(isTimeOfDay)).toEqual(['10:08:32', '7:05'])
})

test('a share of the day is told in whole minutes', () =>
  expect([100 / 28, (11 / 160) * 100].map(getMinuteAt)).toEqual([51 * 60, 99 * 60]))

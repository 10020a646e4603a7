/*
 * Pins the exact text that number forms, date skeletons, date elements and quotes turn into. Each
 * function is called directly, without evaluating an expression, so a failing row points at the
 * formatter itself.
 */
import { expect, test } from 'vitest'
import { icuText, icuTextFunction } from './icuText'
import { numberFormat } from './numberFormat'
import { getContentBetweenQuotes, removeQuotes, replaceToDoubleQuotes } from './quotes'

// Rounding can carry into the whole part: for ".##", 0.996 becomes "1.00", so the whole turns 1,
// the fraction empties and "1.0" results.
test.each([
  ['0.00', 3.2468, '3.25'],
  ['#.##', 3.2468, '3.25'],
  ['#.##', 3, '3'],
  ['#.##', 2.104, '2.10'],
  ['#.##', 2.999, '3'],
  ['0.00', 9.999, '10.00'],
  ['##.00', 5.1, '5.10'],
  ['000', 7, '007'],
  ['00', 123, '123'],
  ['#', 2.5, '3'],
  ['0', -0.3, '-0'],
  ['#.#', 1.234, '1.2'],
  ['000.000', 12.34, '012.340'],
  ['#.###', 12.34, '12.34'],
  ['.##', 0.5, '.5'],
  ['.##', 0.996, '1.0'],
  ['.#', 3, '3.0'],
  ['#.0', 3, '3.0'],
  ['0.#', 0.96, '1'],
  ['0.0', -0.04, '-0.0'],
  ['#.', 12.7, '13.'],
  ['.', 12.7, '13.'],
  ['', 5.5, '6'],
  ['', 0.5, ''],
  ['##00', 5, undefined],
  ['0x', 5, undefined],
  ['0', '5', undefined],
  ['0', Number.POSITIVE_INFINITY, undefined],
  ['0.000000000', 1.5e-7, '0.000000150'],
  ['0', 1e21, '1000000000000000000000'],
])('the form %s writes %s as %s', (form, value, text) => expect(numberFormat(form, value)).toBe(text))

test('a huge form is filled with zeros', () => {
  // toFixed throws beyond 100 digits, so only the one decimal of 0.1 is rounded and padEnd
  // supplies the other 8999 zeros.
  expect(numberFormat(`0.${'0'.repeat(9000)}`, 0.1)).toBe(`0.1${'0'.repeat(8999)}`)
})

test('a date pattern chooses fields and widths; the locale does the rest', () => {
  // Months count from 0, so 4 is May. Five past midnight makes a wrong zone show up as another day
  // or hour.
  const moment = Date.UTC(2026, 4, 28, 0, 5)
  const write = (skeleton: string, locale = 'en-US') => icuText(skeleton, moment, { locale, timeZone: 'UTC' })
  expect(write('MMMd')).toBe('May 28')
  expect(write('EEEEdMMMM', 'de-DE')).toBe('Donnerstag, 28. Mai')
  expect(write('HHmm')).toBe('00:05')
  expect(write('Hmmm')).toBe('00')
  expect(write('mmm')).toBe('5/28/2026')
  expect(() => write('HH:mm')).toThrow()
})

test('a date element keeps its pattern and its source of time in one expression', () => {
  // Without a second argument, the evaluated call falls back to UTC_TS.
  expect(icuTextFunction()).toBe('(icuText("MMMd"))')
  expect(icuTextFunction('yMd', { type: 'weatherLastUpdated' })).toBe('(icuText("yMd", [WTHR_LAST_UPDATED]))')
  expect(icuTextFunction('MMMd', { type: 'hours', hoursOffset: 2 })).toBe('(icuText("MMMd", [UTC_TS]+2*3600000))')
  expect(icuTextFunction('MMMd', { type: 'days', daysOffset: 1 })).toBe('(icuText("MMMd", [UTC_TS]+1*86400000))')
})

test('quotes of every kind enclose a text', () => {
  // Only the first run counts: the empty '' gives undefined although 'b' follows.
  expect(getContentBetweenQuotes(`“a” 'b'`)).toBe('a')
  expect(getContentBetweenQuotes(`'it"s"'`)).toBe('it"s"')
  expect(getContentBetweenQuotes(`'' 'b'`)).toBeUndefined()
  expect(removeQuotes('forecastDays(1, ‘COND_DAY’)')).toBe('forecastDays(1, COND_DAY)')
  expect(replaceToDoubleQuotes("“a”, ´b´, ''")).toBe('"a", "b", ""')
  expect(replaceToDoubleQuotes(`'6" tall', "it's", 'it\\'s', "a\\"b"`)).toBe(`"6” tall", "it's", "it's", "a”b"`)
})

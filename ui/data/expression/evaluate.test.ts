import { expect, test, vi } from 'vitest'
import { newDataSources } from '../dataSources'
import { calculateExpression } from './evaluate'
import { isExpression } from './readableExpressions'
import { createTagGetter, getConvertedText, getExpressionResults, getTextOfExpressionResultType } from './segments'

const values = newDataSources({ SEC: 15, IS_24H: true, HOUR_0_23: 22, HOUR_1_12: 10, AMPM: 'PM', UTC_TS: 0 })
const getTagValue = createTagGetter(values)
const evaluate = (text: string) => calculateExpression(text, getTagValue, { locale: 'en-US', timeZone: 'UTC' }).value

const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
vi.spyOn(console, 'error').mockImplementation(() => {})

test.each([
  ['[SEC] / 0', 0],
  ['[SEC] % 0', 0],
  ['pow(0, -1)', Number.POSITIVE_INFINITY],
  ['1 + pow(0, -1)', Number.POSITIVE_INFINITY],
  ['asin(2)', Number.NaN],
  ['7 / 2', 3.5],
  ['0.1 + 0.2', 0.3],
  ['0.1 + 0.2 == 0.3', 1],
  ['-7 % 3', -1],
  ['1 + 2 * 3 - 4', 3],
  ['[SEC] > 30', 0],
  ['!0', 1],
  ['!5', 0],
  ['~5', undefined],
  ["'a' + 'b'", undefined],
  ["'a' == 'a'", 1],
  ["'5' == 5", 0],
  ["[AMPM] != 'PM'", 0],
  ["[NOTHING] == 'PM'", 0],
  ['[NOTHING] + 1', undefined],
  ['[SEC] > 10 && [SEC] < 20', 1],
  ['[SEC] < 10 || [IS_24H]', 1],
  ["[SEC] > 20 || [SEC] < 10 ? 'edge' : 'middle'", 'middle'],
  ['[SEC] > 10 && [NOTHING]', undefined],
  ['-abs(-3)', -3],
  ['-(3)', -3],
  ['-[SEC]', -15],
  ['false ? 1 : 2', 2],
  ['0 ? 1 : 2', 2],
  ["'' ? 1 : 2", 1],
  ['word ? 1 : 2', undefined],
  // The quotes around "PM" are missing. A watch would refuse the whole face for the word.
  ['[AMPM] == PM ? 1 : 2', undefined],
  ['[IS_24H] ? [HOUR_0_23] : [HOUR_1_12]', 22],
  ['1 ? 2 : (icuText("x"))', undefined],
  ['round(-2.5)', -2],
  ["round('12')", 12],
  ["round('12px')", Number.NaN],
  ["round('abc')", 0],
  ['round(1, 2)', undefined],
  ['clamp(5, 10, 0)', 0],
  ['foo(1)', undefined],
  ['constructor(1)', undefined],
  ['[constructor]', undefined],
  ['[__proto__]', undefined],
  ['[SEC, MIN]', undefined],
  ['“SUNNY”', 'SUNNY'],
  ['numberFormat("00.0", [SEC])', '15.0'],
  ["icuText('MMMd')", 'Jan 1'],
  ['icuText("MMMd", [UTC_TS]+1*86400000)', 'Jan 2'],
  ['icuText("HH:mm")', undefined],
  ['forecastHours(1, "COND_NAME")', 'SUNNY'],
  ['forecastHours(24, "TEM")', undefined],
  ['forecastDays(6, ‘TEM_HIGH’)', undefined],
  ["forecastDays(6, 'TEM_HIGH')", 35],
  ["forecastDays([SEC], 'TEM_HIGH')", undefined],
  ["forecastDays(1, 'constructor')", undefined],
  ['', undefined],
  ['1 2', undefined],
  ['"never closed', undefined],
])('%s is %s', (text, value) => expect(evaluate(text)).toEqual(value))

test('brackets nested too deep for the parser give no value', () => {
  const text = `${'('.repeat(10000)}1${')'.repeat(10000)}`
  expect(evaluate(text)).toBeUndefined()
  expect(getExpressionResults(text)).toEqual([plain(text)])
})

test('a date needs a place to be written for', () => {
  expect(calculateExpression('icuText("MMMd")', getTagValue)).toEqual({ type: 'undefined' })
  expect(warn.mock.lastCall?.[0]).toContain('invalid time option')
  expect(calculateExpression('[SEC]').type).toBe('undefined')
  expect(warn.mock.lastCall?.[0]).toContain('invalid tag dictionary')
})

const plain = (value: string) => ({ format: 'string', value })
const number = (value: string, result: number) => ({ format: 'expression', value, result, resultFormat: 'number' })

test.each([
  ['', []],
  ['Time [SEC]:[MIN]', [plain('Time '), number('[SEC]', 15), plain(':'), number('[MIN]', 8)]],
  ['Hello (world)', [plain('Hello (world)')]],
  ['(1 + 2) apples', [number('1 + 2', 3), plain(' apples')]],
  ['(see [SEC])', [plain('(see [SEC])')]],
  ['([AMPM] == PM)', [plain('([AMPM] == PM)')]],
  ['a(b [SEC]', [plain('a(b '), number('[SEC]', 15)]],
  ['(1))(2)', [number('1', 1), plain(')'), number('2', 2)]],
  ['((1)((2)+3)', [plain('('), number('1', 1), number('(2)+3', 5)]],
  ['[] [sec]', [plain('[] [sec]')]],
  [
    `He: "(1)" (1 ? "it's :)" : '(') (it's) (2)`,
    [
      plain('He: "'),
      number('1', 1),
      plain('" '),
      { format: 'expression', value: `1 ? "it's :)" : '('`, result: "it's :)", resultFormat: 'string' },
      plain(" (it's) "),
      number('2', 2),
    ],
  ],
])('the text %s falls into its runs', (text, segments) =>
  expect(getExpressionResults(text, getTagValue)).toEqual(segments),
)

test('results are shown as a designer reads them', () => {
  expect(getConvertedText('(1 / 3) (pow(0, -1)) (1 > 0)', true)).toBe('0.333 ∞ 1')
  expect(getConvertedText('(1 / 3)')).toBe('0.3333333333333')
  const [stored] = getExpressionResults('(1234567.89123)')
  expect(stored && getTextOfExpressionResultType(stored)).toBe('1234567.891')
  // A saved project holds null for a result that is no finite number.
  const reloaded = JSON.parse(JSON.stringify(getExpressionResults('(asin(2))')))[0]
  expect(getTextOfExpressionResultType(reloaded)).toBe('NaN')
  expect(getExpressionResults("(1 > 2 ? 1 : '')").map(getTextOfExpressionResultType)).toEqual([''])
})

test.each([
  ['[SEC] * (', false],
  ['5,5', false],
  // Words that were typed to find a tag, and confirmed without one.
  ['sec', false],
  ['round([SEC] + min)', false],
  ['[SEC] + round()', false],
  ['clamp([SEC], 5)', false],
  ['forecastHours([HOUR_0_23], "TEM")', false],
  ['[] + 1', false],
  // Expressions without a preview may still be right on a watch.
  ['[SEC] > 10 && [NEW_TAG] < sqrt(4)', true],
  ['[COMPLICATION.TEXT] != null ? forecastHours(1, “TEM”) : -[SEC]', true],
])('a watch can read "%s": %s', (text, isReadable) => expect(isExpression(text)).toBe(isReadable))

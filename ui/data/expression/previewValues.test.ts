import { expect, test } from 'vitest'
import { DefaultDataSources } from '../dataSources'
import {
  convertFieldNumber,
  convertGyro,
  convertNumber,
  type GyroValue,
  getDataSource,
  getExpressionResultList,
} from './previewValues'
import { getExpressionResults } from './segments'

const moment = { ...DefaultDataSources, SEC: 31, BATT_PER: 86 }

test.each<
  [expression: string | undefined, gyro: GyroValue | undefined, number: number, turned: number, field?: number]
>([
  [undefined, undefined, 90, 90],
  ['[SEC] * 2', undefined, 152, 90, 100],
  ['[SEC] > 30', { type: 'rotation', value: 5 }, 91, 96, 91],
  ['"text"', { type: 'displacementX', value: 5 }, 90, 95],
  ['asin([SEC])', { type: 'displacementX', value: 5 }, 90, 95],
  ['[SEC]', { type: 'dimensionWidth', value: 2 }, 121, 62, 100],
  [undefined, { type: 'dimensionHeight', value: 1.2 }, 90, 108],
  ['[SEC] - 31', { type: 'opacity', value: 0.33333 }, 90, 29.9997, 90],
])('90 with %s and the tilt %j', (expression, gyro, number, turned, field) => {
  expect(convertNumber({ value: 90, expression }, moment)).toBe(number)
  expect(convertGyro({ value: 90, expression, gyro }, moment)).toBe(turned)
  expect(convertFieldNumber({ value: 90, expression }, moment, { max: 100 })).toBe(field)
})

test('a text shows its numbers in the language of the moment, and hours in the zone of its element', () => {
  const show = (text: string, language = 'en_US') =>
    getExpressionResultList(getExpressionResults(text), { ...moment, LANG_LOC: language })
  expect(show('Battery [BATT_PER]')).toBe('Battery 86')
  expect([show('(1.23456)'), show('(1.5)', 'de_DE'), show('(([SEC] - 31) * -5)')]).toEqual(['1.235', '1,5', '0'])
  const noon = { ...moment, UTC_TS: Date.UTC(2026, 5, 1, 12) }
  const tokyo = getDataSource(noon, { timeZone: 'Asia/Tokyo' })
  expect([tokyo.HOUR_0_23, tokyo.BATT_PER]).toEqual([21, 86])
  expect(getDataSource(noon, { timeZone: 'Asia/Tokyo' })).toBe(tokyo)
})

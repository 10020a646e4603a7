/*
 * Checks how a text becomes a row of pictures, where that row is placed or cut off, and how
 * weather names are translated.
 */
import { expect, test } from 'vitest'
import { newDataSources } from '../../data/dataSources'
import { getExpressionResults } from '../../data/expression/segments'
import { placeGlyphs, splitIntoGlyphs } from './glyphs'
import { getWeatherText, hasWeatherName } from './weatherNames'

/**
 * The width follows the length of the key, so "10" is 40 wide and "1" is 20.
 */
const makeFont = (...keys: string[]) => ({
  size: 40,
  glyph: Object.fromEntries(keys.map(key => [key, { src: `${key}.png`, width: 20 * key.length, height: 40 }])),
})

// The longest key wins, so "101" takes "10" before "1". Keys count as plain letters, not as
// patterns, and letters without a picture are dropped.
test.each([
  ['101', ['1', '10'], '10 1'],
  ['a.*b', ['.*', 'a'], 'a .*'],
  ['constructor', ['c'], 'c c'],
  ['', ['1'], ''],
])('"%s" is written with the pictures %j as %s', (text, keys, written) =>
  expect(
    splitIntoGlyphs(text, makeFont(...keys))
      .map(({ key }) => key)
      .join(' '),
  ).toBe(written),
)

test('a line of pictures is cut off only when it does not fit', () => {
  // In a width of 60, "121" just fits and "12" leaves 20, half of it on the left. "1212" needs 80,
  // so the ellipsis takes 25 and the remaining 35 hold one glyph.
  const place = (text: string) =>
    placeGlyphs(text, makeFont('1', '2'), { size: 40, width: 60, align: 'center', ellipsisWidth: 25 })
  expect(place('121')).toMatchObject({ x: 0, glyphs: [{ x: 0 }, { x: 20 }, { x: 40 }] })
  expect(place('12')).toMatchObject({ x: 10 })
  expect(place('1212')).toMatchObject({ end: 20, glyphs: [{ x: 0 }] })
})

test('the weather is told in the language of the preview, where the editor knows its name', () => {
  const segments = getExpressionResults('Now: ([WTHR_COND_NAME])')
  const system = { weather_condition_rain: 'Rain' }
  const tell = (name: string) =>
    getWeatherText(segments, newDataSources({ WTHR_COND_NAME: name }), {
      system,
      current: { weather_condition_rain: 'Regen' },
    })
  expect([hasWeatherName(segments), hasWeatherName(getExpressionResults('([WTHR_COND])'))]).toEqual([true, false])
  expect([tell('RAIN'), tell('SNOW')]).toEqual(['Now: Regen', 'Now: SNOW'])
})

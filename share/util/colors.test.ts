/*
 * Checks the colour helpers from parsing a text to blending, with expected values written out by
 * hand. The conversions between colour spaces are tested here too, because writing an HSL colour
 * as hex goes through them. The `rgba` helper fills in an opaque alpha, so a case names one only
 * where it matters.
 */
import { expect, test } from 'vitest'
import { hslToRgb, hsvToRgb, rgbToHsl, rgbToHsv } from './colorSpaces'
import {
  argbToHex,
  colorToHex,
  convertOpacity,
  hexToRgba,
  isEqualColor,
  isHexaCode,
  multiplyColor,
  premultiply,
  roundNormalizeAlpha,
} from './colors'

const rgba = (r: number, g: number, b: number, a = 255) => ({ r, g, b, a })

// "#12345" has six characters with its "#", so it is held against the long form and fails. Both
// texts that are no colour come back as white.
test.each([
  ['#fff', true, rgba(255, 255, 255)],
  ['#1234', true, rgba(17, 34, 51, 68)],
  ['#11223344', true, rgba(17, 34, 51, 68)],
  ['FF8000', true, rgba(255, 128, 0)],
  ['#12345', false, rgba(255, 255, 255)],
  ['zz0000', false, rgba(255, 255, 255)],
])('%s is a colour: %s', (text, isColor, color) => {
  expect(isHexaCode(text)).toBe(isColor)
  expect(hexToRgba(text)).toEqual(color)
})

// The last case has no alpha: an HSL colour then ends in "00", while an RGB colour without one
// gets no alpha digits at all.
test.each([
  [{ r: 1, g: 2, b: 255 }, '#0102ff'],
  [rgba(1, 2, 255, 0), '#0102ff00'],
  [{ h: 120, s: 100, l: 50, a: 255 }, '#00ff00ff'],
  [{ h: 240, s: 100, l: 25, a: 128 }, '#00008080'],
  [{ h: 0, s: 100, l: 50 }, '#ff000000'],
])('%o is written %s', (color, text) => expect(colorToHex(color)).toBe(text))

test('the same colour with and without opacity differs', () => {
  expect(isEqualColor({ r: 1, g: 2, b: 3 }, rgba(1, 2, 3))).toBe(false)
  expect(argbToHex(rgba(1, 2, 255, 0))).toBe('#000102ff')
})

test.each([
  [rgba(255, 0, 0), [0, 100, 100], [0, 100, 50]],
  [rgba(0, 0, 0), [0, 0, 0], [0, 0, 0]],
  [rgba(128, 128, 128), [0, 0, 50], [0, 0, 50]],
  [rgba(0, 0, 255), [240, 100, 100], [240, 100, 50]],
])('%o as hue, saturation and value, and with lightness', (color, [h, s, l], [h2, s2, l2]) => {
  expect(rgbToHsv(color)).toEqual({ h, s, l, a: 255 })
  expect(rgbToHsl(color)).toEqual({ h: h2, s: s2, l: l2, a: 255 })
})

// Hue 200 lies in the fourth sector, a third of the way through, which gives 102, 170, 204.
test('hues go round', () => {
  expect(hsvToRgb({ h: 360, s: 100, l: 100, a: 255 })).toEqual(rgba(255, 0, 0))
  expect(hsvToRgb({ h: 200, s: 50, l: 80, a: 7 })).toEqual(rgba(102, 170, 204, 7))
  expect(hslToRgb({ h: 30, s: 100, l: 40, a: 7 })).toEqual(rgba(204, 102, 0, 7))
})

test('opacity', () => {
  expect(premultiply(rgba(255, 255, 255, 128))).toEqual(rgba(128, 128, 128, 128))
  expect(multiplyColor(rgba(255, 255, 255), rgba(255, 0, 0, 128))).toEqual(rgba(255, 0, 0, 128))
  // With the last argument false, the tint's alpha of 128 is ignored and the first colour keeps
  // its 255.
  expect(multiplyColor(rgba(255, 255, 255), rgba(255, 0, 0, 128), false)).toEqual(rgba(255, 0, 0))
  expect([0, 1, 128, 255].map(convertOpacity)).toEqual([0, 0.3922, 50.1961, 100])
  expect(roundNormalizeAlpha(128)).toBe(0.5)
})

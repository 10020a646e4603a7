/*
 * Pins down how colours and gradients become CSS text, how such text is read back, and when two
 * values count as equal. The sweep record serves both the writing and the equality cases, so a
 * change to its stops affects both.
 */
import { expect, test } from 'vitest'
import type { GradientData } from '../../../share/types/color'
import { colorToString, isEqualColors, parseColorString } from './colorTexts'

const color = (r: number, g: number, b: number, a = 255) => ({ r, g, b, a })
/**
 * The weights fall, so the rows can tell stops sorted by weight, 0% before 40%, from stops in
 * stored order.
 */
const sweep: GradientData = {
  colors: [color(4, 5, 6), color(1, 2, 3)],
  weights: [40, 0],
  centerPos: { value: { x: 50, y: 50 } },
  startAngle: { value: 0 },
  endAngle: { value: 360 },
}

test.each([
  [color(33, 255, 0), {}, 'rgb(33, 255, 0)'],
  [color(0, 0, 0, 128), {}, 'rgba(0, 0, 0, 0.5)'],
  [sweep, { weightOrdered: true }, ' conic-gradient(from 0turn at 50% 50%, rgb(1, 2, 3) 0%, rgb(4, 5, 6) 40%)'],
  [sweep, { supportSweep: false }, 'radial-gradient(circle, rgb(4, 5, 6) 40%, rgb(1, 2, 3) 0%)'],
  [{ colors: [color(1, 2, 3)], weights: [12.34567] }, {}, 'linear-gradient(90deg, rgb(1, 2, 3) 12.3457%)'],
])('a colour is written as the picker reads it: %#', (value, options, text) =>
  expect(colorToString(value, options)).toBe(text),
)

// An opacity of 0.5 becomes 0.5 * 255 = 127.5, rounded to 128. Several colours without a gradient
// head give the last one, and a stop without a weight gets 100.
test.each([
  ['rgba(10, 20, 30, 0.5)', color(10, 20, 30, 128)],
  ['blue', color(255, 255, 255)],
  ['rgb(1, 2, 3) 12.5%, rgb(4, 5, 6)', color(4, 5, 6)],
  [
    'radial-gradient(circle, rgb(1, 2, 3) 12.5%, rgb(4, 5, 6))',
    { colors: [color(1, 2, 3), color(4, 5, 6)], weights: [12.5, 100] },
  ],
])('%s is read', (text, value) => expect(parseColorString(text)).toEqual(value))

test('a gradient equals one that also has further colours, but not the other way round', () => {
  const more = { colors: [...sweep.colors, color(7, 8, 9)], weights: [0, 50, 100] }
  expect([isEqualColors(sweep, more), isEqualColors(more, sweep), isEqualColors(sweep, color(1, 2, 3))]).toEqual([
    true,
    false,
    false,
  ])
})

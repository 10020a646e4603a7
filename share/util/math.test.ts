import { expect, test } from 'vitest'
import { calibrateAngle, getEndAngle, makeArcPath, normalizeAngle } from './angles'
import { fract, toFixedNumber } from './math'

test.each([
  [1.005, 100, 1],
  [-1.23456, undefined, -1.2346],
  [0.99996, undefined, 1],
  [2.5, 1, 3],
  [-2.5, 1, -3],
])('%d at scale %s is %d', (value, scale, rounded) => expect(toFixedNumber(value, scale)).toBe(rounded))

test.each([
  [12.345, 0.345],
  [-12.5, -0.5],
  [3, 0],
  [0.25, 0.25],
  [Number.NaN, undefined],
])('the digits after the point of %d', (value, digits) => expect(fract(value)).toBe(digits))

test('angles', () => {
  expect([-90, 720, -360, 359.5].map(normalizeAngle)).toEqual([270, 0, 0, 359.5])
  expect(calibrateAngle(0)).toBe(270)
  expect(getEndAngle(0, 360, true)).toBe(359.999)
  expect(getEndAngle(10, 30, false)).toBe(340)
})

test.each([
  [0, 90, true, 'M150,100 A50,50 0 0, 1 100,150'],
  [270, 180, true, 'A50,50 0 1, 1'],
  [0, 270, false, 'A50,50 0 0, 0'],
  [0, 90, false, 'A50,50 0 1, 0'],
])('an arc from %d to %d, clockwise: %s', (startAngle, endAngle, cw, path) => {
  expect(makeArcPath({ cx: 100, cy: 100, rx: 50, ry: 50, startAngle, endAngle, cw })).toContain(path)
})

import { expect, test } from 'vitest'
import { drawBurnInMap, getOPRColor } from './burnIn'

test.each([
  [10, 160, 'good'],
  [12, 160, 'normal'],
  [24, 160, 'normal'],
  [25, 160, 'bad'],
  [0, 160, 'good'],
])('a pixel that was white in %i of %i steps is %s', (light, count, expected) => {
  const names = { 41: 'good', 247: 'normal', 241: 'bad' }
  expect(names[getOPRColor(light, count)[0] as keyof typeof names]).toBe(expected)
})

test('only what was drawn has a colour', () => {
  const pixels = new Uint8ClampedArray(8)
  drawBurnInMap(pixels, Float32Array.of(Number.NaN, 0), 1)
  expect([...pixels]).toEqual([0, 0, 0, 0, 0x29, 0xd7, 0x3a, 255])
})

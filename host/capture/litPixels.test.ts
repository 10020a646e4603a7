import { expect, test } from 'vitest'
import { addBurnIn } from '../../share/util/burnIn'
import { getShapeMask } from '../media/clipImage'
import { measureLitPixels } from './litPixels'

const WHITE = [255, 255, 255, 255]
const BLACK = [0, 0, 0, 255]
const FAINT = [255, 255, 255, 128]
const NOTHING = [255, 255, 255, 0]
/** One row of pixels, and how opaque the mask is above each. */
const measure = (pixels: number[][], covers: number[] | undefined) =>
  measureLitPixels(
    Uint8Array.from(pixels.flat()),
    covers && Uint8Array.from(covers.flatMap(alpha => [0, 0, 0, alpha])),
    true,
  )

test.each([
  { name: 'white', pixels: [WHITE, WHITE], covers: [255, 255], opr: 100, map: [1, 1] },
  { name: 'half white', pixels: [WHITE, BLACK], covers: [255, 255], opr: 50, map: [1, 0] },
  { name: 'half transparent', pixels: [FAINT], covers: [255], opr: 50.2, map: [384 / 765] },
  { name: 'nothing drawn', pixels: [NOTHING, NOTHING], covers: [255, 255], opr: 0, map: [null, null] },
  { name: 'outside the face', pixels: [WHITE, WHITE, WHITE], covers: [0, 255, 0], opr: 100, map: [null, 1, null] },
  { name: "the face's edge", pixels: [WHITE, WHITE], covers: [160, 159], opr: 50, map: [1, null] },
  { name: 'beyond a short mask', pixels: [WHITE, WHITE], covers: [255], opr: 50, map: [1, null] },
  { name: 'a shape without a mask', pixels: [WHITE], covers: undefined, opr: 0, map: [null] },
])('lit pixels: $name', ({ pixels, covers, opr, map }) => {
  const { opr: measured, burnInRuns = new Uint16Array() } = measure(pixels, covers)
  expect(measured).toBe(opr)
  const sum = new Float32Array(pixels.length).fill(Number.NaN)
  addBurnIn(sum, burnInRuns)
  addBurnIn(sum, burnInRuns)
  expect([...sum].map(share => (Number.isNaN(share) ? null : share))).toEqual(
    map.map(share => share && 2 * Math.fround(share)),
  )
})

test('a large picture of one colour arrives whole', () => {
  const white = new Uint8Array(4 * 200_000).fill(255)
  const { burnInRuns = new Uint16Array() } = measureLitPixels(white, white, true)
  const sum = new Float32Array(200_000)
  addBurnIn(sum, burnInRuns)
  expect([burnInRuns.length, sum.every(share => share === 1)]).toEqual([8, true])
})

test('a white rectangle falls just short of full light, because of its rounded corners', async () => {
  const mask = await getShapeMask({ shape: 'rectangle', bound: { width: 60, height: 40 } })
  const { opr, burnInRuns } = measureLitPixels(new Uint8Array(60 * 40 * 4).fill(255), mask?.data)
  expect(opr).toBeGreaterThan(98)
  expect(opr).toBeLessThan(100)
  expect(burnInRuns).toBeUndefined()
})

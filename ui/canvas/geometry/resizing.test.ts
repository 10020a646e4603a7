import { expect, test } from 'vitest'
import { type Direction, NO_GROWTH, resizeBox } from './resizing'

const BOX = { x: 10, y: 20, width: 100, height: 50 }

test.each<[Direction, way: [number, number], isProportional: boolean, box: number[]]>([
  ['e', [8, 99], false, [10, 20, 108, 50]],
  ['w', [8, 99], false, [18, 20, 92, 50]],
  ['s', [99, 6], false, [10, 20, 100, 56]],
  ['n', [99, 6], false, [10, 26, 100, 44]],
  ['se', [8, 6], false, [10, 20, 108, 56]],
  ['nw', [8, 6], false, [18, 26, 92, 44]],
  ['ne', [8, 6], false, [10, 26, 108, 44]],
  ['sw', [8, 6], false, [18, 20, 92, 56]],
  // Half of a corner's way counts, in whole pixels.
  ['se', [10, 4], true, [10, 20, 114, 57]],
  ['se', [1, 0], true, [10, 20, 100, 50]],
  ['e', [10, 0], true, [10, 20, 110, 55]],
  // A side stays longer than a pixel, and the other one follows all the same.
  ['se', [-99, 6], false, [10, 20, 100, 56]],
  ['e', [-98, 0], false, [10, 20, 2, 50]],
])('the handle %s, dragged by %j, proportional %s, makes %j', (direction, [x, y], isProportional, expected) => {
  const { box } = resizeBox(BOX, { direction, way: { x, y }, isProportional })
  expect([box.x, box.y, box.width, box.height]).toEqual(expected)
})

test('a turned bar that is dragged in its proportions and back is as long as before', () => {
  const turned = { direction: 'se', isProportional: true, rotation: 50, drawnRotation: 50 } as const
  let resized: Pick<ReturnType<typeof resizeBox>, 'box' | 'rest'> = { box: { ...BOX, height: 10 }, rest: NO_GROWTH }
  for (const x of [2, 2, 2, 2, 2, 2, -2, -2, -2, -2, -2, -2]) {
    resized = resizeBox(resized.box, { ...turned, way: { x, y: 0 }, rest: resized.rest })
  }
  expect(resized.box.width).toBeCloseTo(BOX.width)
})

test.each<Direction>(['s', 'se'])('a proportional drag at %s gives a line an extent, and no endless one', direction => {
  const { box } = resizeBox({ ...BOX, height: 0 }, { direction, way: { x: 0, y: 6 }, isProportional: true })
  expect(box).toEqual({ ...BOX, height: 6 })
})

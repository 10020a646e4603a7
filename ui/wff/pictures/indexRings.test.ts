import { expect, test } from 'vitest'
import { getAnimationImagesWithFrameCount } from '../../model/elements/derivedAccessors'
import { getRingAngles } from './indexRings'

test('ticks stand in equal steps, and no damaged number of them or of frames fills the memory', () => {
  expect(getRingAngles(0, 360, 4)).toEqual([0, 90, 180, 270])
  expect(getRingAngles(0, 360, 1e9)).toHaveLength(1000)
  const frame = { name: 'moon', path: 'moon.png', needDelete: false }
  expect(getAnimationImagesWithFrameCount([{ ...frame, frameCount: 1e9 }, frame])).toHaveLength(1001)
})

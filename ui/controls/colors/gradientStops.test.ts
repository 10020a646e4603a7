/*
 * Checks the pure functions for gradient stops and recent colours with small lists. Stops are
 * compared as texts such as "100 at 50", so a wrong order, colour or place shows in one
 * comparison.
 */
import { expect, test } from 'vitest'
import type { GradientStops, RgbaColor } from '../../../share/types/color'
import { DefaultRecentColorList } from '../../store/persistence'
import { addStop, moveStop, removeStop } from './gradientStops'
import { addRecentColor } from './recentColors'

const grey = (level: number, a = 255): RgbaColor => ({ r: level, g: level, b: level, a })
const gradient: GradientStops = { colors: [grey(0), grey(100), grey(200)], weights: [0, 50, 100] }
const describeStops = ({ colors, weights }: GradientStops) => colors.map(({ r }, index) => `${r} at ${weights[index]}`)

test('a stop that is dragged past another one stays the picked one', () => {
  // 60.4 is rounded to 60, which sorts the stop behind the one at 50, so its index goes from 0 to
  // 1.
  const moved = moveStop({ gradient, index: 0 }, 60.4)
  expect([describeStops(moved.gradient), moved.index]).toEqual([['100 at 50', '0 at 60', '200 at 100'], 1])
  expect(moveStop({ gradient, index: 1 }, 140).gradient.weights).toEqual([0, 100, 100])
})

test('a new stop has the colour of its place, and the last two stay', () => {
  // 25 is halfway between 0 and 50, so level 0 and level 100 mix to 50.
  const added = addStop(gradient, 25)
  expect([describeStops(added.gradient)[1], added.index]).toEqual(['50 at 25', 1])
  const left = removeStop({ gradient, index: 1 })
  expect(describeStops(left?.gradient ?? gradient)).toEqual(['0 at 0', '200 at 100'])
  // Undefined would also pass if the first removal had failed, but the line before has ruled that
  // out.
  expect(left && removeStop(left)).toBeUndefined()
})

test('a new colour takes the place of the oldest one, unless the list has it', () => {
  const list = [...DefaultRecentColorList]
  const [first, second, ...others] = addRecentColor(list, { r: 10, g: 20, b: 30, a: 128 })
  expect([first, second, others.length]).toEqual([{ r: 10, g: 20, b: 30, a: 255 }, list[0], 6])
  // Alpha is ignored in the comparison, and toBe demands the very same array, not an equal copy.
  for (const known of [grey(0, 9), grey(255), { ...(list[3] ?? grey(1)), a: 7 }]) {
    expect(addRecentColor(list, known)).toBe(list)
  }
})

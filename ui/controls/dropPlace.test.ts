import { expect, test } from 'vitest'
import { getMovedPlace } from './dropPlace'

test.each([
  [0, 0, 'behind', 0],
  [0, 1, 'before', 0],
  [0, 2, 'behind', 2],
  [1, 2, 'before', 1],
  [1, 3, 'behind', 3],
  [2, 0, 'before', 0],
  [2, 1, 'before', 1],
  [2, 1, 'behind', 2],
  [2, 2, 'behind', 2],
  [3, 1, 'before', 1],
])('entry %d, dropped on entry %d, %s its middle, gets place %d', (from, over, side, place) =>
  expect(getMovedPlace(from, over, side === 'behind')).toBe(place),
)

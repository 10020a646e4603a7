import { expect, test } from 'vitest'
import { getSnapPoint } from './handles'

test.each([
  [1.4, true, 50],
  [3, true, undefined],
  [1.4, false, undefined],
])('a pivot at 49 %% that moves by %d with snapping %s snaps to %s', (x, isEnabled, snapped) =>
  expect(getSnapPoint({ x: 49, y: 10 }, { x, y: 0 }, isEnabled)).toEqual({ x: snapped, y: undefined }),
)

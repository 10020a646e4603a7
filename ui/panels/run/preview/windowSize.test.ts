/*
 * Checks the window size and zoom for faces that fit the screen and for faces too wide, too high
 * or both.
 */
import { expect, test } from 'vitest'
import { getWindowSize } from './windowSize'

// In the third row 1000 + 284 exceeds 1040, so the zoom is (1040 - 284) / 1000 = 0.756, rounded to
// 0.76.
test.each([
  [
    [450, 450],
    [1920, 1040],
    [600, 734, 1],
  ],
  [
    [300, 300],
    [1920, 1040],
    [600, 584, 1],
  ],
  [
    [1000, 1000],
    [1920, 1040],
    [1100, 1040, 0.76],
  ],
  [
    [1000, 300],
    [800, 700],
    [800, 584, 0.7],
  ],
  [
    [1000, 1000],
    [600, 1040],
    [600, 1040, 0.5],
  ],
])('a face of %j on a screen of %j', ([width = 0, height = 0], [availWidth = 0, availHeight = 0], expected) => {
  const size = getWindowSize({ width, height }, { width: availWidth, height: availHeight })
  expect([size.width, size.height, size.zoom]).toEqual(expected)
})

import { expect, test } from 'vitest'
import { fitInto } from './displays'

test.each([
  ['fits', [10, 50, 1280, 1024], [10, 50, 1280, 1024]],
  ['is larger than the display', [10, 10, 1280, 1400], [10, 40, 1280, 1160]],
  ['reaches out below and at the right', [400, 500, 1280, 1024], [320, 176, 1280, 1024]],
  ['lies on a display that is gone', [-1920, 0, 1280, 1024], [0, 40, 1280, 1024]],
])('a window that %s', (_, [x = 0, y = 0, width = 0, height = 0], wanted) => {
  // The system's bar takes the upper 40 pixels.
  const placed = fitInto({ x: 0, y: 40, width: 1600, height: 1160 }, { x, y, width, height })
  const shown = [placed.x, placed.y, placed.width, placed.height]
  expect(shown).toEqual(wanted)
})

/*
 * Checks the geometry of the lines: which cells are in sight at a scroll position, which values a
 * bar occupies, and where a pulled bar lands. The scales come from getLineScale at one fixed
 * width, and the same scales feed dropBar, so the expected numbers depend on that width.
 */
import { describe, expect, test } from 'vitest'
import type { ConditionalLineBar, ConditionIndex } from '../../../share/types/conditionalLine'
import { INIT_CONDITIONALLINE } from './conditionalLine'
import { BAR_LISTS, type BarCondition, checkOverlap } from './conditionalLineBars'
import { getCellWindow, getLineScale, getScrollWidth } from './lineScales'
import { dropBar, type Pull } from './pulledBars'

/**
 * Less the margin of 25 this leaves 390 pixels: 24 hours of 16 pixels, or 55 battery cells of 7.
 * An unscrolled line of values has a margin of 10, hence 57 cells in its first row.
 */
const WIDTH = 415
const getScale = <Condition extends ConditionIndex>(condition: Condition, timeScale = 2) => ({
  ...getLineScale({ condition, timeScale, width: WIDTH, eventTypes: ['NoEvent', 'BatteryLow', 'UnReadNoti'] }),
  condition,
})

test.each([
  ['Time', 2, 0, 0, 24],
  ['Time', 1, 90 * 8 + 7, 90, 48],
  ['Time', 0, 1e9, 86_400 - 48, 48],
  ['Battery', 2, 6, 0, 57],
  ['Battery', 2, 7, 1, 55],
  ['Steps', 2, 1e9, 101 - 55, 55],
  ['Weather', 2, 160, 2, 5],
  ['Weather', 2, 1e9, 11, 5],
  ['Hour', 2, 150, 0, 2],
  ['Event', 2, 150, 0, 3],
] as const)(
  'the %s line at scale %d, scrolled by %d px, begins with cell %d',
  (condition, scale, left, first, count) => {
    const line = getScale(condition, scale)
    expect(getCellWindow(line, WIDTH, left)).toEqual({ first, count })
    // Scrolled as far as it goes, a line has to show its last cell.
    const end = getCellWindow(line, WIDTH, getScrollWidth(line, WIDTH))
    expect(end.first + end.count).toBe(line.cells)
  },
)

// Single values have no width, so 10 and 20 count as taken through the containment tests and not
// through the strict comparison.
test.each([
  [10, true],
  [15, true],
  [20, true],
  [21, false],
  [9, false],
])('beside the values 10 to 20, %d is taken: %s', (value, isTaken) => {
  expect(checkOverlap([{ start: 10, end: 20 }], value, value)).toBe(isTaken)
})

describe('a bar', () => {
  const HOUR = 3600
  type Range = [start: number, end: number]
  // Pulls the first of the ranges by a distance in line units; the others are obstacles.
  const drop = (condition: BarCondition, ranges: Range[], pull: Pull, way: number, loopStartValue?: number) => {
    const bars: ConditionalLineBar[] = ranges.map(([start, end], at) => ({ id: 'e', barId: `${at}`, start, end }))
    const loop = loopStartValue === undefined ? {} : { isLoop: true, loopStartValue }
    const line = { ...INIT_CONDITIONALLINE, ...loop, [BAR_LISTS[condition]]: bars }
    // Passes the very object from the list, because dropBar leaves out the pulled bar by identity.
    const range = dropBar(line, bars[0] as ConditionalLineBar, pull, way, getScale(condition))
    return range ? [range.start, range.end] : 'back'
  }

  // Both the place under the pointer and the snapped place have to be free. Pulled by 3.2 hours,
  // the bar reaches 4.2 and overlaps its neighbour by more than a pixel's worth (225 seconds),
  // although it would snap to a free place. Pulled by 1.55 hours it is free, but snaps to 7200 to
  // 10800, into the bar at 9300.
  test.each<[string, Range[], Pull, number, Range | 'back', number?]>([
    ['moves by whole cells and keeps its minutes', [[300, 300 + HOUR]], 'move', 1.2 * HOUR, [3900, 3900 + HOUR]],
    ['stays for less than half a cell', [[0, HOUR]], 'move', 0.4 * HOUR, [0, HOUR]],
    ['ends with the day', [[300, 300 + HOUR]], 'move', 99 * HOUR, [300 + 22 * HOUR, 300 + 23 * HOUR]],
    ['comes back onto its line', [[HOUR, 25 * HOUR]], 'move', 0, [0, 24 * HOUR]],
    ['grows at its end alone', [[300, 300 + HOUR]], 'end', 1.6 * HOUR, [300, 300 + 3 * HOUR]],
    ['grows at its start alone', [[7500, 7500 + HOUR]], 'start', -0.9 * HOUR, [3900, 7500 + HOUR]],
    ['keeps the width of a cell', [[HOUR, 3 * HOUR]], 'start', 9 * HOUR, [2 * HOUR, 3 * HOUR]],
    [
      'may touch its neighbour',
      [
        [0, HOUR],
        [4 * HOUR, 5 * HOUR],
      ],
      'move',
      3 * HOUR,
      [3 * HOUR, 4 * HOUR],
    ],
    [
      'goes back from above its neighbour',
      [
        [0, HOUR],
        [4 * HOUR, 5 * HOUR],
      ],
      'move',
      3.2 * HOUR,
      'back',
    ],
    [
      'goes back when it would snap into one',
      [
        [0, HOUR],
        [9300, 9300 + HOUR],
      ],
      'move',
      1.55 * HOUR,
      'back',
    ],
    [
      'passes its neighbour',
      [
        [0, HOUR],
        [4 * HOUR, 5 * HOUR],
      ],
      'move',
      7 * HOUR,
      [7 * HOUR, 8 * HOUR],
    ],
    ['ends where a loop begins', [[0, HOUR]], 'end', 3 * HOUR, [0, 4 * HOUR], 4 * HOUR],
    ['goes back from the loop', [[0, HOUR]], 'end', 3.3 * HOUR, 'back', 4 * HOUR],
  ])('%s', (_, ranges, pull, way, expected, loopStart) => {
    expect(drop('Time', ranges, pull, way, loopStart)).toEqual(expected)
  })

  test('on a line of values ends with its last value', () => {
    expect(
      drop(
        'Battery',
        [
          [0, 10],
          [15, 20],
        ],
        'end',
        4,
      ),
    ).toEqual([0, 14])
    // The open end is pulled from 11 to 15.6, past the neighbour's start at 15 by more than one
    // pixel, which is a seventh of a value.
    expect(
      drop(
        'Battery',
        [
          [0, 10],
          [15, 20],
        ],
        'end',
        4.6,
      ),
    ).toBe('back')
    expect(drop('Steps', [[0, 100]], 'move', 7)).toEqual([0, 100])
    // One cell is the least width, so the bar shrinks to the single value 3.
    expect(drop('Weather', [[3, 4]], 'end', -9)).toEqual([3, 3])
  })
})

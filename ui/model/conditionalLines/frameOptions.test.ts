/*
 * Checks when selected cells may be copied or begin or end a loop, with one bar on the time line
 * and cells of an hour.
 */
import { expect, test } from 'vitest'
import { isCopyOptionEnabled, isLoopOptionEnabled } from './frameOptions'

const ranges = [{ id: '', barId: '1', start: 3600, end: 7200 }]
const pick = (startValue: number, pickerId = 'layer') => [
  { conditionIndex: 'Time' as const, pickerId, index: 0, startValue, interval: 3600 },
]

// The cell at 7200 spans 7200 to 10800, so it touches the bar's end without lying on it.
test.each([
  ['a cell on a bar', pick(3600), true, true],
  ['a cell beside it', pick(7200), false, false],
  ['a cell of another layer', pick(3600, 'other'), false, false],
])('%s can be copied or begin a loop only on a bar', (_, frames, canCopy, canLoop) => {
  expect(isCopyOptionEnabled('layer', frames, ranges, { isLoop: false, loopStartValue: 0 })).toBe(canCopy)
  expect(isLoopOptionEnabled('layer', frames, ranges, false)).toBe(canLoop)
})

test('on a line that loops, what comes before the loop can be copied, and every cell can end it', () => {
  const loop = { isLoop: true, loopStartValue: 7200 }
  // The loop start itself no longer counts as before the loop.
  const answers = [3600, 7200].map(start => isCopyOptionEnabled('layer', pick(start), ranges, loop))
  expect([...answers, isLoopOptionEnabled('layer', pick(7200), ranges, true)]).toEqual([true, false, true])
})

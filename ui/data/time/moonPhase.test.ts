/*
 * Checks the computed phase moments at three levels: the Julian day of a single phase, the five
 * moments of a lunation, and the name, type and position derived from them.
 */
import { expect, test } from 'vitest'
import { getLunationAround, getMoonPhase, getPhaseJulianDay } from './moonPhase'

test('two phases that the book works out come out to its last digit', () => {
  expect(getPhaseJulianDay(-283)).toBeCloseTo(2443192.65117, 5)
  // Here 544.75 - 544 = 0.75, times 4 is 3, so the quarter terms are subtracted; the whole -283
  // takes the new-moon branch.
  expect(getPhaseJulianDay(544.75)).toBeCloseTo(2467636.49185, 5)
})

// The second moment lies before the new moon of its estimated lunation.
test.each([
  [
    '2024-01-20T00:00Z',
    ['2024-01-11T11:57:25', '2024-01-18T03:52:40', '2024-01-25T17:54:03', '2024-02-02T23:18:05', '2024-02-09T22:59:09'],
  ],
  [
    '2020-01-20T16:00Z',
    ['2019-12-26T05:13:19', '2020-01-03T04:45:29', '2020-01-10T19:21:18', '2020-01-17T12:58:29', '2020-01-24T21:42:06'],
  ],
])('the phases around %s', (moment, phases) => {
  const seconds = getLunationAround(Date.parse(moment) / 1000)
  // The slice cuts fractions of a second instead of rounding them.
  expect(seconds.map(phase => new Date(phase * 1000).toISOString().slice(0, 19))).toEqual(phases)
})

// A minute before new moon, 27.999 + 0.5 lies 0.499 into quarter 4, and 4 * 2 % 8 gives type 0
// again.
test.each([
  ['2024-01-11T11:56:25Z', 'New Moon', 0, 27.999],
  ['2024-01-11T11:57:26Z', 'New Moon', 0, 0],
  ['2024-01-15T00:00:00Z', 'Evening Crescent', 1, 3.683],
  ['2024-01-18T03:52:41Z', 'First Quarter', 2, 7],
  ['2024-01-22T00:00:00Z', 'Waxing Gibbous', 3, 10.543],
  ['2024-01-25T17:54:04Z', 'Full Moon', 4, 14],
  ['2024-02-02T23:18:06Z', 'Last Quarter', 6, 21],
  ['2024-02-06T00:00:00Z', 'Morning Crescent', 7, 24.035],
])('at %s the moon is a %s', (moment, name, type, position) => {
  const phase = getMoonPhase(Date.parse(moment))
  expect(phase).toMatchObject({ MOON_TY: type, MOON_TY_NAME: name })
  expect(phase.MOON_PO).toBeCloseTo(position, 2)
})

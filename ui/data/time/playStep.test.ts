/*
 * Plays simulated time for five steps from a given start and compares the seconds passed and the
 * milliseconds, then checks the rounding up to a whole minute.
 */
import { expect, test } from 'vitest'
import { takePlayStep } from './playStep'
import { getNextMinute, SECONDS_END_OF_DAY } from './timeOfDay'

const play = (SEC_IN_DAY: number, ...[speed, isAlwaysOn]: [Parameters<typeof takePlayStep>[1], boolean]) => {
  const moments = [{ SEC_IN_DAY, MSEC: 0 }]
  for (let step = 0; step < 5; step++) {
    moments.push(takePlayStep(moments.at(-1) as (typeof moments)[0], speed, isAlwaysOn))
  }
  // Milliseconds are not padded: "1.11" is 1 second and 11 milliseconds, from 808 + 201 = 1009 and
  // 1009 % 999 + 1.
  return moments.slice(1).map(moment => `${moment.SEC_IN_DAY - SEC_IN_DAY}.${moment.MSEC}`)
}

test.each([
  [0, 'sec', false, ['0.202', '0.404', '0.606', '0.808', '1.11']],
  [0, 'min', false, ['3.4', '6.8', '9.12', '12.16', '15.20']],
  [60, 'min', true, ['60.0', '120.0', '180.0', '240.0', '300.0']],
  [32, 'min', true, ['28.0', '88.0', '148.0', '208.0', '268.0']],
  [60, 'hour', true, ['240.0', '480.0', '720.0', '960.0', '1200.0']],
  [SECONDS_END_OF_DAY - 300, 'hour', false, ['213.214', '300.0', '300.0', '300.0', '300.0']],
] as const)('from %i at the speed of "%s", always-on: %s', (start, speed, isAlwaysOn, expected) => {
  expect(play(start, speed, isAlwaysOn)).toEqual(expected)
})

// 86341 rounds up to 86400, which is clamped to the day's last second, 86399.
test.each([
  [36_512, 36_540],
  [36_540, 36_540],
  [86_341, SECONDS_END_OF_DAY],
])('the minute after %i is %i', (seconds, minute) => expect(getNextMinute(seconds)).toBe(minute))

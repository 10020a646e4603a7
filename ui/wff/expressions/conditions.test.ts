/*
 * Pins the exact expression text for conditional lines and the decisions built on it: whether an
 * element needs a condition, what a phone gets instead, and how a condition wraps a part. Small
 * builders lay a few fields over INIT_CONDITIONALLINE, so each case names only what matters to it.
 * The expected strings are compared whole, so a change in spacing or brackets fails here too.
 */
import { expect, test } from 'vitest'
import type { ConditionalLine } from '../../../share/types/conditionalLine'
import type { Element } from '../../../share/types/element'
import { INIT_CONDITIONALLINE } from '../../model/conditionalLines/conditionalLine'
import { createTestContext } from '../testContext'
import { createElement, serialize } from '../xml'
import { getConditionalLineExpression } from './conditionExpressions'
import {
  createConditionalLine,
  getSupportedCondition,
  hasConditionalLine,
  isInvisibleConditionalLine,
  shouldCreateConditionalLine,
} from './conditions'

const HOUR = 3600
/**
 * Ranges are written as [start, end] pairs. The ids stay empty because no expected expression
 * depends on them.
 */
const bars = (...ranges: [number, number][]) => ranges.map(([start, end]) => ({ id: '', barId: '', start, end }))
const makeLine = (line: Partial<ConditionalLine>): ConditionalLine => ({ ...INIT_CONDITIONALLINE, ...line })
/**
 * Time is given in seconds and leaves activatedCondition at its initial value, whereas the other
 * conditions have to name theirs.
 */
const time = (...ranges: [number, number][]) => makeLine({ timeItems: bars(...ranges) })
const battery = (...ranges: [number, number][]) =>
  makeLine({ activatedCondition: 'Battery', batteryItems: bars(...ranges) })

/**
 * The second range starts where the loop does, at 40. No loop range is set here, so a case can add
 * its own batteryLoop or leave the loop empty.
 */
const cutAtForty = {
  activatedCondition: 'Battery',
  batteryItems: bars([0, 39], [40, 100]),
  isLoop: true,
  loopStartValue: 40,
  duration: 10,
} as const

// Times exclude their end and take the coarsest unit that fits: 9.5 hours are 34200 seconds,
// written as minute 570. Percentages include their end, so 20 and 21 touch and merge, while 15 and
// 22 stay apart. Once a loop starts, it replaces the plain ranges: with steps looping from 20
// every 10, the range 40 to 50 is dropped and 20 to 24 becomes a remainder of 0 to 4.
test.each<[string, ConditionalLine, string]>([
  ['hours', time([9 * HOUR, 17 * HOUR]), '([HOUR_0_23] >= 9 && [HOUR_0_23] < 17)'],
  ['minutes', time([9.5 * HOUR, 10 * HOUR]), '([HOUR_0_23]*60+[MINUTE] >= 570 && [HOUR_0_23]*60+[MINUTE] < 600)'],
  ['seconds', time([1, 60]), '([SECONDS_IN_DAY] >= 1 && [SECONDS_IN_DAY] < 60)'],
  ['ranges that touch', time([8 * HOUR, 9 * HOUR], [9 * HOUR, 10 * HOUR]), '([HOUR_0_23] >= 8 && [HOUR_0_23] < 10)'],
  [
    'a loop over hours',
    makeLine({
      timeItems: bars([7 * HOUR, 8 * HOUR]),
      timeLoop: bars([6 * HOUR, 7 * HOUR]),
      isLoop: true,
      loopStartValue: 6 * HOUR,
      duration: 2 * HOUR,
    }),
    '([HOUR_0_23] >= 6 && (((([HOUR_0_23] -6) % 2) >= 0 && (([HOUR_0_23] -6) % 2) < 1)))',
  ],
  [
    'a loop from midnight with a range before it',
    makeLine({ timeItems: bars([-HOUR, 0]), timeLoop: bars([0, 60]), isLoop: true, loopStartValue: 0, duration: HOUR }),
    '(([HOUR_0_23] >= -1 && [HOUR_0_23] < 0)) || ([HOUR_0_23]*60+[MINUTE] >= 0 && (((([HOUR_0_23]*60+[MINUTE] ) % 60) >= 0 && (([HOUR_0_23]*60+[MINUTE] ) % 60) < 1)))',
  ],
  ['whole numbers that touch', battery([10, 20], [21, 30]), '([BATTERY_PERCENT] >= 10 && [BATTERY_PERCENT] <= 30)'],
  [
    'whole numbers apart',
    battery([15, 15], [22, 30]),
    '([BATTERY_PERCENT] == 15) || ([BATTERY_PERCENT] >= 22 && [BATTERY_PERCENT] <= 30)',
  ],
  ['a range within another', battery([10, 50], [20, 30]), '([BATTERY_PERCENT] >= 10 && [BATTERY_PERCENT] <= 50)'],
  [
    'a loop over steps',
    makeLine({
      activatedCondition: 'Steps',
      stepsItems: bars([0, 5], [40, 50]),
      stepsLoop: bars([20, 24]),
      isLoop: true,
      loopStartValue: 20,
      duration: 10,
    }),
    '(([STEP_PERCENT] >= 0 && [STEP_PERCENT] <= 5)) || ([STEP_PERCENT] >= 20 && (((([STEP_PERCENT] - 20) % 10) >= 0 && (([STEP_PERCENT] - 20) % 10) <= 4)))',
  ],
  [
    'a range that the loop cut in two',
    makeLine({ ...cutAtForty, batteryLoop: bars([40, 40], [41, 41]) }),
    '(([BATTERY_PERCENT] >= 0 && [BATTERY_PERCENT] <= 39)) || ([BATTERY_PERCENT] >= 40 && (((([BATTERY_PERCENT] - 40) % 10) >= 0 && (([BATTERY_PERCENT] - 40) % 10) <= 1)))',
  ],
  ['a loop over hidden cells alone', makeLine(cutAtForty), '([BATTERY_PERCENT] >= 0 && [BATTERY_PERCENT] <= 39)'],
  [
    'weather, which never repeats',
    makeLine({ activatedCondition: 'Weather', weatherItems: bars([8, 8]), duration: 3 }),
    '([WEATHER.CONDITION] == 8)',
  ],
  [
    'an hour mode',
    makeLine({ activatedCondition: 'Hour', hourItem: { id: '', barId: '', hourMode: '12h' } }),
    '([IS_24_HOUR_MODE] == 0)',
  ],
  [
    'no event',
    makeLine({ activatedCondition: 'Event', event: { id: '', barId: '', eventType: 'NoEvent' } }),
    '([BATTERY_IS_LOW] == 0 && [UNREAD_NOTIFICATION_COUNT] == 0)',
  ],
])('%s', (_case, line, expression) => expect(getConditionalLineExpression(line)).toBe(expression))

test('a line hides an element always, at times or never', () => {
  // The answers come in the order invisible, needs a condition, shown only at times. The cast is
  // enough because these functions read nothing but conditionalLine.
  const ask = (conditionalLine: ConditionalLine) => {
    const element = { conditionalLine } as Element
    return [isInvisibleConditionalLine, shouldCreateConditionalLine, hasConditionalLine].map(test => test(element))
  }
  const hour = (hourMode: 'none' | 'all' | '24h') =>
    makeLine({ activatedCondition: 'Hour', hourItem: { id: '', barId: '', hourMode } })
  expect(ask(time())).toEqual([true, false, false])
  expect(ask(time([0, 24 * HOUR]))).toEqual([false, false, false])
  // Two ranges need a condition even if the first fills the day, because
  // shouldCreateConditionalLine counts them, while hasConditionalLine without a loop judges by the
  // first alone.
  expect(ask(time([0, 24 * HOUR], [5, 6]))).toEqual([false, true, false])
  expect(ask(battery([0, 99]))).toEqual([false, true, true])
  // The empty loop hides everything from 40 on, but 0 to 39 is still shown. With the loop starting
  // at 0, as in the next case, nothing is left.
  expect(ask(makeLine(cutAtForty))).toEqual([false, true, true])
  expect(ask(makeLine({ ...cutAtForty, loopStartValue: 0 }))).toEqual([true, false, false])
  // An hour mode has no ranges, so the choice itself decides: 'none' hides, 'all' needs no
  // condition, and a single mode needs one.
  expect(ask(hour('none'))).toEqual([true, false, false])
  expect(ask(hour('all'))).toEqual([false, false, false])
  expect(ask(hour('24h'))).toEqual([false, true, true])
})

test('a phone takes no steps', () => {
  const steps = (...ranges: [number, number][]) =>
    makeLine({ activatedCondition: 'Steps', stepsItems: bars(...ranges) })
  const phone = createTestContext({ profileType: 'mobile' })
  // A phone stays at 0 per cent, so a range starting at 10 is never reached and the line is
  // dropped.
  expect(getSupportedCondition(phone, steps([10, 20]))).toBeUndefined()
  // A range that starts at 0 holds all the time on a phone, so it is widened to the full 0 to 100.
  expect(getSupportedCondition(phone, steps([0, 20]))?.stepsItems).toMatchObject([{ start: 0, end: 100 }])
  expect(getSupportedCondition(createTestContext(), steps([10, 20]))).toEqual(steps([10, 20]))
})

test('a condition holds the part and refers to its own expression', () => {
  const part = createElement('PartImage', { name: 'a' })
  const xml = serialize(createConditionalLine(part, [battery([15, 15]), battery([30, 30])]))
  // The name ends in four characters of a fresh id, so it is read back from the output. The
  // comparison then proves that Expression and Compare carry the same one.
  const name = /name="(conditionalLine_.{4})"/.exec(xml)?.[1]
  expect(xml).toBe(
    `<Condition><Expressions><Expression name="${name}"><![CDATA[([BATTERY_PERCENT] == 15) || ([BATTERY_PERCENT] == 30)]]></Expression></Expressions><Compare expression="${name}"><PartImage name="a"/></Compare></Condition>`,
  )
})

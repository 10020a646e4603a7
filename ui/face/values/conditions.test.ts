/*
 * Checks when a conditional line lets an element show. Each row gives the expected answer, the
 * fields that differ from the initial line, and the data of the moment, so one test body covers
 * every kind of condition in the table.
 */
import { expect, test } from 'vitest'
import type { ConditionalLine } from '../../../share/types/conditionalLine'
import type { DataSources } from '../../../share/types/dataSources'
import { newDataSources } from '../../data/dataSources'
import { INIT_CONDITIONALLINE } from '../../model/conditionalLines/conditionalLine'
import { isConditionMet } from './conditions'

const bar = (start: number, end: number) => [{ id: '', barId: '', start, end }]
const loop = { isLoop: true, loopStartValue: 600, duration: 1200 }
const event = (eventType: ConditionalLine['event']['eventType']) => ({ event: { id: '', barId: '', eventType } })

// The rows fix the borders: a time range has ended at its end value, 3600, while a battery range
// still holds at 50. A loop counts from its start value on, so 500 is looked up in the plain
// ranges, but 600 in the loop's ranges even though a plain range contains it.
test.each<[isShown: boolean, line: Partial<ConditionalLine>, moment: Partial<DataSources>]>([
  [true, { timeItems: bar(0, 3600) }, { SEC_IN_DAY: 0 }],
  [false, { timeItems: bar(0, 3600) }, { SEC_IN_DAY: 3600 }],
  // 1900 is 700 in the loop.
  [true, { ...loop, timeLoop: bar(650, 750) }, { SEC_IN_DAY: 1900 }],
  [false, { ...loop, timeLoop: bar(750, 850) }, { SEC_IN_DAY: 1900 }],
  [true, { ...loop, timeItems: bar(0, 600) }, { SEC_IN_DAY: 500 }],
  [false, { ...loop, timeItems: bar(0, 3600), timeLoop: bar(660, 720) }, { SEC_IN_DAY: 600 }],
  [true, { activatedCondition: 'Battery', batteryItems: bar(0, 50) }, { BATT_PER: 50 }],
  [true, { activatedCondition: 'Weather', weatherItems: bar(3, 4) }, { WTHR_COND: 4 }],
  [false, { activatedCondition: 'Hour', hourItem: { id: '', barId: '', hourMode: '12h' } }, { IS_24H: true }],
  [false, { activatedCondition: 'Event', ...event('NoEvent') }, { UNREAD_NC: 1 }],
  [true, { activatedCondition: 'Event', ...event('UnReadNoti') }, { UNREAD_NC: 1 }],
])('an element is shown: %s with %j at %j', (isShown, line, moment) => {
  // The merge is shallow: a row replaces a whole list or event, and fields it leaves out keep
  // their initial values.
  expect(isConditionMet({ ...INIT_CONDITIONALLINE, ...line }, newDataSources(moment))).toBe(isShown)
})

/*
 * Checks which number a play trigger watches at a given time of day, and whether that time counts
 * as on time.
 */
import { expect, test } from 'vitest'
import type { PlayTrigger } from '../../../share/types/propertyValues'
import { DEFAULT_TIMEOPTION } from '../../data/dataSources'
import { getTotalTimeInfo } from '../../data/time/totalTimeInfo'
import { makeStore } from '../testStore'
import { getDataSources, getTriggerDatasource, isOnTimeWithinTolerance } from './watchData'

// The hourly rows show the edge: 22:00:02 is on time, 22:00:03 is too late.
test.each<[PlayTrigger, string, number, boolean]>([
  ['perHour', '22:00:02', 10, true],
  ['perHour', '22:00:03', 10, false],
  ['perHour', '22:01:00', 10, false],
  ['perMinute', '22:01:02', 1, true],
  ['perMinute', '22:01:03', 1, false],
  ['perSecond', '22:00:02', 2, false],
  ['tap', '22:00:00', -1, false],
])('an animation that plays %s counts at %s %d, on time: %s', (play, time, count, isOnTime) => {
  // The time fields come last to replace the store's own. The string names no zone, so it is read
  // as local time.
  const moment = {
    ...getDataSources(makeStore().getState()),
    ...getTotalTimeInfo(new Date(`2026-03-04T${time}`), DEFAULT_TIMEOPTION),
  }
  expect([getTriggerDatasource(play, moment), isOnTimeWithinTolerance(play, moment)]).toEqual([count, isOnTime])
})

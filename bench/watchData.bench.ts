/*
 * Times how long all data of the watch take to be computed for a moment, in steps of a second or
 * an hour and in two settings. A single date formatter is timed beside it for comparison.
 */
import type { TimeOption } from '../share/types/dataSources'
import { newDataSources } from '../ui/data/dataSources'
import { getTotalTimeInfo } from '../ui/data/time/totalTimeInfo'
import { measure, type Report } from './measure'

const START = Date.UTC(2026, 2, 28, 22)
const ROUNDS = 5000
const SEOUL: TimeOption = { locale: 'ko-KR', timeZone: 'Asia/Seoul', calendar: 'dangi' }

export default function benchWatchData(report: Report): void {
  const step = (option: TimeOption, seconds: number) =>
    measure(ROUNDS, round => {
      // With steps of 3600 seconds, round 2 lies two hours after the start.
      newDataSources(getTotalTimeInfo(new Date(START + round * seconds * 1000), option))
    })
  report('one second on', step({ locale: 'en-US' }, 1), 0.3)
  report('one second on in another zone and calendar', step(SEOUL, 1), 0.3)
  report('one hour on there', step(SEOUL, 3600))

  const { locale, ...rest } = SEOUL
  // The formatter is made once outside the rounds, so only the formatting is timed.
  const formatter = new Intl.DateTimeFormat(locale, { weekday: 'long', ...rest })
  report(
    'one field by its date formatter',
    measure(ROUNDS, round => formatter.format(START + round * 1000)),
  )
}

import type { TimeOption } from '../share/types/dataSources'
import { newDataSources } from '../ui/data/dataSources'
import { getTotalTimeInfo } from '../ui/data/time/totalTimeInfo'
import { measure } from './measure'

const START = Date.UTC(2026, 2, 28, 22)
const ROUNDS = 5000
const SEOUL: TimeOption = { locale: 'ko-KR', timeZone: 'Asia/Seoul', calendar: 'dangi' }

export default function benchWatchData(report: (line: string) => void): void {
  const step = (option: TimeOption, seconds: number) =>
    measure(ROUNDS, round => {
      newDataSources(getTotalTimeInfo(new Date(START + round * seconds * 1000), option))
    })
  report(`one second on, machine zone:            ${step({ locale: 'en-US' }, 1)}`)
  report(`one second on, other zone and calendar: ${step(SEOUL, 1)}`)
  report(`one hour on, other zone and calendar:   ${step(SEOUL, 3600)}`)

  const { locale, ...rest } = SEOUL
  const formatter = new Intl.DateTimeFormat(locale, { weekday: 'long', ...rest })
  report(`bare, one field by its date formatter:  ${measure(ROUNDS, round => formatter.format(START + round * 1000))}`)
}

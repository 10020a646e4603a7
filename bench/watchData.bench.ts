import type { TimeOption } from '../share/types/dataSources'
import { newDataSources } from '../ui/data/dataSources'
import { getTotalTimeInfo } from '../ui/data/totalTimeInfo'

const START = Date.UTC(2026, 2, 28, 22)
const ROUNDS = 5000

/** Milliseconds that each call takes, in ascending order. */
function measure(run: (round: number) => unknown): number[] {
  for (let round = 0; round < 100; round++) run(round)
  return Array.from({ length: ROUNDS }, (_, round) => {
    const start = performance.now()
    run(round)
    return performance.now() - start
  }).sort((a, b) => a - b)
}

export default function benchWatchData(report: (line: string) => void): void {
  const show = (name: string, times: number[]) => {
    const [median = 0, late = 0] = [0.5, 0.95].map(share => times[Math.floor(times.length * share)])
    report(`${name.padEnd(44)} median ${median.toFixed(4)} ms   95 % ${late.toFixed(4)} ms`)
  }
  const step = (option: TimeOption, seconds: number) => (round: number) =>
    newDataSources(getTotalTimeInfo(new Date(START + round * seconds * 1000), option))

  show('one second on, machine zone', measure(step({ locale: 'en-US' }, 1)))
  const seoul = { locale: 'ko-KR', timeZone: 'Asia/Seoul', calendar: 'dangi' }
  show('one second on, other zone and calendar', measure(step(seoul, 1)))
  show('one hour on, other zone and calendar', measure(step(seoul, 3600)))
  const formatter = new Intl.DateTimeFormat('ko-KR', { weekday: 'long', timeZone: 'Asia/Seoul', calendar: 'dangi' })
  show(
    'bare: one field by its date formatter',
    measure(round => formatter.format(START + round * 1000)),
  )
}

import { newDataSources } from '../ui/data/dataSources'
import { calculateExpression } from '../ui/data/expression/evaluate'
import { createTagGetter, getExpressionResults } from '../ui/data/expression/segments'

const ELEMENTS = 300
const TICKS = 400

export default function benchExpressions(report: (line: string) => void): void {
  const values = newDataSources()
  const getTagValue = createTagGetter(values)
  // Each element has texts of its own, as in a real face, so that nothing is evaluated twice.
  const texts = Array.from({ length: ELEMENTS }, (_, index) => [
    `[SEC] * 6 + ${index}`,
    `clamp([ACC_A_X], -${index}, 60) / 2`,
    `[IS_24H] ? [HOUR_0_23] : [HOUR_1_12] + ${index}`,
  ]).flat()
  const tick = (evaluate: (text: string) => unknown) => (second: number) => {
    values.SEC = second % 60
    for (const text of texts) evaluate(text)
  }
  report(
    `${texts.length} expressions, one tick: ${measure(
      TICKS,
      tick(text => calculateExpression(text, getTagValue)),
    )}`,
  )
  report(
    `the same sums written in code:   ${measure(
      TICKS,
      tick(() => (values.SEC * 6 + values.ACC_A_X) / 2),
    )}`,
  )

  for (const count of [10_000, 20_000]) {
    const brackets = '('.repeat(count)
    report(`${count} open brackets in one text:  ${measure(50, () => getExpressionResults(brackets, getTagValue))}`)
  }
}

function measure(rounds: number, run: (round: number) => void): string {
  for (let round = 0; round < rounds / 4; round++) run(round)
  const times = Array.from({ length: rounds }, (_, round) => {
    const start = performance.now()
    run(round)
    return performance.now() - start
  }).sort((a, b) => a - b)
  const at = (share: number) => (times[Math.floor(rounds * share)] ?? 0).toFixed(3)
  return `median ${at(0.5)} ms, 95th percentile ${at(0.95)} ms`
}

import { newDataSources } from '../ui/data/dataSources'
import { calculateExpression } from '../ui/data/expression/evaluate'
import { createTagGetter, getExpressionResults } from '../ui/data/expression/segments'
import { measure } from './measure'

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
    for (const text of texts) {
      evaluate(text)
    }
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

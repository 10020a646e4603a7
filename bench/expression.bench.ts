/*
 * Measures what one tick costs when 900 expressions are evaluated, and how the time for a text of
 * open brackets grows with its length. Both tick runs share the `values` object: `tick` sets the
 * second there and then calls the given function once for each text. The sums written in code go
 * through the same loop, so the two figures differ by the work of the expressions.
 */
import { newDataSources } from '../ui/data/dataSources'
import { calculateExpression } from '../ui/data/expression/evaluate'
import { createTagGetter, getExpressionResults } from '../ui/data/expression/segments'
import { measure, type Report } from './measure'

const ELEMENTS = 300
const TICKS = 400

export default function benchExpressions(report: Report): void {
  const values = newDataSources()
  const getTagValue = createTagGetter(values)
  // Each element has texts of its own, as in a real face, so that nothing is evaluated twice.
  const texts = Array.from({ length: ELEMENTS }, (_, index) => [
    `[SEC] * 6 + ${index}`,
    `clamp([ACC_A_X], -${index}, 60) / 2`,
    `[IS_24H] ? [HOUR_0_23] : [HOUR_1_12] + ${index}`,
  ]).flat()
  const tick = (evaluate: (text: string) => unknown) => (second: number) => {
    // Wraps like a clock: step 75 gives second 15.
    values.SEC = second % 60
    for (const text of texts) {
      evaluate(text)
    }
  }
  const evaluated = measure(
    TICKS,
    tick(text => calculateExpression(text, getTagValue)),
  )
  const written = measure(
    TICKS,
    tick(() => (values.SEC * 6 + values.ACC_A_X) / 2),
  )
  report(`as many sums as ${texts.length} expressions, written in code`, written)
  report(`${texts.length} expressions, one tick`, evaluated, 1)

  // The second text is twice as long. Time that grows in step with the length doubles, while time
  // that grows with its square becomes four times as long, so a limit of 2.5 times tells the two
  // apart.
  const [some = [], twice = []] = [80_000, 160_000].map(count => {
    const brackets = '('.repeat(count)
    return measure(50, () => getExpressionResults(brackets, getTagValue))
  })
  report('80000 open brackets in one text', some)
  report('160000 open brackets in one text', twice, { times: 2.5, of: some })
}

// Evaluates an expression or a text at a moment: evaluate.ts EXPRESSION [MOMENT]
import { DEFAULT_TIMEOPTION, newDataSources } from '../ui/data/dataSources'
import { calculateExpression } from '../ui/data/expression/evaluate'
import { createTagGetter, getExpressionResults } from '../ui/data/expression/segments'
import { getTotalTimeInfo } from '../ui/data/time/totalTimeInfo'

const [text, moment] = process.argv.slice(2)
const date = moment === undefined ? new Date() : new Date(moment)
if (text === undefined || Number.isNaN(date.getTime())) {
  console.error(
    'usage: node scripts/run.mjs scripts/evaluate.ts EXPRESSION [MOMENT]\nMOMENT is such as 2026-05-28T10:08:32',
  )
  process.exit(2)
}

const getTagValue = createTagGetter(newDataSources(getTotalTimeInfo(date, DEFAULT_TIMEOPTION)))
console.log('as an expression:', calculateExpression(text, getTagValue, DEFAULT_TIMEOPTION))
console.log('as a text:', getExpressionResults(text, getTagValue, DEFAULT_TIMEOPTION))

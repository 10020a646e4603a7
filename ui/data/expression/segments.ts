import type { DataSourceValue, TimeOption } from '../../../share/types/dataSources'
import type { ExpressionSegment } from '../../../share/types/expression'
import { getOwn } from '../../../share/util/objects'
import { DEFAULT_TIMEOPTION, DefaultDataSources } from '../dataSources'
import { calculateExpression } from './evaluate'
import type { TagGetter } from './functions'
import { parseExpression } from './textRuns'

type ExpressionRun = Extract<ExpressionSegment, { format: 'expression' }>

const getDefaultTagValue = createTagGetter(DefaultDataSources)

/** Makes the reader of tags. Only own keys are tags: nobody asks a watch for its `constructor`. */
export function createTagGetter(values: object): TagGetter {
  return tag => getOwn(values as Record<string, DataSourceValue>, tag)
}

/** Splits a text into plain runs and evaluated ones. A run without a value stays as it was typed. */
export function getExpressionResults(
  text: string,
  getTagValue: TagGetter = getDefaultTagValue,
  timeOption: TimeOption = DEFAULT_TIMEOPTION,
): ExpressionSegment[] {
  const segments: ExpressionSegment[] = []
  let plainStart = 0
  const addPlainText = (end: number) => {
    if (end > plainStart) {
      segments.push({ format: 'string', value: text.slice(plainStart, end) })
    }
  }
  for (const { matchedString, content, startIndex, endIndex } of parseExpression(text)) {
    const { type, value } = calculateExpression(matchedString, getTagValue, timeOption)
    if (type === 'undefined') {
      continue
    }
    addPlainText(startIndex)
    segments.push({ format: 'expression', value: content, result: value, resultFormat: type })
    plainStart = endIndex
  }
  addPlainText(text.length)
  return segments
}

/** The display text of a whole text, with the values that a watch has by default. */
export function getConvertedText(text: string, numbersAsText = false): string {
  return getExpressionResults(text)
    .map(segment => {
      const result = getResult(segment)
      return numbersAsText && typeof result === 'number' ? convertNumberToText(result) : String(result ?? segment.value)
    })
    .join('')
}

/** The display text of one stored run. */
export function getTextOfExpressionResultType(segment: ExpressionSegment): string {
  const result = getResult(segment)
  if (segment.format === 'string') {
    return segment.value
  }
  // A saved project holds null where a result was no finite number.
  if (result === undefined) {
    return getConvertedText(`(${segment.value})`, true)
  }
  return segment.resultFormat === 'number' && typeof result === 'number' ? convertNumberToText(result) : String(result)
}

/** The style of numbers in texts. Zero has no sign, also where a product or a rounding has left it one. */
export const NUMBER_STYLE = { useGrouping: false, maximumFractionDigits: 3, signDisplay: 'negative' } as const
const numberText = new Intl.NumberFormat('en-US', NUMBER_STYLE)

export function convertNumberToText(value: number): string {
  return convertInfinityCharacter(value) ?? numberText.format(value)
}

export function convertInfinityCharacter(value: number): string | undefined {
  if (value === Number.POSITIVE_INFINITY) {
    return '∞'
  }
  return value === Number.NEGATIVE_INFINITY ? '-∞' : undefined
}

function getResult(segment: ExpressionSegment): ExpressionRun['result'] {
  return segment.format === 'expression' ? (segment.result ?? undefined) : undefined
}

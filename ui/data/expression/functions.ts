import type { DataSourceValue, TimeOption } from '../../../share/types/dataSources'
import { deg, rad } from '../../../share/util/angles'
import { clamp } from '../../../share/util/math'
import { getOwn } from '../../../share/util/objects'
import { type ForecastValue, PredefinedForecastDaysPreviewData, PredefinedForecastHoursPreviewData } from '../forecast'
import { ICU_TEXT, icuText } from './icuText'
import { numberFormat } from './numberFormat'
import type { SyntaxNodeKind } from './syntaxTree'

/** Gives the value of a tag, undefined for one that doesn't exist. */
export type TagGetter = (tag: string) => DataSourceValue | undefined
/** The text of one evaluation, and the data that it reads. */
export type EvaluationContext = { text: string; getTagValue?: TagGetter; timeOption?: TimeOption }

type FunctionResult = DataSourceValue | undefined
type ExpressionFunction = {
  argumentCounts: readonly number[]
  /** The kind of arguments that the function takes; every kind when absent. */
  argumentKind?: SyntaxNodeKind
  call: (values: DataSourceValue[], context: EvaluationContext) => FunctionResult
}

const NUMBER_FUNCTIONS: Record<string, (...values: number[]) => number> = {
  round: Math.round,
  floor: Math.floor,
  ceil: Math.ceil,
  sin: Math.sin,
  cos: Math.cos,
  tan: Math.tan,
  asin: Math.asin,
  acos: Math.acos,
  atan: Math.atan,
  abs: Math.abs,
  clamp,
  deg,
  rad,
  pow: Math.pow,
}

export const FUNCTION_SOURCE_TYPE_KEYS: readonly string[] = ['forecastDays', 'forecastHours']

/** The function library of tag expressions. Look names up with `getExpressionFunction`. */
export const tagExpressionFunctions: Readonly<Record<string, ExpressionFunction>> = {
  ...Object.fromEntries(Object.entries(NUMBER_FUNCTIONS).map(([name, run]) => [name, takeNumbers(run)])),
  numberFormat: { argumentCounts: [2], call: ([form, value]) => numberFormat(form, value) },
  [ICU_TEXT]: { argumentCounts: [1, 2], call: formatInstant },
  forecastHours: {
    argumentCounts: [2],
    argumentKind: 'Literal',
    call: readForecast(PredefinedForecastHoursPreviewData),
  },
  forecastDays: { argumentCounts: [2], argumentKind: 'Literal', call: readForecast(PredefinedForecastDaysPreviewData) },
}

export function getExpressionFunction(name: string): ExpressionFunction | undefined {
  return getOwn(tagExpressionFunctions, name)
}

export function isValidArgument(name: string, kinds: readonly SyntaxNodeKind[]): boolean {
  const called = getExpressionFunction(name)
  if (!called?.argumentCounts.includes(kinds.length)) {
    return false
  }
  return kinds.every(kind => (called.argumentKind ?? kind) === kind)
}

export function getTag({ getTagValue }: EvaluationContext, tag: string): FunctionResult {
  if (!getTagValue) {
    throw new Error('invalid tag dictionary')
  }
  return getTagValue(tag)
}

function takeNumbers(run: (...values: number[]) => number): ExpressionFunction {
  return {
    argumentCounts: [run.length],
    // "12" counts as 12 and "12px" as no number; a text that doesn't even begin with one makes the result 0.
    call: values =>
      values.some(value => typeof value === 'string' && Number.isNaN(Number.parseFloat(value)))
        ? 0
        : run(...values.map(Number)),
  }
}

function formatInstant([skeleton, instant]: DataSourceValue[], context: EvaluationContext): string {
  const now = getTag(context, 'UTC_TS')
  if (!context.timeOption) {
    throw new Error('invalid time option')
  }
  return icuText(String(skeleton), Number(instant ?? now), context.timeOption)
}

type Forecasts = Readonly<Record<string, Readonly<Record<string, readonly ForecastValue[]>>>>

/** Reads a forecast, whose steps count from 1. Undefined for a step, a field or a preview that doesn't exist. */
function readForecast(forecasts: Forecasts): ExpressionFunction['call'] {
  return ([step, field], context) => {
    const forecast = getOwn(forecasts, String(getTag(context, 'WTHR_PREVIEW_TYPE')))
    return forecast && getOwn(forecast, String(field))?.[Number(step) - 1]
  }
}

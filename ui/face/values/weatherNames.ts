/*
 * Joins the segments of an expression into one text in which the weather's name appears in the
 * current language. Segments with such a name are calculated and looked up here, while the others
 * go through the general preview evaluation.
 */
import type { DataSources, TimeOption } from '../../../share/types/dataSources'
import type { ExpressionSegment } from '../../../share/types/expression'
import { getOwn } from '../../../share/util/objects'
import { calculateExpression } from '../../data/expression/evaluate'
import { getExpressionResultList } from '../../data/expression/previewValues'
import { createTagGetter } from '../../data/expression/segments'
import { getWeatherConditionNameTextId } from '../../data/weather'

type Texts = Readonly<Record<string, string>>

/** The name of the weather, now, in some hours or in some days. */
const WTHR_COND_REGEX =
  /\[WTHR_COND_NAME\]|forecastHours\(\s*\d+\s*,\s*(['"])COND_NAME\1|forecastDays\(\s*\d+\s*,\s*(['"])COND_(DAY|NIGHT)_NAME\2/

export const hasWeatherName = (segments: readonly ExpressionSegment[] = []): boolean => segments.some(isWeatherName)

/**
 * The pattern has no global flag, so a test keeps no position that could spoil the next one.
 */
const isWeatherName = ({ format, value }: ExpressionSegment): boolean =>
  format === 'expression' && WTHR_COND_REGEX.test(value)

/** The text with the weather's name in the wearer's language, where the editor knows it. */
export function getWeatherText(
  segments: readonly ExpressionSegment[],
  moment: DataSources,
  texts: { system: Texts; current: Texts },
  option?: TimeOption,
): string {
  const getTagValue = createTagGetter(moment)
  return segments
    .map(segment => {
      if (!isWeatherName(segment)) {
        return getExpressionResultList([segment], moment, option) ?? ''
      }
      const name = calculateExpression(segment.value, getTagValue, option).value
      const id = getWeatherConditionNameTextId(name) ?? ''
      // The system text only proves that the id is known; the words come from the current
      // language. An unknown name stays as it was calculated, and without a result the expression
      // itself is shown.
      return (getOwn(texts.system, id) !== undefined && getOwn(texts.current, id)) || String(name ?? segment.value)
    })
    .join('')
}

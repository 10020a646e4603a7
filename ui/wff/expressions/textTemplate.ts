/*
 * Turns text runs into a Template element: one format string, then a Parameter for each run that
 * isn't plain text. Both passes go through the runs in the same order, because placeholders and
 * parameters are matched by position.
 */
import type { ExpressionSegment } from '../../../share/types/expression'
import { replaceToDoubleQuotes } from '../../data/expression/quotes'
import type { ConversionContext } from '../context'
import { createElement, type XmlElement } from '../xml'
import { convertDataSource } from './dataSources'

/** The runs of a text as a format, followed by one parameter for each of its placeholders. */
export function createTextExpression(context: ConversionContext, runs: readonly ExpressionSegment[]): XmlElement {
  const template = createElement('Template')
  // A literal percent sign is doubled so that it isn't read as a placeholder: "50%" becomes
  // "50%%".
  const format = runs.map(run => {
    if (run.format === 'string') {
      return run.value.replaceAll('%', '%%')
    }
    return run.resultFormat === 'boolean' ? '%d' : '%s'
  })
  if (runs.length > 0) {
    template.appendChild(format.join(''))
  }
  for (const run of runs) {
    if (run.format === 'string') {
      continue
    }
    const expression = replaceToDoubleQuotes(convertDataSource(context, run.value))
    template.appendChild(createElement('Parameter', { expression }))
  }
  return template
}

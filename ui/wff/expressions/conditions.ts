import type { ConditionalLine, ConditionalLineBar } from '../../../share/types/conditionalLine'
import type { Element } from '../../../share/types/element'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'
import { BATTERY_MAX, STEPS_MAX, WEATHER_MAX } from '../../model/conditionalLines/conditionalLine'
import { getUId } from '../../model/identifiers'
import type { ConversionContext } from '../context'
import { createCDATASection, createElement, type XmlElement } from '../xml'
import { getConditionalLineExpression } from './conditionExpressions'

/** The line never shows the element. */
export function isInvisibleConditionalLine({ conditionalLine }: Element): boolean {
  const line = getLine(conditionalLine)
  return line ? line.ranges.length === 0 : getChoice(conditionalLine) === 'none'
}

/** The document needs a condition for the element. */
export function shouldCreateConditionalLine({ conditionalLine }: Element): boolean {
  const line = getLine(conditionalLine)
  if (line) {
    return line.ranges.length > 1 || line.ranges.some(range => !isWhole(range, line.end))
  }
  const choice = getChoice(conditionalLine)
  return choice !== 'none' && choice !== 'all'
}

/** The line shows the element at some times and hides it at others. */
export function hasConditionalLine(element: Element): boolean {
  const line = getLine(element.conditionalLine)
  const [first] = line?.ranges ?? []
  return line ? first !== undefined && !isWhole(first, line.end) : shouldCreateConditionalLine(element)
}

/**
 * The line as the target can evaluate it; undefined when it would never show the element. A phone counts
 * no steps, so that it stays at 0 per cent.
 */
export function getSupportedCondition(
  { profileType }: ConversionContext,
  line: ConditionalLine,
): ConditionalLine | undefined {
  if (profileType !== 'mobile' || line.activatedCondition !== 'Steps') {
    return line
  }
  const fromZero = line.stepsItems.find(({ start }) => start === 0)
  if (!fromZero) {
    return undefined
  }
  const widen = (range: ConditionalLineBar) => (range === fromZero ? { ...range, end: STEPS_MAX } : range)
  return { ...line, stepsItems: line.stepsItems.map(widen) }
}

/** Puts the part into a condition that shows it while one of the lines does. */
export function createConditionalLine(
  context: ConversionContext,
  part: XmlElement,
  lines: ConditionalLine | readonly ConditionalLine[],
): XmlElement {
  const name = `conditionalLine_${getUId().slice(0, 4)}`
  const text = [lines].flat().map(getConditionalLineExpression).join(' || ')
  const expression = createElement(context, 'Expression', { name })
  if (text) {
    expression.appendChild(createCDATASection(context, text))
  }

  const condition = createElement(context, 'Condition')
  condition.appendChild(createElement(context, 'Expressions')).appendChild(expression)
  const compare = createElement(context, 'Compare', { expression: name })
  condition.appendChild(compare).appendChild(part)
  return condition
}

/** The ranges of the condition in force and where its scale ends; undefined for the two that have no ranges. */
function getLine(line: ConditionalLine): { ranges: readonly ConditionalLineBar[]; end: number } | undefined {
  switch (line.activatedCondition) {
    case 'Time':
      return { ranges: line.timeItems, end: TOTAL_SECONDS }
    case 'Battery':
      return { ranges: line.batteryItems, end: BATTERY_MAX }
    case 'Steps':
      return { ranges: line.stepsItems, end: STEPS_MAX }
    case 'Weather':
      return { ranges: line.weatherItems, end: WEATHER_MAX }
    default:
      return undefined
  }
}

/** For the two conditions without ranges. */
const getChoice = ({ activatedCondition, hourItem, event }: ConditionalLine) =>
  activatedCondition === 'Hour' ? hourItem.hourMode : event.eventType

const isWhole = ({ start, end }: ConditionalLineBar, scaleEnd: number): boolean => start === 0 && end === scaleEnd

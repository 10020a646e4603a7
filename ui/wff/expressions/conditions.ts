import type { ConditionalLine } from '../../../share/types/conditionalLine'
import type { Element } from '../../../share/types/element'
import { LINE_ENDS, STEPS_MAX } from '../../model/conditionalLines/conditionalLine'
import { getUId } from '../../model/identifiers'
import type { ConversionContext } from '../context'
import { createCDATASection, createElement, type XmlElement } from '../xml'
import { getConditionalLineExpression, getShownRanges, type ShownRanges } from './conditionExpressions'

/** The line never shows the element. */
export function isInvisibleConditionalLine({ conditionalLine }: Element): boolean {
  const shown = getShownRanges(conditionalLine)
  return shown ? isNeverShown(shown) : getChoice(conditionalLine) === 'none'
}

/** The document needs a condition for the element. */
export function shouldCreateConditionalLine({ conditionalLine }: Element): boolean {
  const shown = getShownRanges(conditionalLine)
  if (shown) {
    const { ranges, loop } = shown
    return loop ? !isNeverShown(shown) : ranges.length > 1 || ranges.some(range => !isWhole(conditionalLine, range))
  }
  const choice = getChoice(conditionalLine)
  return choice !== 'none' && choice !== 'all'
}

/** The line shows the element at some times and hides it at others. */
export function hasConditionalLine(element: Element): boolean {
  const { conditionalLine } = element
  const { ranges: [first] = [], loop } = getShownRanges(conditionalLine) ?? {}
  return first && !loop ? !isWhole(conditionalLine, first) : shouldCreateConditionalLine(element)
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
  const { ranges = [], loop } = getShownRanges(line) ?? {}
  const isShown = [...ranges, ...(loop?.start === 0 ? loop.ranges : [])].some(({ start }) => start === 0)
  const always = { id: line.id, barId: '', start: 0, end: STEPS_MAX }
  return isShown ? { ...line, isLoop: false, stepsItems: [always] } : undefined
}

/** Puts the part into a condition that shows it while one of the lines does. */
export function createConditionalLine(
  part: XmlElement,
  lines: ConditionalLine | readonly ConditionalLine[],
): XmlElement {
  const name = `conditionalLine_${getUId().slice(0, 4)}`
  const text = [lines].flat().map(getConditionalLineExpression).join(' || ')
  const expression = createElement('Expression', { name })
  if (text) {
    expression.appendChild(createCDATASection(text))
  }

  const condition = createElement('Condition')
  condition.appendChild(createElement('Expressions')).appendChild(expression)
  const compare = createElement('Compare', { expression: name })
  condition.appendChild(compare).appendChild(part)
  return condition
}

const isNeverShown = ({ ranges, loop }: ShownRanges): boolean =>
  ranges.length === 0 && (loop?.ranges ?? []).length === 0

/** The choice in one of the two conditions without ranges. */
const getChoice = ({ activatedCondition, hourItem, event }: ConditionalLine) =>
  activatedCondition === 'Hour' ? hourItem.hourMode : event.eventType

const isWhole = ({ activatedCondition }: ConditionalLine, { start, end }: { start: number; end: number }): boolean =>
  start === 0 && end === LINE_ENDS[activatedCondition]

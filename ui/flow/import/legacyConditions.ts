/*
 * Turns a condition tag into the conditional line of its element. The source picks one of four
 * kinds, and each section below the tag becomes an item of that kind; an unknown source leaves the
 * line as it was. A section builds on the line that the one before it left, so items add up,
 * whereas the hour holds a single mode and its last section wins.
 */
import type { ConditionalLineBar } from '../../../share/types/conditionalLine'
import type { Element } from '../../../share/types/element'
import { getOwn } from '../../../share/util/objects'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'
import { createBarId, getAddConditionalLineItemInfo } from '../../model/conditionalLines/conditionalLineBars'
import { toNumber } from './attributeValues'
import type { Tag } from './legacyImport'
import { getChildren, type XmlElement } from './legacyXml'

/** Steps per second on the timeline of the earlier designer. */
const TIMELINE_FPS = 15

const CONDITIONS = { workout: 'Steps', battery: 'Battery', hour12h24h: 'Hour', timeline: 'Time' } as const
type Condition = (typeof CONDITIONS)[keyof typeof CONDITIONS]

/** Shows the element in the sections of one line alone. */
export function readCondition({ node, element }: Tag): void {
  const source = node.getAttribute('source')
  const condition = getOwn<Condition>(CONDITIONS, source ?? '')
  if (!condition) {
    console.info('Please check. The attributeValue is not supported:', source)
    return
  }
  // Set before the sections are read, because each of them copies the line together with this
  // field.
  element.conditionalLine.activatedCondition = condition
  for (const section of getChildren(node)) {
    if (section.tagName === 'section') {
      addSection(element, condition, readSection(section))
    } else {
      console.info('ConditionalLine Tag is not implemented:', section.tagName)
    }
  }
}

type Section = { start: number; end: number }

function readSection(node: XmlElement): Section {
  for (const { name, value } of Array.from(node.attributes)) {
    if (name !== 'start' && name !== 'end') {
      console.info('ConditionalLine Attribute is not implemented:', name, value)
    }
  }
  // A missing edge counts as 0, so a section with just end="50" runs from 0 to 50.
  const [start = 0, end = 0] = ['start', 'end'].map(edge => toNumber(node.getAttribute(edge)))
  return { start, end }
}

function addSection(element: Element, condition: Condition, { start, end }: Section): void {
  const { id, conditionalLine } = element
  // Kinds other than time have no use for time bars, so the full day goes too.
  const line = { ...conditionalLine, timeItems: condition === 'Time' ? dropFullDay(conditionalLine.timeItems) : [] }
  if (condition === 'Hour') {
    // Start and end act as flags here: 0 and 0 give '12h', 0 and 1 give 'all', and any start other
    // than 0 gives '24h'.
    const hourMode = start ? '24h' : end ? 'all' : '12h'
    element.conditionalLine = { ...line, hourItem: { id, barId: createBarId([]), hourMode } }
    return
  }
  // Time bars are in seconds: a start of 648000 steps becomes 648000 / 15 = 43200. Battery and
  // step numbers stay as they are.
  const steps = condition === 'Time' ? TIMELINE_FPS : 1
  const bars = { Time: line.timeItems, Battery: line.batteryItems, Steps: line.stepsItems }[condition]
  const item = { id, barId: createBarId(bars), start: start / steps, end: end / steps }
  element.conditionalLine = getAddConditionalLineItemInfo(line, { conditionIndex: condition, item })
}

/** A new element has one bar for the whole day, which the first section replaces. */
function dropFullDay(bars: ConditionalLineBar[]): ConditionalLineBar[] {
  const [first, second] = bars
  // A second bar, or other edges, means that a section was already added, and the bars are kept.
  return first?.start === 0 && first.end === TOTAL_SECONDS && !second ? [] : bars
}

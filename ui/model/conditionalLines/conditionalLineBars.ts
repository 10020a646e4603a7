/*
 * Edits the bars of a conditional line and answers questions about their ranges. Adding, deleting
 * and looping build a changed copy of the line, while moving a bar changes the element itself.
 * Bars are found by barId and their lists are kept in order of start. Adding doesn't test for
 * overlap, so a caller has to ask checkOverlap first, as pasteFrames does. Time ranges stop before
 * their end, whereas the end of the other ranges is their last value.
 */
import type { ConditionalLine, ConditionalLineBar, ConditionalLineFrame } from '../../../share/types/conditionalLine'
import type { Element } from '../../../share/types/element'
import { getUId_SIMPLE } from '../identifiers'
import { INIT_CONDITIONALLINE, isChoice, isRepeatable } from './conditionalLine'

export type BarCondition = 'Time' | 'Battery' | 'Steps' | 'Weather'

/** A range that is drawn on a line, or the one item of the hour and event lines. */
export type ConditionalLineItem =
  | { conditionIndex: BarCondition; item: ConditionalLineBar }
  | { conditionIndex: 'Hour'; item: ConditionalLine['hourItem'] }
  | { conditionIndex: 'Event'; item: ConditionalLine['event'] }

/**
 * Hour and Event have no entry because each keeps a single item, so a lookup with them gives
 * undefined.
 */
export const BAR_LISTS = {
  Time: 'timeItems',
  Battery: 'batteryItems',
  Steps: 'stepsItems',
  Weather: 'weatherItems',
} as const
const LOOP_LISTS = { Time: 'timeLoop', Battery: 'batteryLoop', Steps: 'stepsLoop' } as const

export function getAddConditionalLineItemInfo(line: ConditionalLine, added: ConditionalLineItem): ConditionalLine {
  if (added.conditionIndex === 'Hour') {
    const { barId, hourMode } = added.item
    return { ...line, hourItem: { ...line.hourItem, barId, hourMode } }
  }
  if (added.conditionIndex === 'Event') {
    const { id, barId, eventType } = added.item
    // Replaces the whole event, whereas the hour item above keeps its other fields.
    return { ...line, event: { id, barId, eventType } }
  }
  const list = BAR_LISTS[added.conditionIndex]
  if (!list) {
    return line
  }
  const { id, barId, start, end } = added.item
  // The line takes over the id of the added bar. Sorting works on the fresh array, so the given
  // line keeps its order.
  return { ...line, id, [list]: [...line[list], { id, barId, start, end }].sort(byStart) }
}

export function getDeleteConditionalLineItemInfo(
  line: ConditionalLine,
  { conditionIndex, barId }: { conditionIndex: ConditionalLine['activatedCondition']; barId: string },
): ConditionalLine {
  if (!barId) {
    return line
  }
  // Hour and event are reset without comparing barId, as there is one item to clear. The copy
  // keeps later edits out of the shared initial values.
  if (conditionIndex === 'Hour') {
    return { ...line, hourItem: { ...INIT_CONDITIONALLINE.hourItem } }
  }
  if (conditionIndex === 'Event') {
    return { ...line, event: { ...INIT_CONDITIONALLINE.event } }
  }
  const list = BAR_LISTS[conditionIndex]
  const hasBar = list && line[list].some(bar => bar.barId === barId)
  return hasBar ? { ...line, [list]: line[list].filter(bar => bar.barId !== barId) } : line
}

/** Moves or resizes a bar of the element in place. */
export function handleUpdateConditionalLineItem(
  element: Element,
  { conditionIndex, item }: { conditionIndex: ConditionalLine['activatedCondition']; item: ConditionalLineBar },
): void {
  if (isChoice(conditionIndex) || !item.barId) {
    return
  }
  const bars = element.conditionalLine[BAR_LISTS[conditionIndex]]
  const bar = bars?.find(bar => bar.barId === item.barId)
  if (bar) {
    bar.start = item.start
    bar.end = item.end
    bars.sort(byStart)
  }
}

/** Repeats the block of selected cells from its start to the end of the line. */
export function handleConditionalLineLoopInfo(
  line: ConditionalLine,
  { frames, blockLength }: { frames: readonly ConditionalLineFrame[]; blockLength: number },
): ConditionalLine {
  const [first] = frames
  if (!first) {
    return line
  }
  const { index, startValue, interval } = first
  const looped: ConditionalLine = {
    ...line,
    isLoop: true,
    loopStartIdx: index,
    loopBlockLength: blockLength,
    loopStartValue: startValue,
    duration: interval * blockLength,
  }
  const condition = line.activatedCondition
  if (!isRepeatable(condition)) {
    return looped
  }
  const isTime = condition === 'Time'
  const bars = line[BAR_LISTS[condition]]
  // A bar that the loop start cuts is split, so that one part ends before the loop and the other
  // begins with it. A start on the bar's edge needs no cut.
  const split = bars.flatMap(bar =>
    bar.start < startValue && startValue < bar.end ? splitBar(bars, bar, startValue, isTime) : [bar],
  )
  looped[BAR_LISTS[condition]] = split.sort(byStart)
  // Records the cells of the block that lie on a bar, with start and end in line units. With
  // startValue 3600, interval 3600 and blockLength 2, a bar from 3600 to 7200 yields the cell 3600
  // to 7200 and not the one after it.
  looped[LOOP_LISTS[condition]] = Array.from({ length: blockLength }, (_, at) => {
    const start = startValue + interval * at
    return { id: '', barId: '', start, end: isTime ? start + interval : start }
  }).flatMap(cell => split.filter(bar => containsMiddle(bar, cell)).map(() => ({ ...cell })))
  return looped
}

/** Whether a range would lie on one of the bars. It may touch a bar, but not lie within it, even as one value. */
export const checkOverlap = (bars: readonly Range[], start: number, end: number): boolean =>
  bars.some(
    bar =>
      (start < bar.end && bar.start < end) ||
      (bar.start <= start && end <= bar.end) ||
      (start <= bar.start && bar.end <= end),
  )

/** A short id that no bar of the element's line has. */
export function createBarId(bars: readonly { barId: string }[]): string {
  const used = new Set(bars.map(bar => bar.barId))
  let barId = getUId_SIMPLE()
  while (used.has(barId)) {
    barId = String(Number(barId) + 1) // a file can hold so many bars that another try would never end
  }
  return barId
}

type Range = Pick<ConditionalLineBar, 'start' | 'end'>
const byStart = (one: ConditionalLineBar, other: ConditionalLineBar) => one.start - other.start

function splitBar(
  bars: readonly ConditionalLineBar[],
  bar: ConditionalLineBar,
  at: number,
  isTime: boolean,
): ConditionalLineBar[] {
  // Cutting 10 to 20 at 15 gives 10 to 14 and 15 to 20 on a line of values; on the time line both
  // parts share the cut value.
  const before = { ...bar, barId: createBarId(bars), end: isTime ? at : at - 1 }
  // Counts the first part as in use too, so the two new ids differ from each other as well.
  return [before, { ...bar, barId: createBarId([...bars, before]), start: at }]
}

function containsMiddle(bar: ConditionalLineBar, cell: ConditionalLineBar): boolean {
  // Testing the middle keeps a cell from counting for a bar that it merely touches: 7200 to 10800
  // has its middle at 9000, outside a bar that ends at 7200.
  const middle = (cell.start + cell.end) / 2
  return bar.start <= middle && middle <= bar.end
}

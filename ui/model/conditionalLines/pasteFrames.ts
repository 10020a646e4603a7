/*
 * Turns a copied block into bars on a line. It first checks that selection, copy and line share
 * one condition, then shifts the merged bars to the first selected cell and trims them. A single
 * clash rejects the whole paste, and the given line stays unchanged.
 */
import type { ConditionalLine } from '../../../share/types/conditionalLine'
import { type Either, left, right } from '../../../share/util/either'
import { isChoice, LINE_ENDS } from './conditionalLine'
import { BAR_LISTS, checkOverlap, getAddConditionalLineItemInfo } from './conditionalLineBars'
import { type CopiedFrameBlock, type FrameBlock, mergeAdjacentBlock } from './conditionalLineFrames'

/**
 * Puts copied cells on the line, from the first selected cell to the end of the line. The message tells why nothing is
 * pasted.
 */
export function pasteFrames(
  line: ConditionalLine,
  { frames }: FrameBlock,
  { conditionIndex, copiedFrames }: CopiedFrameBlock,
): Either<ConditionalLine> {
  const [first] = frames
  if (!first || copiedFrames.length === 0) {
    return left('Empty Copied blocks.')
  }
  if (first.conditionIndex !== conditionIndex) {
    return left('The conditionalLine to be pasted are different.')
  }
  if (line.activatedCondition !== conditionIndex) {
    return left('This conditionLine was not activated by the copied condition.')
  }
  if (isChoice(conditionIndex)) {
    return right(line)
  }
  const bars = line[BAR_LISTS[conditionIndex]]
  const lineEnd = LINE_ENDS[conditionIndex] ?? 0
  const added = mergeAdjacentBlock(frames, copiedFrames, bars).flatMap(({ pickerId: id, barId, ...copied }) => {
    const start = copied.start + first.startValue
    // If a line ended at 100, copied values 0 to 5 pasted at 98 would become 98 to 100. Bars that
    // begin beyond the end are dropped.
    const end = Math.min(copied.end + first.startValue, lineEnd)
    const isOnLine = conditionIndex === 'Time' ? start < end : start <= end
    return isOnLine ? { id, barId, start, end } : []
  })
  const lastStart = line.isLoop ? line.loopStartValue : lineEnd
  if (added.some(({ start, end }) => start > lastStart || checkOverlap(bars, start, end))) {
    return left('This paste function was OVERLAPPED.')
  }
  // Adds the bars one by one, each to the result of the last, which keeps the list sorted.
  return right(added.reduce((result, item) => getAddConditionalLineItemInfo(result, { conditionIndex, item }), line))
}

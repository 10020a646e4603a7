import type { ConditionalLineBar, ConditionalLineFrame, ConditionIndex } from '../../../share/types/conditionalLine'
import { isRepeatable } from './conditionalLine'
import { createBarId } from './conditionalLineBars'

/** The selected cells by index, and the number of those that adjoin from the first on. */
export type FrameBlock = { frames: ConditionalLineFrame[]; blockLength: number }

export type FrameRequest = {
  conditionType: ConditionIndex
  id: string
  /** The cell's number on the line. */
  index: number
  startValue: number
  interval: number
  opt: 'shift' | 'ctrl' | 'none'
}

/** Copied cells, relative to the start of their block. */
export type CopiedFrameBlock = {
  conditionIndex: ConditionIndex
  copiedFrames: ConditionalLineBar[]
  blockLength: number
  interval: number
}

export type CopyRequest = {
  conditionIndex: ConditionIndex
  originItems: readonly ConditionalLineBar[]
  interval: number
}
type MergedBar = { conditionIndex: ConditionIndex; pickerId: string; barId: string; start: number; end: number }

/**
 * Selected cells belong to one layer, one line and one scale. A key that would mix them counts for nothing; Shift can
 * take the selection to another layer.
 */
export function getFrameOption({ frames: [anchor] }: FrameBlock, request: FrameRequest): FrameRequest['opt'] {
  const isOnLine = anchor?.conditionIndex === request.conditionType && anchor.interval === request.interval
  return isOnLine && (request.opt === 'shift' || anchor.pickerId === request.id) ? request.opt : 'none'
}

/** The selection after a click on a cell. */
export function updateSelectedConditionalLineFrames(block: FrameBlock, request: FrameRequest): FrameBlock {
  const { conditionType: conditionIndex, id: pickerId, index, startValue, interval } = request
  const opt = getFrameOption(block, request)
  const clicked: ConditionalLineFrame = { conditionIndex, pickerId, index, startValue, interval }
  const [anchor] = block.frames
  if (!anchor) {
    return { frames: [clicked], blockLength: 1 }
  }
  const isClicked = (frame: ConditionalLineFrame) =>
    frame.pickerId === pickerId &&
    frame.index === index &&
    frame.interval === interval &&
    frame.conditionIndex === conditionIndex
  const wasSelected = block.frames.some(isClicked)

  if (opt === 'shift') {
    return toBlock(spanFrames(anchor, clicked))
  }
  if (opt === 'none') {
    return toBlock(wasSelected && block.frames.length === 1 ? [] : [clicked])
  }
  const frames = wasSelected ? block.frames.filter(frame => !isClicked(frame)) : [...block.frames, clicked]
  return toBlock(frames.sort((one, other) => one.index - other.index))
}

/** The copy buffer for the leading run of selected cells; nothing when none of them lies on a bar. */
export function handleCopyConditionalLineFrameBlock(
  { frames, blockLength }: FrameBlock,
  { conditionIndex, originItems, interval }: CopyRequest,
): CopiedFrameBlock | undefined {
  const [first] = frames
  if (!first) {
    return undefined
  }
  const isTime = conditionIndex === 'Time'
  const copiedFrames = Array.from({ length: blockLength }, (_, at) => at * first.interval).flatMap(offset => {
    const value = first.startValue + offset
    const end = isTime ? offset + first.interval : offset
    return originItems
      .filter(bar => bar.start <= value && (isTime ? value < bar.end : value <= bar.end))
      .map(() => ({ id: '', barId: '', start: offset, end }))
  })
  return copiedFrames.length > 0 ? { conditionIndex, copiedFrames, blockLength, interval } : undefined
}

/** The bars that a paste adds, relative to the place of the paste. Their short ids differ from those in use. */
export function mergeAdjacentBlock(
  selectedFrames: readonly ConditionalLineFrame[],
  copiedFrames: readonly ConditionalLineBar[],
  barsInUse: readonly ConditionalLineBar[] = [],
): MergedBar[] {
  const [first] = selectedFrames
  if (!first || !isRepeatable(first.conditionIndex)) {
    return []
  }
  const { conditionIndex, pickerId } = first
  const gap = conditionIndex === 'Time' ? 0 : 1
  const merged: MergedBar[] = []
  for (const { start, end } of copiedFrames) {
    const current = merged.at(-1)
    if (current && current.end + gap >= start) {
      current.end = end
    } else {
      merged.push({ conditionIndex, pickerId, barId: createBarId([...barsInUse, ...merged]), start, end })
    }
  }
  return merged
}

function spanFrames(anchor: ConditionalLineFrame, clicked: ConditionalLineFrame): ConditionalLineFrame[] {
  const [low, high] = anchor.startValue <= clicked.startValue ? [anchor, clicked] : [clicked, anchor]
  const count = Math.floor((high.startValue - low.startValue) / high.interval) + 1
  return Array.from({ length: count }, (_, at) => ({
    ...clicked,
    index: low.index + at,
    startValue: low.startValue + clicked.interval * at,
  }))
}

function toBlock(frames: ConditionalLineFrame[]): FrameBlock {
  const gapAt = frames.findIndex((frame, at) => {
    const next = frames[at + 1]
    return !next || next.startValue - next.interval !== frame.startValue
  })
  return { frames, blockLength: gapAt + 1 }
}

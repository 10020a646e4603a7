import type { ConditionalLineBar, ConditionalLineFrame } from '../../../share/types/conditionalLine'
import { checkOverlap } from './conditionalLineBars'

type Loop = { isLoop: boolean; loopStartValue: number }
type Frames = readonly ConditionalLineFrame[]
type Ranges = readonly ConditionalLineBar[]

/** Whether a selected cell of the layer can be copied: any before the loop of the line, else any on a bar. */
export const isCopyOptionEnabled = (layerId: string, frames: Frames, ranges: Ranges, loop: Loop): boolean =>
  frames.some(
    frame =>
      frame.pickerId === layerId && (loop.isLoop ? frame.startValue < loop.loopStartValue : isOnRange(frame, ranges)),
  )

/** Whether a selected cell of the layer can begin a loop, or end the one that there is. */
export const isLoopOptionEnabled = (layerId: string, frames: Frames, ranges: Ranges, isLoop: boolean): boolean =>
  frames.some(frame => frame.pickerId === layerId && (isLoop || isOnRange(frame, ranges)))

const isOnRange = ({ conditionIndex, startValue, interval }: ConditionalLineFrame, ranges: Ranges): boolean =>
  checkOverlap(ranges, startValue, conditionIndex === 'Time' ? startValue + interval : startValue)

import type { ConditionalLineBar, ConditionalLineFrame } from '../../../share/types/conditionalLine'
import { checkOverlap } from './conditionalLineBars'

/** What a cell of the time line stands for, by the scale: a second, a minute or an hour. */
const TIME_SCALES = [
  { cells: 86_400, cellWidth: 8 },
  { cells: 1440, cellWidth: 8 },
  { cells: 24, cellWidth: 16 },
] as const

const getScale = (scale: number) => TIME_SCALES[scale as 0] ?? TIME_SCALES[2]

/** Cells of a day. */
export const getTimeRangeAsScale = (scale: number): number => getScale(scale).cells
export const getCellWidth = (scale: number): number => getScale(scale).cellWidth
/** Of a whole day, in pixels. */
export const getScaleTotalWidth = (scale: number): number => getScale(scale).cells * getScale(scale).cellWidth

type Loop = { isLoop: boolean; loopStartValue: number }
type Frames = readonly ConditionalLineFrame[]
type Ranges = readonly ConditionalLineBar[]

/** Some selected cell of the layer can be copied: on a line that loops those before the loop, else those on a bar. */
export const isCopyOptionEnabled = (layerId: string, frames: Frames, ranges: Ranges, loop: Loop): boolean =>
  frames.some(
    frame =>
      frame.pickerId === layerId && (loop.isLoop ? frame.startValue < loop.loopStartValue : isOnRange(frame, ranges)),
  )

/** Some selected cell of the layer can begin a loop, or end the one that there is. */
export const isLoopOptionEnabled = (layerId: string, frames: Frames, ranges: Ranges, isLoop: boolean): boolean =>
  frames.some(frame => frame.pickerId === layerId && (isLoop || isOnRange(frame, ranges)))

const isOnRange = ({ startValue, interval }: ConditionalLineFrame, ranges: Ranges): boolean =>
  checkOverlap(ranges, startValue, startValue + interval)

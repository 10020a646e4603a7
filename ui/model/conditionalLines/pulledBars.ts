import type { ConditionalLine, ConditionalLineBar, ConditionIndex } from '../../../share/types/conditionalLine'
import { clamp } from '../../../share/util/math'
import { isRepeatable } from './conditionalLine'
import { BAR_LISTS, type BarCondition } from './conditionalLineBars'
import type { LineScale } from './lineScales'

/** The place of a bar, in the unit of its line. The end is no longer part of the bar, whatever the line stores. */
export type Span = { from: number; to: number }
type Range = Pick<ConditionalLineBar, 'start' | 'end'>

/** The pulled part of a bar: all of it, or one of its ends. */
export type Pull = 'move' | 'start' | 'end'

/** The span of a stored range, whose end is part of the range except on the time line. */
export const toSpan = (condition: ConditionIndex, { start, end }: Range): Span => ({
  from: start,
  to: condition === 'Time' ? end : end + 1,
})

/** The span of a bar while the pointer holds it. It stays on its line, and as wide as a cell at least. */
export function pullSpan({ from, to }: Span, pull: Pull, distance: number, { interval, cells }: LineScale): Span {
  const end = interval * cells
  switch (pull) {
    case 'move': {
      const moved = Math.max(Math.min(distance, end - to), -from)
      return { from: from + moved, to: to + moved }
    }
    case 'start':
      return { from: clamp(from + distance, 0, to - interval), to }
    case 'end':
      return { from, to: clamp(to + distance, from + interval, end) }
  }
}

/** The span of a bar that is let go. The pulled part has moved by whole cells, so it keeps its place within a cell. */
export function snapSpan(span: Span, pull: Pull, distance: number, scale: LineScale): Span {
  const edge = pull === 'end' ? 'to' : 'from'
  const pulled = pullSpan(span, pull, distance, scale)[edge] - span[edge]
  const whole = Math.round(pulled / scale.interval) * scale.interval
  const snapped = pullSpan(span, pull, whole, scale)
  // At the end of the line there may be no room for the last cell.
  const fits = snapped[edge] - span[edge] === whole
  return fits ? snapped : pullSpan(span, pull, whole - Math.sign(whole) * scale.interval, scale)
}

/** The bar's new range. Nothing when it would lie on another bar or in the part that the line repeats. */
export function dropBar(
  line: ConditionalLine,
  bar: ConditionalLineBar,
  pull: Pull,
  distance: number,
  scale: LineScale & { condition: BarCondition },
): Range | undefined {
  const { condition, interval, cellWidth } = scale
  const span = toSpan(condition, bar)
  const others = line[BAR_LISTS[condition]].filter(other => other !== bar).map(other => toSpan(condition, other))
  const loopStart = getLoopStart(line, condition)
  const isFree = ({ from, to }: Span, slack: number) =>
    to - slack <= loopStart && others.every(other => to - slack <= other.from || from + slack >= other.to)

  const snapped = snapSpan(span, pull, distance, scale)
  // The place where the designer sees the bar has to be free as well, but for a pixel.
  if (!isFree(pullSpan(span, pull, distance, scale), interval / cellWidth) || !isFree(snapped, 0)) {
    return undefined
  }
  return { start: snapped.from, end: condition === 'Time' ? snapped.to : snapped.to - 1 }
}

export const isLooped = ({ isLoop }: ConditionalLine, condition: ConditionIndex): boolean =>
  isLoop && isRepeatable(condition)

/** The value from which on a line repeats itself and its bars count for nothing. Infinite without a loop. */
export const getLoopStart = (line: ConditionalLine, condition: ConditionIndex): number =>
  isLooped(line, condition) ? line.loopStartValue : Number.POSITIVE_INFINITY

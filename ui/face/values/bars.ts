import { clamp } from '../../../share/util/math'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { getProgressBarRing, isCircularProgressBar } from '../../model/geometry/rings'
import type { ElementRecord } from '../../store/elementRecords'
import { getRingPath } from './arcs'
import type { Size } from './placement'

/** The filled share of a bar, from 0 to 1. A range without length is empty. */
export const getFilledShare = (value: number, min: number, max: number): number =>
  min === max ? 0 : (clamp(value, min, max) - min) / (max - min)

/** The whole way of a bar and the filled part of it, each an SVG path. */
type BarPaths = { track: string; filled: string }

export function getBarPaths(bar: ElementRecord, size: Size, share: number): BarPaths {
  const ring = isCircularProgressBar(bar) && getProgressBarRing(bar)
  if (ring) {
    const stored = getPlacement(bar)
    const growth = { width: size.width - stored.width, height: size.height - stored.height }
    return { track: getRingPath(ring, growth), filled: share ? getRingPath(ring, growth, share) : '' }
  }
  const isRightward = bar.categories.range?.properties.linearDirection.value === 'right'
  const draw = (length: number) => {
    const [from, to] = isRightward ? [0, length] : [size.width, size.width - length]
    return `M${from},${size.height / 2} H${to}`
  }
  return { track: draw(size.width), filled: share ? draw(size.width * share) : '' }
}

import {
  type Arc,
  calibrateAngle,
  getEndAngle,
  getPointOnArc,
  makeArcPath,
  normalizeAngle,
} from '../../../share/util/angles'
import type { Ring } from '../../model/geometry/rings'

/**
 * The middle of the band that lies inside the ring's ellipse, or the first share of it. A preview may draw the element
 * larger than it is stored.
 */
export function getRingArc(ring: Ring, { width, height } = { width: 0, height: 0 }, share = 1): Arc {
  const startAngle = calibrateAngle(ring.startAngle.value)
  return {
    cx: ring.centerX.value + width / 2,
    cy: ring.centerY.value + height / 2,
    rx: Math.max((ring.width.value + width - ring.thickness) / 2, 0),
    ry: Math.max((ring.height.value + height - ring.thickness) / 2, 0),
    startAngle,
    endAngle: getEndAngle(startAngle, ring.sweepAngle.value * share, ring.clockwise),
    cw: ring.clockwise,
  }
}

export const getRingPath = (...ring: Parameters<typeof getRingArc>): string => makeArcPath(getRingArc(...ring))

/** In steps that are too short to tell from the curve. */
export function getArcLength({ rx, ry, startAngle, endAngle, cw }: Arc): number {
  const span = normalizeAngle(cw ? endAngle - startAngle : startAngle - endAngle)
  const steps = Math.max(Math.ceil(span), 1)
  const points = Array.from({ length: steps + 1 }, (_, step) =>
    getPointOnArc(0, 0, rx, ry, (span * step) / steps + (cw ? startAngle : endAngle)),
  )
  return points.slice(1).reduce((length, { x, y }, index) => {
    const before = points[index] ?? { x, y }
    return length + Math.hypot(x - before.x, y - before.y)
  }, 0)
}

import type { CapStyle } from '../../../share/types/propertyValues'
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

/** Adds up straight steps that are too short to tell from the curve. */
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

/** The edge of the band that the ring's stroke covers: along its outside and its inside, and round its two ends. */
export function getBandOutline(ring: Ring, cap: CapStyle = 'butt'): string {
  const arc = getRingArc(ring)
  const half = ring.thickness / 2
  const outer = { ...arc, rx: arc.rx + half, ry: arc.ry + half }
  const inner = { ...arc, rx: Math.max(arc.rx - half, 0), ry: Math.max(arc.ry - half, 0) }
  const getPoint = ({ cx, cy, rx, ry }: Arc, angle: number) => {
    const { x, y } = getPointOnArc(cx, cy, rx, ry, angle)
    return `${x},${y}`
  }
  const close = (from: Arc, to: Arc, angle: number) => {
    const line = cap === 'round' ? `A${half},${half} 0 0,${arc.cw ? 1 : 0} ` : 'L'
    return `M${getPoint(from, angle)} ${line}${getPoint(to, angle)}`
  }
  const ends = [close(inner, outer, arc.startAngle), close(outer, inner, arc.endAngle)]
  return [makeArcPath(outer), makeArcPath(inner), ...ends].join(' ')
}

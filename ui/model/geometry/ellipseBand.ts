import type { Bound, Point } from '../../../share/types/geometry'
import { getPointOnArc, normalizeAngle } from '../../../share/util/angles'
import { getOutBound } from './geometry'

/** The clockwise run between two angles of an ellipse. Angles start at 3 o'clock. */
type Run = { from: number; to: number }
type Ellipse = { centerX: number; centerY: number; radiusX: number; radiusY: number }

/** The box around the visible part of a band, which lies inside the ellipse. */
export function getBandBound(ellipse: Ellipse, thickness: number, run: Run): Bound {
  const inner = {
    ...ellipse,
    radiusX: Math.max(ellipse.radiusX - thickness, 0),
    radiusY: Math.max(ellipse.radiusY - thickness, 0),
  }
  const { minX, minY, w, h } = getOutBound([ellipse, inner].flatMap(edge => getOutermostPoints(edge, run)))
  return { x: minX, y: minY, width: w, height: h }
}

/** The ends of the run, and the points at which it touches the box around its ellipse. */
function getOutermostPoints(ellipse: Ellipse, { from, to }: Run): Point[] {
  const length = normalizeAngle(to - from)
  const touched = [0, 90, 180, 270].filter(angle => normalizeAngle(angle - from) <= length)
  return [from, to, ...touched].map(angle => getPoint(ellipse, angle))
}

/** The point at an angle. It is exact on the axes, where the cosine of a right angle would leave 6e-17. */
function getPoint({ centerX, centerY, radiusX, radiusY }: Ellipse, angle: number): Point {
  switch (normalizeAngle(angle)) {
    case 0:
      return { x: centerX + radiusX, y: centerY }
    case 90:
      return { x: centerX, y: centerY + radiusY }
    case 180:
      return { x: centerX - radiusX, y: centerY }
    case 270:
      return { x: centerX, y: centerY - radiusY }
    default:
      return getPointOnArc(centerX, centerY, radiusX, radiusY, angle)
  }
}

export function getCircularDimension(difference: number, size: number, minimum: number): number {
  return difference === 0 ? size : Math.max(size + difference, minimum)
}

/** The size of the ellipse after its width or height was typed. Linked sides keep their proportion. */
export function calculateCircularDimension(
  width: number,
  height: number,
  linked: boolean,
  value: number,
  minimum: number,
  which: 'width' | 'height',
): { destWidth: number; destHeight: number } {
  const [typedSide, otherSide] = which === 'width' ? [width, height] : [height, width]
  const [typed, other] =
    linked && typedSide > 0 && otherSide > 0
      ? getLinkedSizes(value, otherSide / typedSide, minimum)
      : [Math.max(value, minimum), otherSide]
  return which === 'width' ? { destWidth: typed, destHeight: other } : { destWidth: other, destHeight: typed }
}

function getLinkedSizes(value: number, proportion: number, minimum: number): [typed: number, other: number] {
  if (Math.min(value, value * proportion) >= minimum) {
    return [value, value * proportion]
  }
  return proportion < 1 ? [minimum / proportion, minimum] : [minimum, minimum * proportion]
}

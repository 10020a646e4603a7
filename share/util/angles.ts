import type { Point } from '../types/geometry'

export const TO_RAD = Math.PI / 180
export const TO_DEG = 180 / Math.PI
/** The widest arc that still has two ends. */
export const MAX_DEGREE = 359.999

export const rad = (degrees: number): number => degrees * TO_RAD
export const deg = (radians: number): number => radians * TO_DEG

/** The same angle from 0 up to, but not including, 360. */
export function normalizeAngle(angle: number): number {
  const rest = angle % 360
  // Adding 0 turns -0 into 0.
  return rest < 0 ? rest + 360 : rest + 0
}

/** Turns an angle that starts at 12 o'clock into one that starts at 3 o'clock. Both run clockwise. */
export function calibrateAngle(angle: number): number {
  return normalizeAngle(angle + 270)
}

/** Angles of arcs start at 3 o'clock and turn clockwise. */
export function getPointOnArc(cx: number, cy: number, rx: number, ry: number, angle: number): Point {
  const turn = rad(angle)
  return { x: cx + rx * Math.cos(turn), y: cy + ry * Math.sin(turn) }
}

export function getEndAngle(start: number, sweep: number, clockwise: boolean): number {
  const width = sweep === 360 ? MAX_DEGREE : sweep
  return normalizeAngle(clockwise ? start + width : start - width)
}

/**
 * The two flags of an SVG arc. They are named after their values, not their places:
 * the path prints `sweepFlag` first, where SVG expects the flag of the large arc.
 */
export function getArcFlag(counterClockwise: boolean, start: number, end: number) {
  const span = end >= start ? end - start : end + 360 - start
  return { sweepFlag: counterClockwise === span <= 180 ? 1 : 0, largeArgFlag: counterClockwise ? 0 : 1 }
}

export type Arc = {
  cx: number
  cy: number
  rx: number
  ry: number
  startAngle: number
  endAngle: number
  /** Clockwise. */
  cw: boolean
}

export function makeArcPath({ cx, cy, rx, ry, startAngle, endAngle, cw }: Arc): string {
  const { sweepFlag, largeArgFlag } = getArcFlag(!cw, startAngle, endAngle)
  const from = getPointOnArc(cx, cy, rx, ry, startAngle)
  const to = getPointOnArc(cx, cy, rx, ry, endAngle)
  return `M${from.x},${from.y} A${rx},${ry} 0 ${sweepFlag}, ${largeArgFlag} ${to.x},${to.y}`
}

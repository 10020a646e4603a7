import type { Point } from '../../../share/types/geometry'
import { deg, normalizeAngle } from '../../../share/util/angles'

/** Degrees between two stops while Shift is held. */
const STEP = 15

/** Degrees, clockwise from 12 o'clock. */
export const getAngle = (center: Point, point: Point): number =>
  normalizeAngle(deg(Math.atan2(point.y - center.y, point.x - center.x)) + 90)

/** Degrees to turn since the angle of the last turn; undefined as long as a step isn't full. */
export function getTurn(from: number, to: number, isStepping: boolean): number | undefined {
  const turn = to - from
  if (!isStepping) {
    return turn
  }
  // Across 12 o'clock, where the handle lies, a hair's breadth looks like a whole turn.
  const whole = 360 * Math.round(turn / 360)
  const way = turn - whole
  return Math.abs(way) < STEP ? undefined : Math.trunc(way / STEP) * STEP + whole
}

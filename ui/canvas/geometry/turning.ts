import type { Point } from '../../../share/types/geometry'
import { deg, normalizeAngle } from '../../../share/util/angles'
import { toFixedNumber } from '../../../share/util/math'

/** Degrees between two stops while Shift is held. */
const STEP = 15

/** Degrees, clockwise from 12 o'clock. */
export const getAngle = (center: Point, point: Point): number =>
  normalizeAngle(deg(Math.atan2(point.y - center.y, point.x - center.x)) + 90)

/** How far to turn to come from one angle to the other; nothing as long as a step isn't full. */
export function getTurn(from: number, to: number, isStepping: boolean): number {
  const turn = to - from
  if (!isStepping) {
    return turn
  }
  // Across 12 o'clock, where the handle lies, a hair's breadth looks like a whole turn.
  const whole = 360 * Math.round(turn / 360)
  // Rounded, or a step that is just full would lack a hair's breadth.
  const steps = Math.trunc(toFixedNumber((turn - whole) / STEP))
  return steps && steps * STEP + whole
}

import { clamp, toFixedNumber } from '../../../share/util/math'
import { toWesternDigits } from '../../../share/util/text'

type NumberRules = {
  min: number
  max: number
  /** The step of the arrow keys, and of the spinner wherever there is room for it. */
  step: number
  /** Decimals that are kept; all of them for -1. */
  decimalPoint: number
}
export type Direction = 1 | -1

export const fixNumber = (value: number, decimalPoint: number): number =>
  decimalPoint < 0 ? value : toFixedNumber(value, 10 ** decimalPoint)

/** The typed number, also with a decimal comma or in other digits. "10,000" is none: it may be ten or ten thousand. */
export const readNumber = (typed: string): number =>
  Number(
    toWesternDigits(typed)
      .replace(/,(?!\d{3}$)|٫/, '.')
      .replace('−', '-'),
  )

/** The value that the field may have instead; nothing for what is no number. */
export function limitNumber(value: number, { min, max, decimalPoint }: NumberRules): number | undefined {
  return Number.isFinite(value) ? fixNumber(clamp(value, min, max), decimalPoint) : undefined
}

/** One step of the spinner. Close to a bound it is a fine one, so that the bound can be reached. */
export function getSpinnerStep(value: number, direction: Direction, { min, max, step, decimalPoint }: NumberRules) {
  if (decimalPoint < 1) {
    return step
  }
  const room = direction > 0 ? max - value : value - min
  return Math.min(room, max - min) < 10 ** (1 - decimalPoint) ? 10 ** -decimalPoint : step
}

/** No step fits between the value and the upper bound. */
export function isAtMax(value: number, rules: NumberRules): boolean {
  const { max, decimalPoint } = rules
  // The sum is rounded too, since 0.2 and 0.1 are more than 0.3.
  const next = fixNumber(value, decimalPoint) + getSpinnerStep(value, 1, rules)
  return fixNumber(next, decimalPoint) > fixNumber(max, decimalPoint)
}

export function takeStep(value: number, direction: Direction, step: number, rules: NumberRules): number | undefined {
  return direction > 0 && isAtMax(value, rules) ? undefined : limitNumber(value + direction * step, rules)
}

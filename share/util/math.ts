/** Scales for `toFixedNumber`: four decimals, and as many as a number can hold. */
export const MAX_DIGIT = 10000
export const MAX_DECIMAL_DIGIT = 10 ** 13

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max)
}

export function rand(min: number, max: number): number {
  return Math.random() * (max - min) + min
}

/** Halves go away from zero; `Math.round` takes them upward. */
export function round(value: number): number {
  return value === 0 ? 0 : Math.trunc(value + (value > 0 ? 0.5 : -0.5))
}

/**
 * Keeps as many decimals as the scale has zeros. Stored documents hang on the order of the steps:
 * 1.005 at scale 100 is 1.
 */
export function toFixedNumber(value: number, scale = MAX_DIGIT): number {
  if (Number.isInteger(value)) {
    return value
  }
  const whole = Math.trunc(value)
  const fraction = round((value - whole) * scale)
  return fraction === 0 ? whole : whole + fraction / scale
}

/** The digits after the decimal point as they are written: 0.345 for 12.345, not 0.3450000000000006. */
export function fract(value: number): number | undefined {
  if (!Number.isFinite(value)) {
    return undefined
  }
  if (Number.isInteger(value)) {
    return 0
  }
  if (Math.abs(value) < 1) {
    return value
  }
  return Math.sign(value) * Number(`0.${String(value).split('.')[1]}`)
}

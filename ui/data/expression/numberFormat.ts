import { fract } from '../../../share/util/math'

const FORMAT = /^(#*|0*)(?:(\.)(#*|0*))?$/
/** The number of decimals beyond which JavaScript can't round. */
const MAX_ROUNDED_DIGITS = 100

/**
 * Writes a number in a form such as "#.##" or "00.0": "0" fills a place, "#" leaves it out when there
 * is nothing to show. Undefined for a refused form and for what is no finite number.
 */
export function numberFormat(form: unknown, value: unknown): string | undefined {
  if (typeof value !== 'number' || !Number.isFinite(value) || typeof form !== 'string') {
    return undefined
  }
  const sign = isNegativeNum(value) ? '-' : ''
  const size = Math.abs(value)
  if (form === '.') {
    return `${sign}${Math.round(size)}.`
  }

  const match = FORMAT.exec(form)
  if (!match) {
    return undefined
  }
  const [, whole = '', point, places = ''] = match
  const shown = places ? roundFraction(size, places) : { whole: Math.round(size), fraction: '' }

  // A form without places for the whole part leaves out that of a number below 1, unless rounding up has made it 1.
  let digits = whole || size >= 1 || (places && shown.whole > 0) ? BigInt(shown.whole).toString() : ''
  const isWhole = Number(shown.fraction) === 0
  if (whole.startsWith('0')) {
    digits = digits.padStart(whole.length, '0')
  }
  if (!point || (whole && places.startsWith('#') && isWhole)) {
    return sign + digits
  }
  return `${sign}${digits}.${shown.fraction || (places ? '0' : '')}`
}

/** Whether a number is negative. -0 is, too, since a rounded negative number keeps its sign. */
export function isNegativeNum(value: number): boolean {
  return value < 0 || Object.is(value, -0)
}

function roundFraction(size: number, places: string): { whole: number; fraction: string } {
  const whole = Math.floor(size)
  const isFilled = places.startsWith('0')
  const fill = (fraction: string) => (isFilled ? fraction.padEnd(places.length, '0') : fraction)
  const rest = fract(size) ?? 0
  if (rest === 0) {
    return { whole, fraction: fill('') }
  }
  const rounded = rest.toFixed(Math.min(places.length, countDecimals(rest), MAX_ROUNDED_DIGITS))
  return rounded.startsWith('1')
    ? { whole: whole + 1, fraction: fill('') }
    : { whole, fraction: fill(rounded.slice(2)) }
}

function countDecimals(value: number): number {
  const [mantissa = '', exponent = '0'] = String(value).split('e')
  return (mantissa.split('.')[1]?.length ?? 0) - Number(exponent)
}

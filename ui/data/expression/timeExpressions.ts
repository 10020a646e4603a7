import type { TimeFormat } from '../../../share/types/element'
import type { HourFormat } from '../../../share/types/propertyValues'

/** The texts that a digital clock shows, as tag expressions, for each of its time formats. */
type TimeExpressions = Record<Exclude<TimeFormat, 'custom'>, string>

export function getTimeExpression(hourFormat: HourFormat, leadingZero: boolean, withoutSeconds = false) {
  const hour = getHourExpression(hourFormat, leadingZero)
  const plainHour = getHourExpression(hourFormat, false)
  const expressions: TimeExpressions = {
    hms: `${hour}:[MIN_Z]${withoutSeconds ? '' : ':[SEC_Z]'}`,
    hm: `${hour}:[MIN_Z]`,
    h: hour,
    m: leadingZero ? '[MIN_Z]' : '[MIN]',
    s: leadingZero ? '[SEC_Z]' : '[SEC]',
    hh_10: getTenDigitsExpression(plainHour, leadingZero),
    hh_1: `(${plainHour} % 10)`,
    mm_10: '(floor([MIN] / 10))',
    mm_1: '([MIN] % 10)',
    ss_10: '(floor([SEC] / 10))',
    ss_1: '([SEC] % 10)',
  }
  return expressions
}

export function getHourExpression(hourFormat: HourFormat, leadingZero: boolean): string {
  const zero = leadingZero ? '_Z' : ''
  switch (hourFormat) {
    case '12':
      return `[HOUR_1_12${zero}]`
    case '24':
      return `[HOUR_0_23${zero}]`
    case 'SYNC_TO_DEVICE':
      return `([IS_24H]?[HOUR_0_23${zero}]:[HOUR_1_12${zero}])`
    default:
      return ''
  }
}

/** The expression of the tens place, which stays empty below 10 unless there is a leading zero. */
export function getTenDigitsExpression(value: string, leadingZero: boolean): string {
  return leadingZero ? `(floor(${value}/10))` : `((${value}>=10)?(floor(${value}/10)):'')`
}

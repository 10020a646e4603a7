import type { TimeFormat } from '../../../share/types/element'

/** Whole fields of the time, with colons between them. */
export const STANDARD_SET: readonly TimeFormat[] = ['hms', 'hm', 'h', 'm', 's']
/** Single digits of a field. */
export const VARIABLE_SET_TENS: readonly TimeFormat[] = ['hh_10', 'mm_10', 'ss_10']
export const VARIABLE_SET_ONES: readonly TimeFormat[] = ['hh_1', 'mm_1', 'ss_1']
export const VARIABLE_SET: readonly TimeFormat[] = [...VARIABLE_SET_TENS, ...VARIABLE_SET_ONES]

/** The ending of a digit group's name, by the group's first digit. */
export const NAME_CONSTANT: Readonly<Partial<Record<TimeFormat, string>>> = { hh_1: '_HH', mm_1: '_MM', ss_1: '_SS' }

const isIn = (formats: readonly string[]) => (format: string) => formats.includes(format)

export const isStandardSetType = isIn(STANDARD_SET)
export const isVariableSetType = isIn(VARIABLE_SET)
export const isVariableSetTensType = isIn(VARIABLE_SET_TENS)
export const isVariableSetOnesType = isIn(VARIABLE_SET_ONES)
export const isVariableNameType = isIn(Object.keys(NAME_CONSTANT))
export const isCustomType = (format: string) => format === 'custom'
export const isHourFormatType = (format: string) => format.includes('h')

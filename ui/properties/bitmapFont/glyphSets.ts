import { compareGlyphKeys } from '../../model/texts/glyphOrder'

export const DIGITS = ['0', '1', '2', '3', '4', '5', '6', '7', '8', '9'] as const
export const SYMBOLS = [':', '.', '/', "'", ',', '-', '+', '"'] as const
const HALVES = ['AM', 'PM']
const DAYS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun']
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec']
export const OTHERS = [...HALVES, ...DAYS, ...MONTHS]

/** The texts that every bitmap font has a row for. */
export const DEFINED_LIST: readonly string[] = [...DIGITS, ...SYMBOLS, ...OTHERS]

/** The designer's own texts, the longest first, as a text is searched for them. */
export const getCustomList = (glyph: Readonly<Record<string, unknown>>): string[] =>
  Object.keys(glyph)
    .filter(key => !DEFINED_LIST.includes(key))
    .sort(compareGlyphKeys)

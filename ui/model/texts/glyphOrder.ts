/**
 * The order in which a text is searched for the keys of a bitmap font: the longest first. The watch takes the first that
 * fits, so keys of one length have the same order on machines of every language.
 */
export const compareGlyphKeys = (one: string, other: string): number =>
  other.length - one.length || one.localeCompare(other, 'en')

/** Marks the addresses under which documents hold their files: this and the raw path. */
export const FILE_SCHEME = 'file://'

export function getURLPath(url: string): string {
  return url.replace(FILE_SCHEME, '')
}

export const WHITE_SPACE_REGEX = /\s+/g
/** What XML can't carry, escaped or not. U+0085 is a line break and stays. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what it looks for
export const RESTRICTED_CHARACTERS = /[\u0000-\u0008\u000b\u000c\u000e-\u001f\u007f-\u0084\u0086-\u009f]/g

export function removeRestrictedChar(text: string): string
export function removeRestrictedChar(text: string | undefined): string | undefined
export function removeRestrictedChar(text: string | undefined): string | undefined {
  return text?.replace(RESTRICTED_CHARACTERS, '')
}

export function hasNonASCII(text: string): boolean {
  return /\P{ASCII}/u.test(text)
}

const SPECIAL_SYMBOLS = new Set('{}[]?,;|)*~`!^+<>@#$%&=(\'"')

/** What neither a package's name nor a keystore's path may hold. */
export const includeSpecialSymbol = (text: string): boolean => [...text].some(letter => SPECIAL_SYMBOLS.has(letter))

/** Marks the addresses under which documents hold their files: this and the raw path. */
export const FILE_SCHEME = 'file://'

export function getURLPath(url: string): string {
  return url.replace(FILE_SCHEME, '')
}

export const WHITE_SPACE_REGEX = /\s+/g
/** What XML can't carry, escaped or not. U+0085 is a line break and stays. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what it looks for
export const RESTRICTED_CHARACTERS = /[\u0000-\u0008\u000b\u000c\u000e-\u001f\u007f-\u0084\u0086-\u009f\ufffe\uffff]/g

export function removeRestrictedChar(text: string): string
export function removeRestrictedChar(text: string | undefined): string | undefined
export function removeRestrictedChar(text: string | undefined): string | undefined {
  return text?.replace(RESTRICTED_CHARACTERS, '')
}

export function hasNonASCII(text: string): boolean {
  return /\P{ASCII}/u.test(text)
}

/** For finding a name whatever its case. A Mac writes an accent or a Korean vowel in a file's name as a sign of its own. */
export const foldLetters = (text: string): string => text.normalize('NFC').toLowerCase()

/** Numbers as a designer types them in the digits of another script, or in the wide ones of an input method. */
export const toWesternDigits = (text: string): string =>
  text.normalize('NFKC').replace(/\p{Nd}/gu, digit => String(getDigitValue(digit)))

/** Each script has its ten digits in a row, after something that is none. */
function getDigitValue(digit: string): number {
  const code = digit.codePointAt(0) ?? 0
  let value = 0
  while (/\p{Nd}/u.test(String.fromCodePoint(code - value - 1))) {
    value++
  }
  return value
}

const SPECIAL_SYMBOLS = new Set('{}[]?,;|)*~`!^+<>@#$%&=(\'"')

/** What neither a package's name nor a keystore's path may hold. */
export const includeSpecialSymbol = (text: string): boolean => [...text].some(letter => SPECIAL_SYMBOLS.has(letter))

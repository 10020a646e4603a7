/** The beginning of the addresses under which documents hold their files. The raw path follows. */
export const FILE_SCHEME = 'file://'

export function getURLPath(url: string): string {
  return url.replace(FILE_SCHEME, '')
}

export const WHITE_SPACE_REGEX = /\s+/g
/** The characters that XML can't carry, escaped or not. U+0085 is a line break and stays. */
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

/** Folds a name, to find it in any case. On a Mac, an accent or a Korean vowel is a sign of its own in file names. */
export const foldLetters = (text: string): string => text.normalize('NFC').toLowerCase()

/** Replaces the digits of other scripts, and the wide ones of input methods, in numbers that a designer types. */
export const toWesternDigits = (text: string): string =>
  text.normalize('NFKC').replace(/\p{Nd}/gu, digit => String(getDigitValue(digit)))

/** The digit's value: each script has its ten digits in a row, after a character that is none. */
function getDigitValue(digit: string): number {
  const code = digit.codePointAt(0) ?? 0
  let value = 0
  while (/\p{Nd}/u.test(String.fromCodePoint(code - value - 1))) {
    value++
  }
  return value
}

const SPECIAL_SYMBOLS = new Set('{}[]?,;|)*~`!^+<>@#$%&=(\'"')

/** Whether the text has a character that neither a package's name nor a keystore's path may hold. */
export const includeSpecialSymbol = (text: string): boolean => [...text].some(letter => SPECIAL_SYMBOLS.has(letter))

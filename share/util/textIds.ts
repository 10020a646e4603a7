import { defaultLanguageLocale, type LanguageLocale } from '../constant/locales'
import { memoize } from './memoize'
import { WHITE_SPACE_REGEX } from './text'

/** A Text ID starts with a letter and holds letters, digits, "." and "_" only. */
export const INVALID_STRING_RESOURCE_ID_CHECKER_REGEX = /[^A-Za-z0-9._]/
export const START_WITH_ALPHABET_CHECKER_REGEX = /^[A-Za-z]/

export const isInvalidStringResourceId = (text: string): boolean => INVALID_STRING_RESOURCE_ID_CHECKER_REGEX.test(text)
export const isStartwithAlphabet = (text: string): boolean => START_WITH_ALPHABET_CHECKER_REGEX.test(text)

/**
 * Leaves out empty translations. The watch shows the default text only where a language has no translation, so an empty
 * one would leave the face without a name.
 */
export const dropEmptyTexts = (texts: Readonly<Record<string, string>> = {}): Record<string, string> =>
  Object.fromEntries(Object.entries(texts).filter(([, text]) => text?.trim()))

type StringResourceInfo = { stringResId: string }

export function isStringResourceInfo(value: unknown): value is StringResourceInfo {
  return typeof (value as StringResourceInfo | undefined)?.stringResId === 'string'
}

/** `type` tells the placeholders of different uses apart. */
type TextIdOptions = { toUpperCase?: boolean; type?: string; prefix?: string }

const TEMPORARY_ID = 'ID_TEMPORARY'

/** Makes a Text ID from a name, or a placeholder from a name that can't become one. */
export function convertToStringResourceId(text: string | undefined, options: TextIdOptions = {}): string {
  if (!text) {
    return TEMPORARY_ID
  }
  const { toUpperCase, type, prefix } = options
  const id = (toUpperCase ? text.toUpperCase() : text).replace(WHITE_SPACE_REGEX, '_')
  if (isInvalidStringResourceId(id)) {
    return type ? `${TEMPORARY_ID}_${type}` : TEMPORARY_ID
  }
  return prefix || !isStartwithAlphabet(id) ? `${prefix || 'ID'}_${id}` : id
}

/** The Text ID of the name that the watch shows for a face, made from the project's name. */
export const getAppLabelStringResourceId = (projectName?: string): string =>
  convertToStringResourceId(projectName, { toUpperCase: true, type: 'LABEL', prefix: 'ID_LABEL' })

/** Finds the first "%s", "%d", "%1$s" … */
export const FORMATTED_STRING_REGEX = /%(?:\d+\$)?[sdif]/

export const ORDINAL_SUFFIXES: Readonly<Record<string, Partial<Record<Intl.LDMLPluralRule, string>>>> = {
  en: { one: 'st', two: 'nd', few: 'rd', other: 'th' },
  ko: { other: '번째' },
}

/** Remembered, because the rules of a language take a moment to make. */
const getOrdinalRules = memoize((intl: string) => new Intl.PluralRules(intl, { type: 'ordinal' }))

/** "%1$s option" and 2 give "2nd option". Numbers fill the places from left to right, whatever these ask for. */
export function getStyleSetFormattedString(
  format: string | undefined,
  localeKey: LanguageLocale,
  ...numbers: number[]
): string {
  const { intl, language } = defaultLanguageLocale[localeKey]
  const rules = getOrdinalRules(intl)
  return numbers.reduce((text, number) => {
    const suffix = ORDINAL_SUFFIXES[language]?.[rules.select(number)] ?? ''
    return text.replace(FORMATTED_STRING_REGEX, `${number}${suffix}`)
  }, format ?? '')
}

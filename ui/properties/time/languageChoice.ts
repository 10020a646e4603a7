import { LANGUAGE_LOCALES, type LanguageFilter, LanguageOptions } from '../../../share/constant/locales'
import {
  INITIAL_LANGUAGE_LOCALE_STATE,
  isOfLanguageValueType,
  type LanguageSelectionState,
} from '../../../share/util/languages'

/** The selection that the dialog starts with: the first of the languages is the default. */
export function toSelection(languages: readonly string[]): LanguageSelectionState {
  const known = languages.filter(isOfLanguageValueType)
  const chosen = known.map((key, index) => [key, index === 0 ? 'default' : 'selected'])
  return { ...INITIAL_LANGUAGE_LOCALE_STATE, ...Object.fromEntries(chosen) }
}

/** The list that an element keeps: the default first, the others in the order of the table. */
export const toArray = (selection: LanguageSelectionState): string[] =>
  (['default', 'selected'] as const).flatMap(wanted => LANGUAGE_LOCALES.filter(key => selection[key] === wanted))

/** The search ignores the case. */
export const findLanguages = (filter: LanguageFilter, search: string) =>
  LanguageOptions[filter].filter(({ label }) => label.toLowerCase().includes(search.toLowerCase()))

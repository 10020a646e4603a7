import {
  type Continent,
  DEFAULT_LANGUAGES,
  defaultLanguageLocale,
  LANGUAGE_LOCALES,
  type LanguageFilter,
  type LanguageLocale,
  type LanguageLocaleInfo,
  type LanguageOption,
} from '../constant/locales'

const localeKeys: ReadonlySet<unknown> = new Set(LANGUAGE_LOCALES)
const translationKeys: ReadonlySet<unknown> = new Set([...DEFAULT_LANGUAGES, ...LANGUAGE_LOCALES])

export function isOfLanguageValueType(value: unknown): value is LanguageLocale {
  return localeKeys.has(value)
}

/** Whether a value may be the key of a translation, as a locale or a bare language. */
export function isOfAllLanguageType(value: unknown): value is string {
  return translationKeys.has(value)
}

/** The keys under which to look for a text: the locale, its language, then that language in other regions. */
export function getLanguageLocaleFallbackList(key: LanguageLocale): readonly string[] {
  return fallbackLists[key]
}

const fallbackLists = Object.fromEntries(LANGUAGE_LOCALES.map(key => [key, makeFallbackList(key)])) as Record<
  LanguageLocale,
  readonly string[]
>

function makeFallbackList(key: LanguageLocale): readonly string[] {
  const { language } = defaultLanguageLocale[key]
  return [key, language, ...LANGUAGE_LOCALES.filter(other => other !== key && other.startsWith(`${language}_`))]
}

export type LanguageSelection = 'default' | 'selected' | 'unselected'
export type LanguageSelectionState = Record<LanguageLocale, LanguageSelection>

export const INITIAL_LANGUAGE_LOCALE_STATE = Object.fromEntries(
  LANGUAGE_LOCALES.map(key => [key, 'unselected']),
) as Readonly<LanguageSelectionState>

/** Applies changes and keeps one default: the newest, or the first selected language when there is none. */
export function updateLanguageLocaleState<State extends Partial<LanguageSelectionState>>(
  state: State,
  changes: Partial<LanguageSelectionState>,
): State {
  const keysWith = (of: Partial<LanguageSelectionState>, selection: LanguageSelection) =>
    (Object.keys(of) as LanguageLocale[]).filter(key => of[key] === selection)

  const oldDefault = keysWith(state, 'default').slice(0, 1).find(isOfLanguageValueType)
  const next: State = { ...state, ...changes }
  const defaults = keysWith(next, 'default')
  if (defaults.length === 0) {
    const selected = keysWith(next, 'selected')
    const successor = selected.find(key => key !== oldDefault) ?? selected[0]
    return successor ? { ...next, [successor]: 'default' } : next
  }
  return oldDefault && defaults.length > 1 ? { ...next, [oldDefault]: 'selected' } : next
}

/** Builds a table of locales from the lists of a picker, and puts the list of all in the order of its labels. */
export function makeSortedLanguageLocale(
  options: Record<LanguageFilter, LanguageOption[]>,
): Record<string, LanguageLocaleInfo> {
  const { all, ...continents } = options
  const rows = Object.entries(continents).flatMap(([continent, list]) =>
    list.map(option => [option.value, describeLocale(option, continent as Continent)] as const),
  )
  const infos = new Map<string, LanguageLocaleInfo>(rows)
  const { compare } = new Intl.Collator('en', { numeric: true, sensitivity: 'base', ignorePunctuation: true })
  all.sort((a, b) => compare(a.label, b.label))
  return Object.fromEntries(
    all.flatMap(({ value }) => {
      const info = infos.get(value)
      return info ? [[value, info]] : []
    }),
  )
}

function describeLocale({ label, value }: LanguageOption, continent: Continent): LanguageLocaleInfo {
  const [language = '', region = ''] = value.split('_')
  const intl = `${language}-${region}`
  const name = new Intl.DisplayNames('en', { type: 'language', fallback: 'none' }).of(intl)
  const intlDisplay = intl === 'tr-TR' ? 'Turkish (Türkiye)' : (name ?? label)
  return { continent, label, intlDisplay, language, region, intl, asr: `${language}-r${region}` }
}

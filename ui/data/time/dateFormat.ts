import { DATE_LANGUAGES, type DateLanguage } from './dateLanguages'
import { getWallClock } from './zoneOffset'

type Options = Intl.DateTimeFormatOptions
type Part = Intl.DateTimeFormatPart
type DateFormat = Pick<Intl.DateTimeFormat, 'format' | 'formatToParts'>

/**
 * Writes dates as `Intl` does, also in the languages that browsers lack. `Intl` itself would write these in the
 * language of the designer's system, without a word.
 */
export function createDateFormat(locale: string | undefined, options: Options): DateFormat {
  const language = findLanguage(locale)
  return language ? createOwnFormat(language, options) : new Intl.DateTimeFormat(locale, options)
}

/** The locale in which `Intl` writes numbers, since it lacks the same languages there. */
export const getNumberLocale = (locale?: string): string | undefined => findLanguage(locale)?.numbers ?? locale

const findLanguage = (locale = ''): DateLanguage | undefined => DATE_LANGUAGES[locale.split('-')[0] ?? '']

/** Writes dates in a language of our own, with the numbers of a British date. */
function createOwnFormat(language: DateLanguage, options: Options): DateFormat {
  const british = new Intl.DateTimeFormat('en-GB', options)
  const form = findForm(language.forms, british.formatToParts(), options)

  const formatToParts = (moment: Date | number = Date.now()): Part[] => {
    const names = getNames(language, options, getWallClock(new Date(moment), options.timeZone))
    const parts = british.formatToParts(moment).map(part => ({ ...part, value: names[part.type] ?? part.value }))
    return form ? arrange(parts, form, options) : parts
  }
  const join = (parts: Part[]) => parts.map(({ value }) => value).join('')
  return { format: moment => join(formatToParts(moment)), formatToParts }
}

/** The calendars with the months of `DATE_LANGUAGES`. Those of other calendars keep their English names. */
const CALENDARS_WITH_OUR_MONTHS = ['gregory', 'buddhist', 'japanese', 'roc']

function getNames(language: DateLanguage, options: Options, clock: Date): Partial<Record<Part['type'], string>> {
  const { weekday = 'long', month = 'numeric', day, calendar = 'gregory' } = options
  const isNamed = month !== 'numeric' && month !== '2-digit' && CALENDARS_WITH_OUR_MONTHS.includes(calendar)
  const months = (day && language.monthsOfDays) || language.months
  return {
    weekday: language.weekdays[weekday].split(', ')[clock.getUTCDay()],
    month: isNamed ? months[month].split(', ')[clock.getUTCMonth()] : undefined,
    dayPeriod: language.dayPeriods.split(', ')[clock.getUTCHours() < 12 ? 0 : 1],
  }
}

const FIELDS = { E: 'weekday', d: 'day', M: 'month', y: 'year', H: 'hour', m: 'minute', a: 'dayPeriod' } as const
const FIELD_REGEX = /\b(E|d|M+|y|H+|mm|a)\b/
const MONTHS = { numeric: ['M'], '2-digit': ['M'], narrow: ['MMM'], short: ['MMM'], long: ['MMM', 'MMMM'] }

const getField = (letters: string) => FIELDS[letters.charAt(0) as keyof typeof FIELDS]

/** The language's first form with just these parts. */
function findForm(forms: readonly string[], parts: readonly Part[], { month = 'numeric' }: Options) {
  const types = parts.map(({ type }) => type).filter(type => type !== 'literal')
  return forms.find(form => {
    const fields = form.split(FIELD_REGEX).filter((_piece, index) => index % 2)
    const hasMonth = fields.every(letters => !letters.startsWith('M') || MONTHS[month].includes(letters))
    return hasMonth && fields.map(getField).sort().join() === types.sort().join()
  })
}

function arrange(parts: readonly Part[], form: string, options: Options): Part[] {
  const pieces = form.split(FIELD_REGEX).map((piece, index): Part => {
    if (index % 2 === 0) {
      return { type: 'literal', value: piece }
    }
    const type = getField(piece)
    const value = parts.find(part => part.type === type)?.value ?? ''
    const width = options[type] === '2-digit' ? 2 : piece.length
    return { type, value: /\d/.test(value) ? String(Number(value)).padStart(width, '0') : value }
  })
  return pieces.filter(({ value }) => value)
}

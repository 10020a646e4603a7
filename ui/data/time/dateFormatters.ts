import type { TimeOption } from '../../../share/types/dataSources'
import { memoize } from '../../../share/util/memoize'
import { createDateFormat } from './dateFormat'

/** Building a date formatter is costly, so each option has its own for the whole run. */
const getFormatters = memoize((locale?: string, timeZone?: string, calendar?: string) => {
  const write = (language: string | undefined, field: Intl.DateTimeFormatOptions) =>
    createDateFormat(language, { ...field, timeZone, calendar })
  return {
    // English formatters write Western digits, which can be read back as numbers.
    day: write('en-US', { day: '2-digit' }),
    month: write('en-US', { month: '2-digit' }),
    year: write('en-US', { year: 'numeric' }),
    shortWeek: write(locale, { weekday: 'short' }),
    longWeek: write(locale, { weekday: 'long' }),
    shortMonth: write(locale, { month: 'short' }),
    longMonth: write(locale, { month: 'long' }),
    shortYear: write(locale, { year: '2-digit' }),
  }
})

const getDayPeriodFormatter = memoize((locale?: string, timeZone?: string, calendar?: string) =>
  createDateFormat(locale, { hour: 'numeric', hour12: true, timeZone, calendar }),
)

type FormattedParts = Record<keyof ReturnType<typeof getFormatters>, string>

/** The pieces of the date as the option writes them. */
export function getFormattedParts(moment: Date, { locale, timeZone, calendar }: TimeOption): FormattedParts {
  const formatters = Object.entries(getFormatters(locale, timeZone, calendar))
  return Object.fromEntries(formatters.map(([name, formatter]) => [name, formatter.format(moment)])) as FormattedParts
}

/** The text for morning or afternoon, and whether it stands before (0) or after (1) the hour, or nowhere (-1). */
export function getDayPeriod(moment: Date, { locale, timeZone, calendar }: TimeOption) {
  const pieces = getDayPeriodFormatter(locale, timeZone, calendar).formatToParts(moment)
  const index = pieces.findIndex(({ type }) => type === 'dayPeriod')
  return { AMPM: pieces[index]?.value ?? '', AMPM_PO: Math.min(index, 1) }
}

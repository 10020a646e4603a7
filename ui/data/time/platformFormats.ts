import { memoize } from '../../../share/util/memoize'

/** Whether the platform's date formatter takes the value. A rejected one must never reach a preview. */
export const isValidTimeZone = memoize((zone: string) => accepts('timeZone', { timeZone: zone }))
export const isValidCalendar = memoize((key: string) => accepts('calendar', { calendar: key }))
export const isValidLocale = memoize((tag: string) => accepts('locale', {}, tag))

/** The platform's own locale, calendar and zone. */
export const getPlatformFormat = memoize(() => new Intl.DateTimeFormat().resolvedOptions())

function accepts(
  field: 'timeZone' | 'calendar' | 'locale',
  options: Intl.DateTimeFormatOptions,
  locale = 'en-US',
): boolean {
  if (!getPlatformFormat()[field]) {
    throw new Error('Time zones are not available in this environment')
  }
  try {
    new Intl.DateTimeFormat(locale, options)
    return true
  } catch {
    return false
  }
}

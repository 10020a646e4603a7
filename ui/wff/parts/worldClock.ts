import { DEFAULT_TIMEZONE } from '../../data/time/timeZoneTable'
import { createElement, prepend, type XmlElement } from '../xml'

type WorldClock = { timezone?: string; calendar?: string; language?: readonly string[] }

/** Lets a part tell the time of another place, calendar or language than the watch's own. */
export function createWorldClock(part: XmlElement, { timezone, calendar, language = [] }: WorldClock): void {
  const localization = createElement('Localization', {
    timeZone: timezone && timezone !== DEFAULT_TIMEZONE ? timezone : undefined,
    calendar: calendar || undefined,
    locales: language.join(' ') || undefined,
  })
  if (localization.attributes.size > 0) {
    prepend(part, localization)
  }
}

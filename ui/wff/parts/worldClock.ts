import { DEFAULT_TIMEZONE } from '../../data/time/timeZoneTable'
import type { ConversionContext } from '../context'
import { ATTR_CALENDAR, ATTR_LOCALES, ATTR_TIMEZONE, TAG_LOCALIZATION } from '../vocabulary'
import { createElement, prepend, type XmlElement } from '../xml'

export type WorldClock = { timezone?: string; calendar?: string; language?: readonly string[] }

/** Lets a part tell the time of another place, calendar or language than the watch's own. */
export function createWorldClock(
  context: ConversionContext,
  part: XmlElement,
  { timezone, calendar, language = [] }: WorldClock,
): void {
  const localization = createElement(context, TAG_LOCALIZATION, {
    [ATTR_TIMEZONE]: timezone && timezone !== DEFAULT_TIMEZONE ? timezone : undefined,
    [ATTR_CALENDAR]: calendar || undefined,
    [ATTR_LOCALES]: language.join(' ') || undefined,
  })
  if (localization.attributes.length > 0) {
    prepend(part, localization)
  }
}

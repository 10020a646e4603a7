/*
 * Lists the data providers with their labels and says which of them each complication type can
 * show. The property makers read the first two places of a type's list, so moving an entry there
 * changes what new slots start with, while the order of the later ones has no effect on that.
 * Every list begins with EMPTY. For a fixed slot, icon therefore starts with WATCH_BATTERY and
 * smallImage with APP_SHORTCUT.
 */
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

/** The watch's own data sources, in the order in which a fixed slot offers them. */
export const ComplicationDefaultProviderOptions = deepFreeze({
  EMPTY: { label: 'Empty', value: 'EMPTY' },
  WATCH_BATTERY: { label: 'Watch battery', value: 'WATCH_BATTERY' },
  DATE: { label: 'Date', value: 'DATE' },
  DAY_AND_DATE: { label: 'Day and date', value: 'DAY_AND_DATE' },
  DAY_OF_WEEK: { label: 'Day of week', value: 'DAY_OF_WEEK' },
  NEXT_EVENT: { label: 'Next event', value: 'NEXT_EVENT' },
  STEP_COUNT: { label: 'Step count', value: 'STEP_COUNT' },
  SUNRISE_SUNSET: { label: 'Sunrise sunset', value: 'SUNRISE_SUNSET' },
  TIME_AND_DATE: { label: 'Time and date', value: 'TIME_AND_DATE' },
  UNREAD_NOTIFICATION_COUNT: { label: 'Unread notification count', value: 'UNREAD_NOTIFICATION_COUNT' },
  WORLD_CLOCK: { label: 'World clock', value: 'WORLD_CLOCK' },
  APP_SHORTCUT: { label: 'App shortcut', value: 'APP_SHORTCUT' },
  FAVORITE_CONTACT: { label: 'Favorite contact', value: 'FAVORITE_CONTACT' },
  HEART_RATE: { label: 'Heart rate', value: 'HEART_RATE' },
})
/**
 * Taken from the keys of the options, so the lists below can't name a provider that has no label.
 * The tuple type there also demands at least one entry, which lets callers read the first without
 * a check.
 */
export type ComplicationProvider = keyof typeof ComplicationDefaultProviderOptions

/** The providers that each type can show: first its default, then the default of a fixed slot. */
export const ComplicationDefaultProvider: Readonly<
  Record<ComplicationType, readonly [ComplicationProvider, ...ComplicationProvider[]]>
> = deepFreeze({
  shortText: [
    'EMPTY',
    'WATCH_BATTERY',
    'DATE',
    'DAY_AND_DATE',
    'DAY_OF_WEEK',
    'NEXT_EVENT',
    'STEP_COUNT',
    'SUNRISE_SUNSET',
    'TIME_AND_DATE',
    'UNREAD_NOTIFICATION_COUNT',
    'WORLD_CLOCK',
    'HEART_RATE',
  ],
  longText: ['EMPTY', 'WATCH_BATTERY', 'APP_SHORTCUT', 'NEXT_EVENT', 'HEART_RATE'],
  rangedValue: ['EMPTY', 'WATCH_BATTERY'],
  goalProgress: ['EMPTY', 'STEP_COUNT'],
  weightedElements: ['EMPTY'],
  largeImage: ['EMPTY'],
  smallImage: ['EMPTY', 'APP_SHORTCUT', 'FAVORITE_CONTACT'],
  icon: ['EMPTY', 'WATCH_BATTERY', 'UNREAD_NOTIFICATION_COUNT', 'HEART_RATE'],
})

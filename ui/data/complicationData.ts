import type { ComplicationField } from '../../share/types/category'
import type { DataSources } from '../../share/types/dataSources'
import type { ComplicationType } from '../../share/types/propertyValues'
import { deepFreeze } from '../../share/util/deepFreeze'
import { complicationPictures as pictures } from './complicationPictures'
import { getTimezoneOffset } from './time/timeZones'

/** One of the editor's own texts, with the argument for its "%1$s". */
export type LocalizedComplicationText = { textId: string; arg: string }
/** The range of a bar, in numbers or expressions. */
export type ComplicationRange = Partial<Record<'min' | 'max' | 'value', number | string>>
/** The data of one field. A string is a text, which can hold expressions, or the data URL of a picture. */
export type ComplicationValue = string | LocalizedComplicationText | ComplicationRange
type ComplicationData = Partial<Record<ComplicationField, ComplicationValue>>

const DUMMY_TEXTS = {
  shortText: 'Text',
  shortTitle: 'Title',
  longText: 'Text Text Text Text Text Text',
  longTitle: 'Title Title Title Title Title Title',
  icon: pictures.placeholder,
}
const DUMMY_RANGE = { ...DUMMY_TEXTS, rangedValue: { min: 0, max: 100, value: 75 } }

/** The data that the canvas shows, whatever the provider is. */
export const DummyComplicationData: Readonly<Record<ComplicationType, ComplicationData>> = deepFreeze({
  shortText: { shortText: DUMMY_TEXTS.shortText, shortTitle: DUMMY_TEXTS.shortTitle, icon: DUMMY_TEXTS.icon },
  longText: {
    longText: DUMMY_TEXTS.longText,
    longTitle: DUMMY_TEXTS.longTitle,
    icon: DUMMY_TEXTS.icon,
    smallImage: pictures.longTextImage,
  },
  icon: { icon: DUMMY_TEXTS.icon },
  smallImage: { smallImage: pictures.smallImage },
  largeImage: { largeImage: pictures.photo },
  rangedValue: DUMMY_RANGE,
  goalProgress: DUMMY_RANGE,
  weightedElements: DUMMY_RANGE,
})

const STEPS = { textId: 'preview_short_text_step_count_complication_text', arg: '' }
const BATTERY = { textId: 'preview_long_text_battery_complication', arg: '[BATT_PER]' }
const heartRate = (arg: string) => ({ textId: 'preview_short_text_hr_complication_text', arg })
const short = (shortText: ComplicationValue, shortTitle: ComplicationValue = '', icon = ''): ComplicationData => ({
  shortText,
  shortTitle,
  icon,
})
const long = (longText: ComplicationValue, icon = '', longTitle = '', smallImage = ''): ComplicationData => ({
  longText,
  longTitle,
  icon,
  smallImage,
})

/** Samples of the watch's own providers, by the names of the provider and the type. A missing field shows nothing. */
const PredefinedComplicationData: Readonly<
  Record<string, Readonly<Partial<Record<ComplicationType, ComplicationData>>>>
> = deepFreeze({
  EMPTY: {
    shortText: short(' ', ' '),
    longText: long(' ', '', ' '),
    rangedValue: { ...short(''), longText: '', longTitle: '', rangedValue: {} },
  },
  DATE: { shortText: short('[DAY_1_31_Z]', '[MON_S]') },
  DAY_OF_WEEK: { shortText: short('[DAY_WEEK_S]') },
  TIME_AND_DATE: { shortText: short('[HOUR_0_11_Z]:[MIN_Z]', '[MON_S] [DAY_1_31]') },
  DAY_AND_DATE: { shortText: short('[MON_S] [DAY_1_31]', '[DAY_WEEK_S]') },
  NEXT_EVENT: {
    shortText: short({ textId: 'preview_short_text_next_event_complication', arg: '' }, '', pictures.calendar),
    longText: long({ textId: 'preview_long_text_next_event_complication', arg: '' }, pictures.calendar),
  },
  WATCH_BATTERY: {
    shortText: short('[BATT_PER]%', '', pictures.battery),
    longText: long(BATTERY, pictures.battery),
    icon: { icon: pictures.battery },
    rangedValue: {
      ...short('[BATT_PER]%', '', pictures.battery),
      longText: BATTERY,
      longTitle: '',
      rangedValue: { min: 0, max: 100, value: '[BATT_PER]' },
    },
  },
  STEP_COUNT: {
    shortText: short('[SC]', STEPS),
    rangedValue: { ...short('[SC]', STEPS), rangedValue: { min: 0, max: 100, value: '[SC_PER]' } },
  },
  APP_SHORTCUT: {
    longText: long({ textId: 'preview_long_text_app_shortcut_complication', arg: '' }, '', '', pictures.appShortcut),
    smallImage: { smallImage: pictures.appShortcut },
  },
  UNREAD_NOTIFICATION_COUNT: {
    shortText: short('[UNREAD_NC]', '', pictures.notification),
    icon: { icon: pictures.notification },
  },
  FAVORITE_CONTACT: { smallImage: { smallImage: pictures.contact } },
  HEART_RATE: {
    shortText: short('[HR]', heartRate(''), pictures.heartRate),
    longText: long(heartRate('[HR]'), pictures.heartRate, 'heartrate'),
    icon: { icon: pictures.heartRate },
  },
})

/** The sample of a provider, which for two of them depends on the time of day. */
export function getPredefinedRecord(provider: string, type: ComplicationType, moment: DataSources): ComplicationData {
  if (type === 'shortText' && provider === 'SUNRISE_SUNSET') {
    const isSunsetNext = moment.HOUR_0_23_MIN > 7.89 && moment.HOUR_0_23_MIN < 18.82
    return isSunsetNext ? short('18:49', '', pictures.sunset) : short('07:53', '', pictures.sunrise)
  }
  if (type === 'shortText' && provider === 'WORLD_CLOCK') {
    return short(`${(moment.HOUR_0_23 + HOURS_TO_LONDON + 24) % 24}:[MIN_Z]`, 'LON')
  }
  return PredefinedComplicationData[provider]?.[type] ?? {}
}
/** The hours from here to London in summer. */
const HOURS_TO_LONDON = getTimezoneOffset() + 1

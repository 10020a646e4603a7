import { defaultLanguageLocale, LANGUAGE_LOCALES } from '../../../share/constant/locales'
import { memoize } from '../../../share/util/memoize'
import { getPlatformFormat, isValidCalendar, isValidLocale } from './platformFormats'

/** The calendars that pickers offer: `value` is stored in documents, `key` is the platform's identifier. */
export const LocalCalendar = [
  { label: 'Gregorian', value: 'GREGORIAN', key: 'gregory' },
  { label: 'Dangi', value: 'DANGI', key: 'dangi' },
  { label: 'Islamic', value: 'ISLAMIC', key: 'islamic' },
  { label: 'Islamic umalqura', value: 'ISLAMIC_UMALQURA', key: 'islamic-umalqura' },
  { label: 'Islamic Civil', value: 'ISLAMIC_CIVIL', key: 'islamic-civil' },
  { label: 'Chinese', value: 'CHINESE', key: 'chinese' },
  { label: 'Coptic', value: 'COPTIC', key: 'coptic' },
  { label: 'Buddhist', value: 'BUDDHIST', key: 'buddhist' },
  { label: 'Persian', value: 'PERSIAN', key: 'persian' },
  { label: 'Ethiopic', value: 'ETHIOPIC', key: 'ethiopic' },
  { label: 'Ethiopic Amete Alem', value: 'ETHIOPIC_AMETE_ALEM', key: 'ethioaa' },
  { label: 'Hebrew', value: 'HEBREW', key: 'hebrew' },
  { label: 'Indian', value: 'INDIAN', key: 'indian' },
  { label: 'Japanese', value: 'JAPANESE', key: 'japanese' },
  { label: 'Roc', value: 'ROC', key: 'roc' },
] as const

const SUNDAY_REGIONS =
  'DZ BH EG IQ JO KW LY OM QA SA SD SY YE CN HK TW CA IN PH SG ZA US IL ID JP KR MT BR PT CO DO SV GT HN MX NI PA ' +
  'PY PE PR VE TH'
const MONDAY_REGIONS =
  'AL LB MA TN AE BY BG HR CZ DK BE NL AU IE NZ GB EE FI FR LU CH AT DE CY GR HU IS IT LV MK MY PL RO RU ME RS SK ' +
  'SI AR BO CL CR EC ES UY SE TR UA VN'

/** The first day of the week by region: 1 Sunday, 2 Monday. */
const FIRST_DAY_OF_WEEKS: ReadonlyMap<string, number> = new Map([
  ...SUNDAY_REGIONS.split(' ').map(region => [region, 1] as const),
  ...MONDAY_REGIONS.split(' ').map(region => [region, 2] as const),
])

/** The calendar of a time option for a stored value. Without one, each language brings its own. */
export const convertValidCalendar = memoize((value?: string): string | undefined => {
  const key = LocalCalendar.find(calendar => calendar.value === value)?.key
  return key && isValidCalendar(key) ? key : undefined
})

/** The locale of a time option for a locale key such as "ko_KR". */
export const convertValidLocale = memoize((key?: string): string | undefined => {
  const locale = LANGUAGE_LOCALES.find(known => known === key)
  const tag = locale && defaultLanguageLocale[locale].intl
  return tag && isValidLocale(tag) ? tag : undefined
})

/** The first day of a locale's week: 1 Sunday, 2 Monday. Without a known region as its second piece it is Sunday. */
export const getFirstDayOfWeek = memoize((locale?: string): number => {
  const region = (locale || getPlatformFormat().locale).split('-')[1]?.toUpperCase()
  return FIRST_DAY_OF_WEEKS.get(region ?? '') ?? 1
})

/** The locale as the watch names it: "en_US" for "en-US". */
export function getLanguageLocaleOfDataSource(locale?: string): string {
  return (locale || getPlatformFormat().locale).replace('-', '_')
}

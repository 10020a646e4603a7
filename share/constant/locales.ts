/** Key, continent, label and English display name, in the order of the labels. */
// biome-ignore format: one row for each locale
const ROWS = [
  ['sq_AL', 'europe', 'Albanian', 'Albanian (Albania)'],
  ['ar_DZ', 'middleEast', 'Arabic(Algeria)', 'Arabic (Algeria)'],
  ['ar_BH', 'middleEast', 'Arabic(Bahrain)', 'Arabic (Bahrain)'],
  ['ar_EG', 'middleEast', 'Arabic(Egypt)', 'Arabic (Egypt)'],
  ['ar_IQ', 'middleEast', 'Arabic(Iraq)', 'Arabic (Iraq)'],
  ['ar_JO', 'middleEast', 'Arabic(Jordan)', 'Arabic (Jordan)'],
  ['ar_KW', 'middleEast', 'Arabic(Kuwait)', 'Arabic (Kuwait)'],
  ['ar_LB', 'middleEast', 'Arabic(Lebanon)', 'Arabic (Lebanon)'],
  ['ar_LY', 'middleEast', 'Arabic(Libya)', 'Arabic (Libya)'],
  ['ar_MA', 'middleEast', 'Arabic(Morocco)', 'Arabic (Morocco)'],
  ['ar_OM', 'middleEast', 'Arabic(Oman)', 'Arabic (Oman)'],
  ['ar_QA', 'middleEast', 'Arabic(Qatar)', 'Arabic (Qatar)'],
  ['ar_SA', 'middleEast', 'Arabic(Saudi Arabia)', 'Arabic (Saudi Arabia)'],
  ['ar_SD', 'middleEast', 'Arabic(Sudan)', 'Arabic (Sudan)'],
  ['ar_SY', 'middleEast', 'Arabic(Syria)', 'Arabic (Syria)'],
  ['ar_TN', 'middleEast', 'Arabic(Tunisia)', 'Arabic (Tunisia)'],
  ['ar_AE', 'middleEast', 'Arabic(U.A.E.)', 'Arabic (United Arab Emirates)'],
  ['ar_YE', 'middleEast', 'Arabic(Yemen)', 'Arabic (Yemen)'],
  ['be_BY', 'europe', 'Belarusian', 'Belarusian (Belarus)'],
  ['bg_BG', 'europe', 'Bulgarian', 'Bulgarian (Bulgaria)'],
  ['zh_CN', 'asia', 'Chinese(China)', 'Chinese (China)'],
  ['zh_HK', 'asia', 'Chinese(Hong Kong)', 'Chinese (Hong Kong SAR China)'],
  ['zh_SG', 'asia', 'Chinese(Singapore)', 'Chinese (Singapore)'],
  ['zh_TW', 'asia', 'Chinese(Taiwan)', 'Chinese (Taiwan)'],
  ['hr_HR', 'europe', 'Croatian', 'Croatian (Croatia)'],
  ['cs_CZ', 'europe', 'Czech', 'Czech (Czechia)'],
  ['da_DK', 'europe', 'Danish', 'Danish (Denmark)'],
  ['nl_BE', 'europe', 'Dutch(Belgium)', 'Flemish'],
  ['nl_NL', 'europe', 'Dutch(Netherlands)', 'Dutch (Netherlands)'],
  ['en_AU', 'oceania', 'English(Australia)', 'Australian English'],
  ['en_CA', 'northAmerica', 'English(Canada)', 'Canadian English'],
  ['en_IN', 'asia', 'English(India)', 'English (India)'],
  ['en_IE', 'europe', 'English(Ireland)', 'English (Ireland)'],
  ['en_NZ', 'oceania', 'English(New Zealand)', 'English (New Zealand)'],
  ['en_PH', 'asia', 'English(Philippines)', 'English (Philippines)'],
  ['en_SG', 'asia', 'English(Singapore)', 'English (Singapore)'],
  ['en_ZA', 'africa', 'English(South Africa)', 'English (South Africa)'],
  ['en_GB', 'europe', 'English(UK)', 'British English'],
  ['en_US', 'northAmerica', 'English(USA)', 'American English'],
  ['et_EE', 'europe', 'Estonian', 'Estonian (Estonia)'],
  ['fi_FI', 'europe', 'Finnish', 'Finnish (Finland)'],
  ['fr_BE', 'europe', 'French(Belgium)', 'French (Belgium)'],
  ['fr_CA', 'northAmerica', 'French(Canada)', 'Canadian French'],
  ['fr_FR', 'europe', 'French(France)', 'French (France)'],
  ['fr_LU', 'europe', 'French(Luxembourg)', 'French (Luxembourg)'],
  ['fr_CH', 'europe', 'French(Switzerland)', 'Swiss French'],
  ['de_AT', 'europe', 'German(Austria)', 'Austrian German'],
  ['de_DE', 'europe', 'German(Germany)', 'German (Germany)'],
  ['de_LU', 'europe', 'German(Luxembourg)', 'German (Luxembourg)'],
  ['de_CH', 'europe', 'German(Switzerland)', 'Swiss High German'],
  ['en_CY', 'europe', 'Greek(Cyprus)', 'English (Cyprus)'],
  ['el_GR', 'europe', 'Greek(Greece)', 'Greek (Greece)'],
  ['he_IL', 'middleEast', 'Hebrew', 'Hebrew (Israel)'],
  ['hi_IN', 'asia', 'Hindi', 'Hindi (India)'],
  ['hu_HU', 'europe', 'Hungarian', 'Hungarian (Hungary)'],
  ['is_IS', 'europe', 'Icelandic', 'Icelandic (Iceland)'],
  ['in_ID', 'asia', 'Indonesian', 'Indonesian (Indonesia)'],
  ['ga_IE', 'europe', 'Irish', 'Irish (Ireland)'],
  ['it_IT', 'europe', 'Italian(Italy)', 'Italian (Italy)'],
  ['it_CH', 'europe', 'Italian(Switzerland)', 'Italian (Switzerland)'],
  ['ja_JP', 'asia', 'Japanese', 'Japanese (Japan)'],
  ['ko_KR', 'asia', 'Korean', 'Korean (South Korea)'],
  ['lv_LV', 'europe', 'Latvian', 'Latvian (Latvia)'],
  ['mk_MK', 'europe', 'Macedonian', 'Macedonian (North Macedonia)'],
  ['ms_MY', 'asia', 'Malay', 'Malay (Malaysia)'],
  ['mt_MT', 'europe', 'Maltese', 'Maltese (Malta)'],
  ['pl_PL', 'europe', 'Polish', 'Polish (Poland)'],
  ['pt_BR', 'southAmerica', 'Portuguese(Brazil)', 'Brazilian Portuguese'],
  ['pt_PT', 'europe', 'Portuguese(Portugal)', 'European Portuguese'],
  ['ro_RO', 'europe', 'Rumanian', 'Romanian (Romania)'],
  ['ru_RU', 'europe', 'Russian', 'Russian (Russia)'],
  ['sr_ME', 'europe', 'Serbian(Montenegro)', 'Montenegrin'],
  ['sr_RS', 'europe', 'Serbian(Serbia)', 'Serbian (Serbia)'],
  ['sk_SK', 'europe', 'Slovak', 'Slovak (Slovakia)'],
  ['sl_SI', 'europe', 'Slovenian', 'Slovenian (Slovenia)'],
  ['es_AR', 'southAmerica', 'Spanish(Argentina)', 'Spanish (Argentina)'],
  ['es_BO', 'southAmerica', 'Spanish(Bolivia)', 'Spanish (Bolivia)'],
  ['es_CL', 'southAmerica', 'Spanish(Chile)', 'Spanish (Chile)'],
  ['es_CO', 'southAmerica', 'Spanish(Colombia)', 'Spanish (Colombia)'],
  ['es_CR', 'southAmerica', 'Spanish(Costa Rica)', 'Spanish (Costa Rica)'],
  ['es_DO', 'southAmerica', 'Spanish(Dominican Republic)', 'Spanish (Dominican Republic)'],
  ['es_EC', 'southAmerica', 'Spanish(Ecuador)', 'Spanish (Ecuador)'],
  ['es_SV', 'southAmerica', 'Spanish(El Salvador)', 'Spanish (El Salvador)'],
  ['es_GT', 'southAmerica', 'Spanish(Guatemala)', 'Spanish (Guatemala)'],
  ['es_HN', 'southAmerica', 'Spanish(Honduras)', 'Spanish (Honduras)'],
  ['es_MX', 'southAmerica', 'Spanish(Mexico)', 'Mexican Spanish'],
  ['es_NI', 'southAmerica', 'Spanish(Nicaragua)', 'Spanish (Nicaragua)'],
  ['es_PA', 'southAmerica', 'Spanish(Panama)', 'Spanish (Panama)'],
  ['es_PY', 'southAmerica', 'Spanish(Paraguay)', 'Spanish (Paraguay)'],
  ['es_PE', 'southAmerica', 'Spanish(Peru)', 'Spanish (Peru)'],
  ['es_PR', 'southAmerica', 'Spanish(Puerto Rico)', 'Spanish (Puerto Rico)'],
  ['es_ES', 'southAmerica', 'Spanish(Spain)', 'European Spanish'],
  ['es_UY', 'southAmerica', 'Spanish(Uruguay)', 'Spanish (Uruguay)'],
  ['es_US', 'southAmerica', 'Spanish(USA)', 'Spanish (United States)'],
  ['es_VE', 'southAmerica', 'Spanish(Venezuela)', 'Spanish (Venezuela)'],
  ['sv_ES', 'europe', 'Swedish(Spain)', 'Swedish (Spain)'],
  ['sv_SE', 'europe', 'Swedish(Sweden)', 'Swedish (Sweden)'],
  ['th_TH', 'asia', 'Thai', 'Thai (Thailand)'],
  ['tr_TR', 'middleEast', 'Turkish', 'Turkish (Türkiye)'],
  ['uk_UA', 'europe', 'Ukrainian', 'Ukrainian (Ukraine)'],
  ['vi_VN', 'asia', 'Vietnamese', 'Vietnamese (Vietnam)'],
] as const

export type LanguageLocale = (typeof ROWS)[number][0]
export type Continent = (typeof ROWS)[number][1]
export type LanguageLocaleInfo = {
  continent: Continent
  label: string
  intlDisplay: string
  language: string
  region: string
  /** The tag that `Intl` knows the locale by. */
  intl: string
  /** Android's resource qualifier. */
  asr: string
}

function toLocaleInfo([key, continent, label, intlDisplay]: (typeof ROWS)[number]): LanguageLocaleInfo {
  const [language = '', region = ''] = key.split('_')
  return {
    continent,
    label,
    intlDisplay,
    language,
    region,
    intl: `${language}-${region}`,
    asr: `${language}-r${region}`,
  }
}

/** All locales to which texts can be translated. */
export const defaultLanguageLocale = Object.fromEntries(ROWS.map(row => [row[0], toLocaleInfo(row)])) as Readonly<
  Record<LanguageLocale, LanguageLocaleInfo>
>
export const LANGUAGE_LOCALES: readonly LanguageLocale[] = ROWS.map(([key]) => key)
/** The languages that may stand alone as a translation's key. */
export const DEFAULT_LANGUAGES: readonly string[] = [
  ...new Set(LANGUAGE_LOCALES.map(key => defaultLanguageLocale[key].language)),
]

export type LanguageOption = { label: string; value: LanguageLocale }
export type LanguageFilter = 'all' | Continent

/** The continents, as the language pickers offer them. */
export const SortOptions: readonly { label: string; value: LanguageFilter }[] = [
  { label: 'All', value: 'all' },
  { label: 'Asia', value: 'asia' },
  { label: 'Europe', value: 'europe' },
  { label: 'Middle East', value: 'middleEast' },
  { label: 'Africa', value: 'africa' },
  { label: 'North America', value: 'northAmerica' },
  { label: 'South America', value: 'southAmerica' },
  { label: 'Oceania', value: 'oceania' },
]

const toOptions = (filter: LanguageFilter): LanguageOption[] =>
  ROWS.filter(row => filter === 'all' || row[1] === filter).map(([value, , label]) => ({ label, value }))

export const LanguageOptions: Readonly<Record<LanguageFilter, LanguageOption[]>> = {
  all: toOptions('all'),
  africa: toOptions('africa'),
  asia: toOptions('asia'),
  europe: toOptions('europe'),
  middleEast: toOptions('middleEast'),
  northAmerica: toOptions('northAmerica'),
  oceania: toOptions('oceania'),
  southAmerica: toOptions('southAmerica'),
}

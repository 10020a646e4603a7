/*
 * Checks the locale table and the functions that search it, validate its keys and keep one default
 * language. The expectations depend on the real table, so adding a locale or changing a label can
 * alter the counts and the fallback orders.
 */
import { describe, expect, test } from 'vitest'
import { DEFAULT_LANGUAGES, defaultLanguageLocale, LANGUAGE_LOCALES, LanguageOptions } from '../constant/locales'
import {
  getLanguageLocaleFallbackList,
  isOfAllLanguageType,
  isOfLanguageValueType,
  makeSortedLanguageLocale,
  updateLanguageLocaleState,
} from './languages'

test('the table holds every locale in the order of its label', () => {
  expect(LANGUAGE_LOCALES).toHaveLength(101)
  expect(DEFAULT_LANGUAGES).toHaveLength(41)
  expect(LanguageOptions.europe).toHaveLength(41)
  expect(defaultLanguageLocale.en_CY).toEqual({
    continent: 'europe',
    label: 'Greek(Cyprus)',
    intlDisplay: 'English (Cyprus)',
    language: 'en',
    region: 'CY',
    intl: 'en-CY',
    asr: 'en-rCY',
  })
  // `toReversed` makes a new list, so the sorting in place leaves the shared options alone.
  const shuffled = { ...LanguageOptions, all: LanguageOptions.all.toReversed() }
  expect(Object.keys(makeSortedLanguageLocale(shuffled))).toEqual(LANGUAGE_LOCALES)
})

// After the locale and its bare language, the other regions follow in table order, which is that
// of the labels. So en_CY comes last: its label begins with "Greek".
test.each([
  ['de_CH', ['de_CH', 'de', 'de_AT', 'de_DE', 'de_LU']],
  ['in_ID', ['in_ID', 'in']],
  ['en_GB', 'en_GB en en_AU en_CA en_IN en_IE en_NZ en_PH en_SG en_ZA en_US en_CY'.split(' ')],
] as const)('texts in %s are looked up in order', (key, list) =>
  expect(getLanguageLocaleFallbackList(key)).toEqual(list),
)

test.each([
  ['en_US', true, true],
  ['en', false, true],
  ['default', false, false],
  ['', false, false],
])('"%s" is a locale: %s, the key of a translation: %s', (value, isLocale, isKey) => {
  expect([isOfLanguageValueType(value), isOfAllLanguageType(value)]).toEqual([isLocale, isKey])
})

// Each case starts with en_US as default and fr_FR selected. Deselecting fr_FR while en_US steps
// down leaves no other candidate, so en_US becomes the default again.
describe('one chosen language is the default', () => {
  test.each([
    ['a new default replaces the old one', { ko_KR: 'default' }, { en_US: 'selected', ko_KR: 'default' }],
    ['the next one follows', { en_US: 'selected' }, { en_US: 'selected', fr_FR: 'default' }],
    ['the only one stays', { en_US: 'selected', fr_FR: 'unselected' }, { en_US: 'default' }],
    ['nothing chosen, no default', { en_US: 'unselected', fr_FR: 'unselected' }, {}],
  ] as const)('%s', (_, changes, expected) => {
    const before = { en_US: 'default', fr_FR: 'selected', ko_KR: 'unselected' } as const
    const all = { en_US: 'unselected', fr_FR: 'unselected', ko_KR: 'unselected' }
    // fr_FR stays selected unless a case changes it. `expected` is spread last and may still
    // override that, as when fr_FR becomes the default.
    const kept = 'fr_FR' in changes ? {} : { fr_FR: 'selected' }
    expect(updateLanguageLocaleState(before, changes)).toEqual({ ...all, ...kept, ...expected })
  })
})

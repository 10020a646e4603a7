import { expect, test } from 'vitest'
import { isOfAllLanguageType } from '../../share/util/languages'
import { PredefinedComplicationStringData } from '../data/texts/complicationTexts'
import { PredefinedWeatherStringData } from '../data/texts/weatherTexts'
import {
  getStringResourceInitialState,
  initStringResourceSlice,
  removeUserStringResource,
  setUserStringResource,
  stringResourceSlice,
  updateUserStringResource,
} from './stringResource'

const run = (...actions: Parameters<typeof stringResourceSlice.reducer>[1][]) =>
  actions.reduce(stringResourceSlice.reducer, getStringResourceInitialState())
const user = {
  default: { ID_A: 'a', ID_B: 'b' },
  ko_KR: { constructor: '생성자', ID_A: '가', ID_B: '나' },
  de: { ID_B: 'ß' },
  xx: { ID_A: 'x', ID_X: 'x' },
}

test('every language has every built-in text, with its placeholder once', () => {
  const { system } = getStringResourceInitialState()
  const languages = Object.keys(system)
  expect(languages).toHaveLength(46)
  expect(languages.filter(key => !isOfAllLanguageType(key))).toEqual(['default'])
  for (const table of [PredefinedComplicationStringData, PredefinedWeatherStringData]) {
    expect(Object.keys(table).sort()).toEqual(languages.toSorted())
  }
  const countPlaceholders = (text = '') => text.split('%1$s').length - 1
  const wrong = Object.entries(system).flatMap(([language, texts]) =>
    Object.entries(system.default)
      .filter(([id, text]) => !texts[id]?.trim() || countPlaceholders(texts[id]) !== countPlaceholders(text))
      .map(([id]) => `${language} ${id}`),
  )
  expect([wrong, Object.keys(system.default).length]).toEqual([[], 3 + 6 + 23])
  expect(system.th?.weather_condition_tornado).toBe('Tornado')
  expect(system.fi?.weather_condition_windy).toBe('Tuulista')
})

test('a changed Text ID replaces the old one whole', () => {
  const changes = {
    ID_A: { defaultValue: 'A', localizationArray: [] },
    ID_C: { defaultValue: 'c', localizationArray: [{ langLoc: 'fr', value: 'ç' }] },
  }
  expect(run(setUserStringResource(user), updateUserStringResource(changes)).user).toEqual({
    default: { ID_A: 'A', ID_B: 'b', constructor: '', ID_C: 'c' },
    ko_KR: { constructor: '생성자', ID_B: '나' },
    de: { ID_B: 'ß' },
    fr: { ID_C: 'ç' },
  })
})

test('a removed Text ID leaves all languages, and a new project starts without any', () => {
  const edited = [setUserStringResource(user), removeUserStringResource('ID_A'), removeUserStringResource('ID_Z')]
  expect(run(...edited).user).toEqual({
    default: { ID_B: 'b' },
    ko_KR: { constructor: '생성자', ID_B: '나' },
    de: user.de,
    xx: user.xx,
  })
  expect(run(...edited, initStringResourceSlice())).toEqual(getStringResourceInitialState())
})

/*
 * Puts a small set of texts into a fresh store, switches the preview language and checks which
 * text two IDs resolve to in it.
 */
import { expect, test } from 'vitest'
import { updateLanguageLocale } from '../dataSource'
import { setUserStringResource } from '../stringResource'
import { makeStore } from '../testStore'
import { getStringResourceValueByKey } from './texts'

/**
 * The blank French text counts as missing, so in fr_FR ID_A falls back to 'Hello'.
 */
const user = {
  default: { ID_A: 'Hello' },
  es_US: { ID_A: 'Hola, EE. UU.' },
  es: { ID_A: 'Hola', weather_condition_fog: 'Bruma' },
  fr: { ID_A: ' ' },
}

test.each([
  ['es_US', 'Hola, EE. UU.', 'Bruma'],
  ['es_MX', 'Hola', 'Bruma'],
  ['he_IL', 'Hello', 'Fog'],
  ['fr_FR', 'Hello', 'Brouillard'],
])("in %s the nearest language has the word, and the designer's text comes before a built-in one", (key, own, fog) => {
  const { dispatch, getState } = makeStore()
  dispatch(setUserStringResource(user))
  dispatch(updateLanguageLocale(key))
  expect(['ID_A', 'weather_condition_fog'].map(id => getStringResourceValueByKey(getState(), id))).toEqual([own, fog])
})

/*
 * Checks what the app's store keeps between runs and how it starts from stored texts that are old,
 * damaged or of wrong types. A restart is played by making a second store on the same storage,
 * after `flush` has written the first one's state.
 */
import { expect, test, vi } from 'vitest'
import { startBuild } from '../store/build'
import { setKeyStoreInfo, setRecentColorList } from '../store/persistence'
import {
  addDoNotShowAgain,
  PreferencePersistenceInitialState,
  toggleElementHighlightVisibility,
} from '../store/preferences'
import { createAppStore } from './appStore'

/**
 * A storage in memory. `written` is shared by both methods, so a test can start from a given text
 * and look at what was stored last.
 */
function makeStorage(text: string | null = null) {
  const written = { text }
  return {
    written,
    getItem: () => written.text,
    setItem: (_key: string, value: string) => {
      written.text = value
    },
  }
}

test('a choice that was switched off, a long list and silenced notices survive a restart, passwords do not', () => {
  const storage = makeStorage()
  const store = createAppStore(storage)
  // Twelve entries that differ in `r`, so a list that was cut, reordered or merged would show.
  const colors = Array.from({ length: 12 }, (_, r) => ({ r, g: 0, b: 0, a: 255 }))
  const build = {
    ...store.getState().build,
    buildKeyStorePath: '/keys',
    buildKeyAlias: 'key',
    buildKeyPassword: 'pass',
  }
  // The password goes in by two ways, here and through `startBuild`, and must reach the stored
  // text by neither.
  const actions = [toggleElementHighlightVisibility(), setRecentColorList({ color: colors }), setKeyStoreInfo(build)]
  for (const action of [...actions, addDoNotShowAgain({ key: 'rotate', value: true }), startBuild(build)]) {
    store.dispatch(action)
  }
  // Changes are gathered for 500 milliseconds before they are written; `flush` spares the test the
  // wait.
  store.persistor.flush()
  const { persistence, preferencePersistence } = createAppStore(storage).getState()
  expect(preferencePersistence.viewPreference.elementHighlightVisibility).toBe(false)
  expect(preferencePersistence.doNotShowAgain).toEqual({ rotate: true })
  expect(persistence.recentColorList).toEqual(colors)
  expect(storage.written.text).not.toContain('pass')
})

test('a full storage stops nothing', () => {
  const refuse = () => {
    throw new Error('QuotaExceededError')
  }
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  // Reading still works and finds nothing; only writing throws.
  const store = createAppStore({ ...makeStorage(), setItem: refuse })
  store.dispatch(toggleElementHighlightVisibility())
  store.persistor.flush()
  // The error is caught and logged, so neither the dispatch nor the flush throws.
  expect(logged).toHaveBeenCalledOnce()
  logged.mockRestore()
})

test('of a state without a version, what is switched on or chosen stays', () => {
  // Without a version, false counts as missing and gives way to the default, while true and a
  // chosen text stay. The key `unknown` is dropped, because only keys of the defaults are taken
  // over.
  const view = { elementHighlightVisibility: false, rulerVisibility: true, gridStyle: 'Dashed line', unknown: 1 }
  const text = JSON.stringify({ preferencePersistence: { viewPreference: view } })
  const { viewPreference } = createAppStore(makeStorage(text)).getState().preferencePersistence
  expect(viewPreference).toEqual({
    ...PreferencePersistenceInitialState.viewPreference,
    rulerVisibility: true,
    gridStyle: 'Dashed line',
  })
})

test.each([
  ['damaged', '{"version":1,"persistence":'],
  ['no record', '[1,2]'],
  [
    'of other types',
    '{"version":1,"persistence":{"recentColorList":"red","keyStoreInfo":7,"layerViewVisibility":null}}',
  ],
])('a stored text that is %s changes nothing', (_name, text) => {
  // A store without storage shows the plain initial state to compare with.
  expect(createAppStore(makeStorage(text)).getState()).toEqual(createAppStore().getState())
})

import { expect, test } from 'vitest'
import * as keys from './shortcutRecords'
import {
  onShortcut,
  pressKey,
  rebaseKeyboard,
  releaseKeyboard,
  removeShortcutsTaker,
  type ShortcutTaker,
  setShortcutsTakerName,
  takeKeyboard,
} from './shortcuts'
import { makeStore } from './testStore'

const CTRL_S = { which: 83, ctrlKey: true, altKey: false, shiftKey: false, metaKey: false }
const save = [keys.SaveProjectShortcut]

test('the taker shown last comes first, a named one last of all until it is raised', () => {
  const store = makeStore()
  const heard: string[] = []
  const take = (takerId: string, taker: Partial<ShortcutTaker>, name?: string) => {
    if (name) {
      setShortcutsTakerName(name, takerId)
    }
    store.dispatch(takeKeyboard({ takerId, shortcuts: save, withoutFocus: !!name, ...taker }))
    onShortcut(takerId, key => heard.push(`${takerId}: ${key}`))
  }
  const press = (key = CTRL_S) => {
    heard.length = 0
    pressKey(store, key)
    return heard.join()
  }
  take('root', {})
  take('editor', {}, 'globalShortcut')
  expect(press()).toBe('root: Save')
  expect(press({ ...CTRL_S, shiftKey: true })).toBe('')
  expect(press({ ...CTRL_S, ctrlKey: false, metaKey: true })).toBe('')
  store.dispatch(rebaseKeyboard('globalShortcut'))
  expect(press()).toBe('editor: Save')

  // A dialog lets no key through, and a field in it is asked before it.
  take('dialog', { shortcuts: [keys.EnterKeyShortcut], preventDefault: true })
  expect(press()).toBe('')
  take('field', { isTyping: true })
  expect(press()).toBe('field: Save')
  // A press in the field is also one in the panel around it, so that it raises the editor's keys.
  store.dispatch(rebaseKeyboard('globalShortcut'))
  expect(press()).toBe('field: Save')
  store.dispatch(releaseKeyboard('field'))
  store.dispatch(releaseKeyboard('dialog'))
  expect(press()).toBe('editor: Save')
  removeShortcutsTaker('globalShortcut')
})

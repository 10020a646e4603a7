import { expect, test, vi } from 'vitest'
import { dropLatePresses, dropPressesSince, noteDialog } from './latePresses'

test('what is pressed behind a file dialog does nothing, also afterwards, and what comes next does', () => {
  const view = Object.assign(new EventTarget(), { performance }) as unknown as Window
  const onPress = vi.fn()
  dropLatePresses(view)
  view.addEventListener('pointerdown', onPress)
  const start = performance.now()
  const late = new Event('pointerdown')
  dropPressesSince(start)
  view.dispatchEvent(late)
  expect(onPress).not.toHaveBeenCalled()
  view.dispatchEvent(new Event('pointerdown'))
  expect(onPress).toHaveBeenCalledOnce()
  // The page goes on behind some dialogs.
  noteDialog(true)
  view.dispatchEvent(new Event('pointerdown'))
  expect(onPress).toHaveBeenCalledOnce()
  noteDialog(false)
  view.dispatchEvent(new Event('pointerdown'))
  expect(onPress).toHaveBeenCalledTimes(2)
})

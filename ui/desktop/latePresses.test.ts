import { expect, test, vi } from 'vitest'
import { dropLatePresses, dropPressesSince } from './latePresses'

test('what was pressed behind a file dialog does nothing afterwards, and what comes next does', () => {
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
})

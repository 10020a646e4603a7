import { expect, test } from 'vitest'
import { keepBrowserOut } from './keepBrowserOut'

// A French keyboard has "A" and "Q", "Z" and "W" in each other's places.
test.each([
  ['select all', 'KeyQ', 65, true],
  ['undo', 'KeyW', 90, true],
  ['close the window', 'KeyZ', 87, false],
])('in a text field, the browser may %s: %s', (_, code, keyCode, isAllowed) => {
  const field = Object.assign(new EventTarget(), { matches: () => true })
  keepBrowserOut(field as unknown as Window)
  const press = Object.assign(new Event('keydown', { cancelable: true }), { ctrlKey: true, code, keyCode })
  expect(field.dispatchEvent(press)).toBe(isAllowed)
})

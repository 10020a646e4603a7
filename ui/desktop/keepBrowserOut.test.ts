import { expect, test } from 'vitest'
import { keepBrowserOut } from './keepBrowserOut'

// A French keyboard has "A" and "Q", "Z" and "W" in each other's places.
test.each([
  ['select all', 'KeyQ', 65, true],
  ['undo', 'KeyW', 90, true],
  ['copy', 'Insert', 45, true],
  ['close the window', 'KeyZ', 87, false],
])('in a text field, the browser may %s: %s', (_, code, keyCode, isAllowed) => {
  const field = Object.assign(new EventTarget(), { matches: () => true })
  keepBrowserOut(field as unknown as Window)
  const press = Object.assign(new Event('keydown', { cancelable: true }), { ctrlKey: true, code, keyCode })
  expect(field.dispatchEvent(press)).toBe(isAllowed)
})

test.each([
  ['a file', 'Files', true, false],
  ['a link', 'text/uri-list', false, false],
  ['a link in a text field', 'text/uri-list', true, true],
  ['a text', 'text/plain', false, true],
])(
  'what the browser would do with %s is allowed only where it leaves the page alone',
  (_, type, isField, isAllowed) => {
    const place = Object.assign(new EventTarget(), { matches: () => isField })
    keepBrowserOut(place as unknown as Window)
    const drop = Object.assign(new Event('drop', { cancelable: true }), { dataTransfer: { types: [type] } })
    expect(place.dispatchEvent(drop)).toBe(isAllowed)
  },
)

test.each([
  ['left', 0, false, true],
  ['middle', 1, false, false],
  ['middle', 1, true, true],
  ['back', 3, true, false],
])('the browser gets a press of the %s button (%i), in a text field %s: %s', (_, button, isField, isAllowed) => {
  const place = Object.assign(new EventTarget(), { matches: () => isField })
  keepBrowserOut(place as unknown as Window)
  const press = Object.assign(new Event('mousedown', { cancelable: true }), { button })
  expect(place.dispatchEvent(press)).toBe(isAllowed)
})

test.each([
  ['a text', 'Noon', false, []],
  ['no text', '', true, []],
  ['a text with what no field keeps', 'No\u000con', true, ['Noon']],
])('of %s, the browser pastes what is left to it', (_, text, isTaken, inserted) => {
  const texts: string[] = []
  const ownerDocument = { execCommand: (_command: string, _view: boolean, part: string) => texts.push(part) }
  const field = Object.assign(new EventTarget(), { ownerDocument })
  keepBrowserOut(field as unknown as Window)
  const paste = Object.assign(new Event('paste', { cancelable: true }), { clipboardData: { getData: () => text } })
  expect(field.dispatchEvent(paste)).toBe(!isTaken)
  expect(texts).toEqual(inserted)
})

import { expect, test } from 'vitest'
import { loadable } from './files'

test.each([
  ['file:///home/50% #1?/a\\b.png', '/file/home/50%25%20%231%3F/a%5Cb.png'],
  ['file://C:\\Faces\\a b.png', '/file/C%3A/Faces/a%20b.png'],
  ['file://\\\\server\\share\\a.png', '/file//server/share/a.png'],
  ['file:////server/share/a.png', '/file//server/share/a.png'],
  ['plugin://phone/icon.png', '/plugin/phone/icon.png'],
  ['data:image/png;base64,AA==', 'data:image/png;base64,AA=='],
])('the page loads %s from %s', (address, place) => expect(loadable(address)).toBe(place))

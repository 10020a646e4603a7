import { expect, test } from 'vitest'
import { isAbsolutePath } from './savePaths'

test.each([
  ['/home/me/faces', '/', true],
  ['/home/me/faces/', '/', true],
  ['/', '/', true],
  ['home/me', '/', false],
  ['/home/../me', '/', false],
  ['/home//me', '/', false],
  ['/home/a:b', '/', false],
  ['/home\\me', '/', false],
  ['', '/', false],
  ['C:\\faces', '\\', true],
  ['C:\\faces\\D:', '\\', false],
  ['C:\\a/b', '\\', false],
  ['C:\\what?', '\\', false],
  ['\\\\server\\faces', '\\', false],
])('%s with %s is absolute and clean: %s', (file, separator, result) => {
  expect(isAbsolutePath(file, separator)).toBe(result)
})

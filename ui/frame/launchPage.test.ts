import { expect, test } from 'vitest'
import { readLaunchPage } from './launchPage'

test.each([
  ['starred', 'starred'],
  ['Starred', 'starred'],
  ['workspace', 'recent'],
  ['', 'recent'],
])('a kept "%s" opens the page "%s"', (kept, page) => expect(readLaunchPage(kept)).toBe(page))

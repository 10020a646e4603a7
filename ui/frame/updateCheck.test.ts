import { DOMParser } from '@xmldom/xmldom'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { getPlatform } from '../../share/util/platform'
import { getVersion } from './updateCheck'

beforeAll(() => {
  vi.stubGlobal('DOMParser', DOMParser)
})
afterAll(() => vi.unstubAllGlobals())

const own = { linux: 'linux', darwin: 'macos', win32: 'windows' }[getPlatform()]
const platform = (os: string, version: string) => `<platform os="${os}"><version> ${version} </version></platform>`

test.each([
  ['two systems', `<information>${platform('other', '9.0.0')}${platform(own, '1.9.0')}</information>`, '1.9.0'],
  ['another system alone', `<information>${platform('other', '9.0.0')}</information>`, 'failed to version'],
  ['no system', '<information/>', 'failed to get platform data'],
  ['no XML', 'Not Found', 'failed to parse version'],
])('a document with %s', (_title, text, expected) => {
  expect(JSON.stringify(getVersion(text))).toContain(expected)
})

import { afterEach, expect, test, vi } from 'vitest'
import { provideHost } from './hostMessages'
import { keptStorage } from './keptStorage'

let stop = () => {}
afterEach(() => {
  stop()
  vi.unstubAllGlobals()
})

const [earlier, later, ofOlderVersion] = ['{"time":1}', '{"time":2}', '{}']

test.each([
  ['after a crash', earlier, later, later],
  ['after a crash in the first run', null, later, later],
  ['after a close that the host has missed', later, earlier, later],
  ['after a look at an older version', ofOlderVersion, later, ofOlderVersion],
  ['where it is damaged', '{"time', earlier, earlier],
  ['where there is none', null, undefined, null],
])('the newer of two states counts %s', (_when, own, copy, expected) => {
  vi.stubGlobal('localStorage', { getItem: () => own })
  stop = provideHost({ 'util:kept-state': () => copy })
  expect(keptStorage.getItem('state')).toBe(expected)
})

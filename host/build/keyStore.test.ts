import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { Commands } from './commands'
import { makeDistinguishedName, makeKeyStore } from './keyStore'

const folder = mkdtempSync(path.join(os.tmpdir(), 'keystore-test-'))
const logged: unknown[] = []
const request = {
  buildKeyStorePath: path.join(folder, 'new folder', 'store.jks'),
  buildKeyStorePassword: 'store-secret',
  buildKeyAlias: 'key0',
  buildKeyPassword: 'key-secret',
  validity: '25',
  firstLastName: '',
  organizationUnit: '',
  organization: '',
  cityLocality: '',
  stateProvince: '',
  countryCode: '',
}

beforeAll(() => {
  for (const method of ['log', 'debug', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((...values) => void logged.push(...values))
  }
})
afterAll(() => {
  vi.restoreAllMocks()
  rmSync(folder, { recursive: true })
})

test('a keystore is made, gains a key, and keeps its keys to itself', async () => {
  expect(await makeKeyStore(request)).toBe(request.buildKeyStorePath)
  await makeKeyStore({ ...request, buildKeyAlias: 'second', organization: 'Acme, Inc.', countryCode: 'KR' })
  await expect(makeKeyStore(request)).rejects.toThrow('alias <key0> already exists')
  await expect(makeKeyStore({ ...request, buildKeyStorePassword: 'wrong-secret' })).rejects.toThrow(
    'Keystore password was incorrect',
  )

  const args = ['-list', '-v', '-keystore', request.buildKeyStorePath, '-storepass', request.buildKeyStorePassword]
  const list = execFileSync(Commands.keytoolPath, args, { encoding: 'utf8', stdio: 'pipe' })
  expect(list).toContain('Owner: CN=Unkown, OU=Unkown, O=Unkown, L=Unkown, ST=Unkown, C=Unkown')
  expect(list).toContain('O="Acme, Inc.", L=Unkown, ST=Unkown, C=KR')
  const [, from = '', until = ''] = /Valid from: (.+) until: (.+)/.exec(list) ?? []
  expect((Date.parse(until) - Date.parse(from)) / 86_400_000).toBe(9125)
  expect(JSON.stringify(logged)).not.toMatch(/(store|key|wrong)-secret/)
}, 30_000)

test('name parts are taken as typed', () => {
  const name = makeDistinguishedName({ firstLastName: '#1 "A"', organization: ' B=C;D+E\\F', stateProvince: '<G># H' })
  expect(name).toBe('CN=\\#1 \\"A\\",OU=Unkown,O=\\ B\\=C\\;D\\+E\\\\F,L=Unkown,ST=\\<G\\># H,C=Unkown')
})

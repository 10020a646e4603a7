import { execFileSync } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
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
  // A language that is not installed, as often in a container, is as good as none.
  for (const [name, language] of Object.entries({ LC_ALL: '', LC_CTYPE: '', LANG: 'xx_XX.UTF-8' })) {
    vi.stubEnv(name, language)
  }
  for (const method of ['log', 'debug', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((...values) => void logged.push(...values))
  }
})
afterAll(() => {
  vi.unstubAllEnvs()
  vi.restoreAllMocks()
  rmSync(folder, { recursive: true })
})

test('a keystore is made, gains a key, and keeps its keys to itself', async () => {
  await makeKeyStore(request)
  await makeKeyStore({ ...request, buildKeyAlias: 'second', organization: 'Müller, Inc.', countryCode: 'KR' })
  await expect(makeKeyStore(request)).rejects.toThrow('alias <key0> already exists')
  await expect(makeKeyStore({ ...request, buildKeyStorePassword: 'wrong-secret' })).rejects.toThrow(
    'Keystore password was incorrect',
  )

  const access = ['-keystore', request.buildKeyStorePath, '-storepass', request.buildKeyStorePassword]
  // Of other zones `Date.parse` may not know the short name.
  const args = ['-J-Duser.timezone=UTC', '-list', '-v', ...access]
  const list = execFileSync(Commands.keytoolPath, args, { encoding: 'utf8', stdio: 'pipe' })
  expect(list).toContain('Keystore type: JKS') // where a key has a password of its own
  expect(list).toContain('Owner: CN=Unkown, OU=Unkown, O=Unkown, L=Unkown, ST=Unkown, C=Unkown')
  expect(list).toContain('O="Müller, Inc.", L=Unkown, ST=Unkown, C=KR')
  const [, from = '', until = ''] = /Valid from: (.+) until: (.+)/.exec(list) ?? []
  expect((Date.parse(until) - Date.parse(from)) / 86_400_000).toBe(9125)
  expect(JSON.stringify(logged)).not.toMatch(/(store|key|wrong)-secret/)
})

test('a keystore keeps its keys when the disk is full', async () => {
  const { keytoolPath } = Commands
  const file = path.join(folder, 'full', 'store.jks')
  await makeKeyStore({ ...request, buildKeyStorePath: file })
  const before = readFileSync(file)
  Commands.keytoolPath = path.join(folder, 'keytool')
  // A full disk: no file that keytool writes may grow beyond a block.
  const script = `#!/bin/sh\ntrap '' XFSZ\nulimit -f 1\nexec '${keytoolPath}' "$@"\n`
  writeFileSync(Commands.keytoolPath, script, { mode: 0o755 })
  try {
    const adding = makeKeyStore({ ...request, buildKeyStorePath: file, buildKeyAlias: 'second' })
    await expect(adding).rejects.toThrow('File too large')
  } finally {
    Commands.keytoolPath = keytoolPath
  }
  expect(readFileSync(file).equals(before)).toBe(true)
  expect(readdirSync(path.dirname(file))).toEqual(['store.jks'])

  // A keystore that is cut off is no matter of the password.
  writeFileSync(file, before.subarray(0, 500))
  await expect(makeKeyStore({ ...request, buildKeyStorePath: file })).rejects.toThrow('This file is damaged')
})

test.each([
  [{ buildKeyAlias: '' }, 'Please input key alias'],
  [{ validity: '' }, 'Please input validity'],
  [{ buildKeyStorePath: folder }, 'This file is damaged, or no keystore'],
])('no key is made from %j', (change, message) =>
  expect(makeKeyStore({ ...request, ...change })).rejects.toThrow(message),
)

test('a keystore at which its disk does not let anybody look is not taken for a missing one', async () => {
  const file = path.join(folder, 'loop.jks')
  symlinkSync(file, file)
  await expect(makeKeyStore({ ...request, buildKeyStorePath: file })).rejects.toThrow('ELOOP')
})

test('without its tool no keystore is made, and the designer reads why', async () => {
  const { keytoolPath } = Commands
  Commands.keytoolPath = path.join(folder, 'gone', 'keytool')
  const making = makeKeyStore({ ...request, buildKeyStorePath: path.join(folder, 'none.jks') })
  await expect(making).rejects.toThrow("keytool can't be started")
  Commands.keytoolPath = keytoolPath
})

test('name parts are taken as typed', () => {
  const name = makeDistinguishedName({ firstLastName: '#1 "A"', organization: ' B=C;D+E\\F', stateProvince: '<G># H' })
  expect(name).toBe('CN=\\#1 \\"A\\",OU=Unkown,O=\\ B\\=C\\;D\\+E\\5CF,L=Unkown,ST=\\<G\\># H,C=Unkown')
})

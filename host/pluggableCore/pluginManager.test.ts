/*
 * Tries the plug-in manager through the requests that the page sends, with real files and
 * signatures; only the server and the window are imitated. Each test calls start, which loads the
 * host's modules afresh and collects their handlers, and then asks, installs or serves through the
 * page it gets. A second start in the same test stands for a restart of the application, since
 * memory is new while the folder on disk stays. The tests share one project folder, so they can't
 * run side by side.
 */
import { generateKeyPairSync } from 'node:crypto'
import { EventEmitter } from 'node:events'
import { lstatSync, readdirSync, readFileSync } from 'node:fs'
import { cp, mkdir, rename, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { gzipSync } from 'node:zlib'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import {
  IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_REQUEST,
  IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE,
} from '../../share/constant/ipcMessages'
import type { AsyncRequests, Message } from '../../share/types/hostRequests'
import { type Either, isLeft, isRight } from '../../share/util/either'
import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer, Route } from '../desktop/server'
import { createProjectFolders } from '../project/projectFixture'
import { makeArchive, makeContainer, makePackage } from './pluginFixture'

/**
 * The public half of this pair is written where the host looks for its key, so what the private
 * half signs passes. The second pair signs well too, but its public half is nowhere to be found.
 */
const { privateKey, publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
const stranger = generateKeyPairSync('rsa', { modulusLength: 2048 }).privateKey

let folders: Awaited<ReturnType<typeof createProjectFolders>>
let plugins: string
let keyFile: string

// The base folder is copied by a relative path, so the tests must run from the folder that holds
// "tools". The empty "plugins" folder is there for the migration, which writes a manifest into it
// but makes no folders.
beforeAll(async () => {
  folders = await createProjectFolders()
  plugins = path.join(folders.root, 'data', 'Olzara', 'plugins')
  keyFile = path.join(folders.root, 'tools', 'common', 'key', 'public_key.pem')
  await cp('tools/common/base', path.join(folders.root, 'tools', 'common', 'base'), { recursive: true })
  await mkdir(path.join(folders.root, 'tools', 'common', 'plugins'))
  await mkdir(path.dirname(keyFile))
})
afterAll(() => folders.remove())

// The key is written again each time because one test spoils and deletes it.
beforeEach(async () => {
  await rm(plugins, { recursive: true, force: true })
  await writeFile(keyFile, publicKey.export({ type: 'spki', format: 'pem' }))
})

/** Starts the host's part anew, with a page that accepts all terms unless it is told otherwise. */
async function start({ answer = true }: { answer?: boolean | null } = {}) {
  // The installed list, the passed digests and the open question live in variables of their
  // modules. Only imports that come after this reset get new ones, which is why the manager is not
  // imported at the top.
  vi.resetModules()
  const { setApplicationPath } = await import('../project/projectPaths')
  setApplicationPath(folders.root) // which has a key of its own
  const { initializePluginManager } = await import('./pluginManager')
  const handlers = new Map<string, Message>()
  let route: Route = () => undefined
  const server = {
    onAsync: (channel: string, handler: Message) => void handlers.set(channel, handler),
    route: (_prefix: string, added: Route) => {
      route = added
    },
  } as unknown as AppServer
  const asked: string[] = []
  // The emitter supplies "on" and "off" for askForTerms, and lets a test emit "loaded" as if the
  // page had been loaded anew.
  const window = Object.assign(new EventEmitter(), {
    push(channel: string, packagePath: string) {
      expect(channel).toBe(IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_REQUEST)
      asked.push(packagePath)
      // With null the question stays open until the test itself ends it.
      if (answer !== null) {
        queueMicrotask(() => ask(IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE, answer))
      }
    },
  })
  type Answer<Channel extends keyof AsyncRequests> = AsyncRequests[Channel] extends Message
    ? Awaited<ReturnType<AsyncRequests[Channel]>>
    : never
  const ask = async <Channel extends keyof AsyncRequests>(
    channel: Channel,
    ...args: AsyncRequests[Channel] extends Message ? Parameters<AsyncRequests[Channel]> : never
  ) => (await handlers.get(channel)?.(...args)) as Answer<Channel>
  // Once this is done the list has been read and leftovers of an earlier run are cleared, so tests
  // can look at the folder right after start.
  await initializePluginManager(server, window as unknown as MainWindow)
  return { ask, asked, window, serve: (address: string) => route(address) }
}

type Page = Awaited<ReturnType<typeof start>>

/** Writes the designer's file, and gives its path. */
async function write(container: Buffer): Promise<string> {
  const file = path.join(folders.root, 'chosen.olzplugin')
  await writeFile(file, container)
  return file
}

/**
 * Gives the path of the unpacked package in its work folder, not that of the file the designer
 * chose. That file has the same name each time, so a check must have unpacked it before the next
 * one begins.
 */
async function check(page: Page, plugin: Buffer): Promise<string> {
  return unwrap(await page.ask('pluggable:checkPluginCompatibility', await write(makeContainer(plugin, privateKey))))
}

const install = async (page: Page, plugin: Buffer) =>
  unwrap(await page.ask('pluggable:install', await check(page, plugin)))

/**
 * Requests answer with a failure instead of rejecting. Throwing its message here lets tests expect
 * a rejection.
 */
function unwrap<Value>(reply: Either<Value>): Value {
  if (isRight(reply)) {
    return reply.right
  }
  throw new Error(reply.left)
}

/**
 * Lists folders as well as files at every depth, so a work folder left behind shows up even if it
 * is empty.
 */
const list = () => readdirSync(plugins, { recursive: true }).map(String).sort()
const signed = (manifest: object, files = {}) => makeContainer(makePackage(manifest, files), privateKey)

// Cut to 700 bytes, the container keeps its first header of 512 bytes and 188 bytes of the
// package. The ten million zeros compress to roughly ten thousand bytes, far beyond the growth of
// 100 that checkContainer sets. Versions 3 and 1.9 lie on either side of the supported 2; a
// missing one is reported as -1, while 0 is reported as it is.
test.each<[string, () => Buffer, string | RegExp]>([
  ['is no archive', () => Buffer.from('a text'), 'Use the correct plugin'],
  ['is cut off', () => signed({}).subarray(0, 700), 'Use the correct plugin'],
  ['is packed and cut off', () => gzipSync(signed({})).subarray(0, 400), 'Use the correct plugin'],
  ['has no signature', () => makeArchive({ 'a.olzplugin': makePackage() }), 'Use the correct plugin'],
  ['has no package', () => makeArchive({ 'a.olzplugin.sig': 'signature' }), 'Use the correct plugin'],
  [
    'has links and climbing names only',
    () =>
      makeArchive({
        '../a.olzplugin': makePackage(),
        'b.olzplugin': { type: 'SymbolicLink', linkpath: keyFile },
        'c/d.olzplugin.sig': 'signature',
      }),
    'Use the correct plugin',
  ],
  ['unpacks without end', () => gzipSync(makeArchive({ 'a.olzplugin': Buffer.alloc(1e7) })), 'Use the correct plugin'],
  ['is signed by a stranger', () => makeContainer(makePackage(), stranger), 'Signature Verification Failed'],
  ['holds no package of ours', () => makeContainer(makeArchive({ a: 'b' }), privateKey), /valid manifest$/],
  ['names no plug-in', () => signed({ name: undefined }), /valid manifest$/],
  ['names a folder elsewhere', () => signed({ name: '../faces' }), /valid manifest$/],
  ['names a folder in use', () => signed({ name: 'Temp' }), /valid manifest$/],
  ['starts a file elsewhere', () => signed({ main: 'code/../../other/main.js' }), /valid manifest$/],
  ...[3, 1.9, 0, undefined].map(
    version =>
      [
        `is made for the version ${version}`,
        () => signed({ apiVersion: version }),
        `The plugin's api version(v${version ?? -1}) is not supported by current version(v2).`,
      ] as [string, () => Buffer, string],
  ),
])('a file that %s is refused and leaves nothing', async (_name, makeFile, message) => {
  const page = await start()
  const reply = await page.ask('pluggable:checkPluginCompatibility', await write(makeFile()))
  expect(isLeft(reply) && reply.left).toEqual(typeof message === 'string' ? message : expect.stringMatching(message))
  // Every one of these refusals comes before the terms are shown, so the designer is not asked
  // about a package that can't be installed.
  expect(page.asked).toEqual([])
  // The list itself is no leftover: each start writes it, even without plug-ins.
  expect(list()).toEqual(['plugins.json'])
})

test('without a key that can be read nothing is trusted', async () => {
  const page = await start()
  // The key is read at each check, so spoiling it works without a restart. Text that is no key
  // makes the verification throw, and a missing file makes the reading throw; both end in the same
  // message.
  for (const prepare of [() => writeFile(keyFile, 'no key'), () => rm(keyFile)]) {
    await prepare()
    await expect(check(page, makePackage())).rejects.toThrow('Authentication failed. Please use the correct plugin.')
  }
  expect(list()).toEqual(['plugins.json'])
})

test('only what has passed the check is installed, and only whole plug-ins are', async () => {
  const page = await start()
  // The package is a proper one, but its path never went through checkContainer, so no digest is
  // known for it.
  const file = path.join(folders.root, 'own.olzplugin')
  await writeFile(file, makePackage())
  await expect(page.ask('pluggable:install', file)).resolves.toMatchObject({ left: expect.stringMatching(/checked$/) })

  // Here the path has passed and the content has changed since, which only the second digest can
  // tell.
  const changed = await check(page, makePackage())
  await writeFile(changed, makePackage({ version: '6.6.6' }))
  const broken = { left: 'The integrity of plugin is broken' }
  await expect(page.ask('pluggable:install', changed)).resolves.toMatchObject(broken)

  // The check does not look at activation points, so this package passes it and fails in
  // createRecord, when its files are already unpacked. The list below shows that they are gone
  // again.
  const lame = makePackage({ activationPoints: undefined })
  await expect(install(page, lame)).rejects.toThrow('The plugin does not contain any activation points')
  expect(list()).toEqual(['plugins.json'])
})

test('a plug-in works at once and after a restart, beside one of nearly its name, and leaves nothing', async () => {
  const page = await start()
  // One name is the beginning of the other, so a comparison by prefix alone would mix up the two
  // folders. The version 2.7 also shows that a fraction above 2 is compatible.
  await install(page, makePackage({ name: 'clockface2' }))
  const plugin = await install(page, makePackage({ name: 'clockface', apiVersion: 2.7 }))
  expect(plugin).toMatchObject({ _active: true, url: 'plugin://clockface/main.js', activationPoints: ['init'] })
  expect(list()).toEqual(
    [
      'clockface',
      'clockface2',
      ...['clockface', 'clockface2'].flatMap(name =>
        ['TermsOfService.txt', 'main.js', 'package.json'].map(file => `${name}/${file}`),
      ),
      'plugins.json',
    ].sort(),
  )
  expect(await page.serve('clockface/main.js')).toBe(path.join(plugins, 'clockface', 'main.js'))
  // The first address starts with an installed name and then climbs into its neighbour. The others
  // don't start with the name of an installed plug-in, so they are turned down before any path is
  // looked for.
  for (const address of ['clockface/../clockface2/main.js', 'plugins.json', '', 'temp/1/files/main.js']) {
    expect(await page.serve(address)).toBeUndefined()
  }

  expect(unwrap(await page.ask('pluggable:uninstall', 'clockface'))).toBe(true)
  const getNames = async ({ ask }: Page) => unwrap(await ask('pluggable:getActivePlugins')).map(({ name }) => name)
  expect(await getNames(page)).toEqual(['clockface2'])
  // Removal only marks the record: it is no longer active but still counted among all. The next
  // start deletes the files and drops the record.
  expect(unwrap(await page.ask('pluggable:getAllPlugins'))).toHaveLength(2)
  const restarted = await start()
  expect(await getNames(restarted)).toEqual(['clockface2'])
  expect(readdirSync(plugins)).toEqual(['clockface2', 'plugins.json'])
  expect(await restarted.ask('pluggable:uninstall', 'clockface')).toMatchObject({
    left: 'Plugin clockface does not exist',
  })
})

test('of a package only files and folders below its own are unpacked', async () => {
  const page = await start()
  const hostile = {
    'package/../climbs.js': 'x',
    'package/code/../../climbs.js': 'x',
    'package//absolute.js': 'x',
    'package/C:/drive.js': 'x',
    'package/..\\climbs.js': 'x',
    '/package/absolute.js': 'x',
    'other/file.js': 'x',
    'package/link': { type: 'SymbolicLink', linkpath: '..' },
    'package/link/behind.js': 'x',
    'package/hard': { type: 'Link', linkpath: 'package/../../plugins.json' },
    'package/empty': { type: 'Directory', mode: 0o755 },
  } as const
  await install(page, makePackage({}, hostile))
  // The symbolic link is left out, so the file named below it gets an ordinary folder called
  // "link". Had the link been made, "behind.js" would have landed in the plugins folder itself.
  const own = ['TermsOfService.txt', 'empty', 'link', 'link/behind.js', 'main.js', 'package.json']
  expect(list()).toEqual(['faces', ...own.map(name => `faces/${name}`), 'plugins.json'].sort())
  // lstat does not follow links, so a link to a folder would not pass as a folder here.
  expect(lstatSync(path.join(plugins, 'faces', 'link')).isDirectory()).toBe(true)
})

test('an update takes the whole place of the old plug-in, or none of it', async () => {
  const page = await start()
  await install(page, makePackage({}, { 'package/old.js': 'old' }))
  // The files come from the disk and the plug-ins from memory. Comparing both later shows that
  // putPlugins keeps the old map when its write fails.
  const before = { files: list(), plugins: await page.ask('pluggable:getAllPlugins') }

  // A folder that is not empty keeps the new list out of its place.
  const file = path.join(plugins, 'plugins.json')
  const text = readFileSync(file, 'utf8')
  await rm(file)
  await mkdir(path.join(file, 'in the way'), { recursive: true })
  // Each try checks the package again, because an installation takes its work folder away even
  // when it fails.
  const update = async () => page.ask('pluggable:update', await check(page, makePackage({ version: '2.0.0' })), 'faces')
  expect(isLeft(await update())).toBe(true)
  await rm(file, { recursive: true })
  await writeFile(file, text)
  expect({ files: list(), plugins: await page.ask('pluggable:getAllPlugins') }).toEqual(before)

  // Old and new share a name, so the new record must replace the one marked for removal; otherwise
  // the next start would delete the update.
  expect(unwrap(await update())).toMatchObject({ version: '2.0.0', _active: true, _toUninstall: false })
  // The old folder is replaced as a whole; if the new files were only copied over it, "old.js"
  // would still be there.
  expect(readdirSync(path.join(plugins, 'faces'))).not.toContain('old.js')
  expect(unwrap(await (await start()).ask('pluggable:getAllPlugins'))).toHaveLength(1)
})

test.each([
  ['before the new files came', false],
  ['before the list knew of them', true],
])('an update that was cut off %s is taken back at the next start', async (_name, hasNewFiles) => {
  await install(await start(), makePackage())
  // Builds by hand what an interrupted update leaves: the old files set aside in a work folder,
  // the list still naming the old plug-in, and in the second case new files already in its place.
  const files = path.join(plugins, 'faces')
  const aside = path.join(plugins, 'temp', '1', 'replaced')
  await mkdir(aside, { recursive: true })
  await rename(files, path.join(aside, 'faces'))
  if (hasNewFiles) {
    await mkdir(files)
    await writeFile(path.join(files, 'new.js'), 'new')
  }
  const page = await start()
  expect(readdirSync(plugins)).toEqual(['faces', 'plugins.json'])
  // The list still describes the old version, so the old files must win over the new ones that had
  // arrived.
  expect(readdirSync(files)).not.toContain('new.js')
  expect(await page.serve('faces/main.js')).toBeDefined()
})

test('the designer reads the terms of the package, or those of an installed plug-in', async () => {
  const page = await start()
  await install(page, makePackage())
  // This package is checked but not installed, so its work folder stays and its terms can be read
  // by path, while the installed one is reached by its plugin address.
  const changed = await check(page, makePackage({}, { 'package/TermsOfService.txt': 'Use it differently.' }))
  const getTerms = (address: string) => page.ask('pluggable:getTermsOfService', address)
  expect(unwrap(await getTerms(changed))).toBe('Use it differently.')
  expect(unwrap(await getTerms('plugin://faces/main.js'))).toBe('Use it well.')
  const missing = { left: expect.stringMatching(/^failed to get TermsOfService of /) }
  expect(await getTerms('plugin://other/main.js')).toMatchObject(missing)
  expect(await getTerms(path.join(folders.root, 'none'))).toMatchObject(missing)
  // Nothing has installed the checked package, so its folder would stay until the next start; this
  // request clears it earlier.
  await page.ask('pluggable:deleteJunkFiles')
  expect(readdirSync(plugins)).toEqual(['faces', 'plugins.json'])
})

test('one designer answers one question, and a page that goes has refused', async () => {
  expect(await readRefusal(await start({ answer: false }))).toBe('Install cancelled')
  const page = await start({ answer: null })
  const first = readRefusal(page)
  // The question comes only after unpacking and verifying. Without this wait the second check
  // could overwrite the chosen file too early, or be the first to ask.
  await vi.waitFor(() => expect(page.asked).toHaveLength(1))
  expect(await readRefusal(page)).toMatch(/still to be accepted/)
  // The second check has failed without touching the first, which is still waiting. A page that
  // loads anew can't answer it, so the event counts as a refusal.
  page.window.emit('loaded')
  expect(await first).toBe('Install cancelled')
  expect(list()).toEqual(['plugins.json'])
})

/**
 * An accepted package would give its path as text, so a missing refusal fails the comparison and
 * shows what came instead.
 */
const readRefusal = (page: Page) => check(page, makePackage()).then(String, error => error.message as string)

test('a list of plug-ins is taken as far as it makes sense', async () => {
  await install(await start(), makePackage())
  const file = path.join(plugins, 'plugins.json')
  const { faces } = JSON.parse(readFileSync(file, 'utf8'))
  const others = [{ name: 'later', apiVersion: 3 }, { name: '..' }, { name: 'far', main: '../faces/main.js' }]
  // Spreading the array makes keys such as "0" and "1", which do no harm: the reader goes by the
  // name in each record. The stored false for "faces" does not last either, as each start works
  // out the state from the version. The record for version 3 is kept but inactive, while the
  // climbing name, the climbing main file and the null are dropped.
  const records = [{ _active: false }, ...others].map(change => ({ ...faces, ...change }))
  await writeFile(file, JSON.stringify({ ...records, 9: null }))
  const getStates = async ({ ask }: Page) =>
    unwrap(await ask('pluggable:getAllPlugins')).map(({ name, _active }) => [name, _active])
  expect(await getStates(await start())).toEqual([
    ['faces', true],
    ['later', false],
  ])

  // Half a list can't be parsed, and that fails before anything is written back. The application
  // starts without plug-ins, and the file keeps its text for someone to repair.
  await writeFile(file, '{"faces":')
  expect(await getStates(await start())).toEqual([])
  expect(readFileSync(file, 'utf8')).toBe('{"faces":')
})

test('the phone faces of our own plug-in follow the manifest of this version', async () => {
  const page = await start()
  const own = 'runtime/base/merged-manifest'
  const folder = { type: 'Directory', mode: 0o755 } as const
  // The package brings the empty folder along because the migration makes none. It has the default
  // version 2, which the migration asks for.
  await install(page, makePackage({ name: 'clockface' }, { [`package/${own}`]: folder }))
  await page.ask('pluggable:migratePlugin')
  const common = path.join(folders.root, 'tools', 'common')
  const [base, ...copies] = [
    path.join(common, 'base'),
    path.join(common, 'plugins'),
    path.join(plugins, 'clockface', own),
  ].map(place => readFileSync(path.join(place, 'AndroidManifest.xml'), 'utf8'))
  // Neither copy existed before, so equal texts show that both were written.
  expect(copies).toEqual([base, base])
})

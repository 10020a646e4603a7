import { EventEmitter } from 'node:events'
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import type { Message } from '../../share/types/hostRequests'
import type { TestBuildRequest } from '../../share/types/requests/testMode'
import { startBuildDWFAab } from '../build/buildPackage'
import { ProjectData } from '../data/projectData'
import { setTestRun } from '../data/testRun'
import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { createProjectFolders } from '../project/projectFixture'
import { readTestRun } from './readTestRun'
import { startTestMode } from './testMode'

vi.mock('../build/buildPackage', () => ({ startBuildDWFAab: vi.fn(), getDWFAabBuildState: () => false }))

let folders: Awaited<ReturnType<typeof createProjectFolders>>
const inRoot = (...names: string[]) => path.join(folders.root, ...names)

beforeAll(async () => {
  folders = await createProjectFolders()
  const files = {
    'faces/a/Tide.olz': 'normal_watchface',
    'faces/Moon.olz': 'normal_watchface',
    'faces/Secret.olz': 'encrypt_watchface',
    'faces/Shout.OLZ': 'normal_watchface',
    'faces/b/c/tide.olz': 'normal_watchface',
    'faces/b/tide2.olz': 'normal_watchface',
    'faces/notes.txt': 'normal_watchface',
  }
  for (const [name, trailer] of Object.entries(files)) {
    await mkdir(path.dirname(inRoot(name)), { recursive: true })
    await writeFile(inRoot(name), `an archive, ${trailer}`)
  }
  await mkdir(inRoot('empty'))
  await mkdir(inRoot('out'))
})
afterEach(() => {
  process.exitCode = undefined
  setTestRun(undefined)
})
afterAll(() => folders.remove())

const read = (...switches: string[]) => readTestRun({ argv: ['node', 'main.js', ...switches], folder: folders.root })

test('plain projects are found in every folder, and each has a name of its own', async () => {
  const run = await read('--test', '--olz=faces', '--out=out', '--build')
  const found = run?.projects.map(({ file, outputName }) => [path.relative(inRoot('faces'), file), outputName])
  expect(found).toEqual([
    ['Moon.olz', 'Moon'],
    ['a/Tide.olz', 'Tide'],
    ['b/c/tide.olz', 'tide3'],
    ['b/tide2.olz', 'tide2'],
  ])
  expect(run).toMatchObject({ withBuild: true, outputFolder: inRoot('out') })
  expect(await read('--test', '--olz=faces/Moon.olz', '--out=out')).toMatchObject({ projects: [{}], withBuild: false })
})

test.each([
  [['--olz=faces', '--out=out'], 'an ordinary start'],
  [['--test', '--olz=empty', '--out=out'], 'an ordinary start'],
  [['--test'], 'refused'],
  [['--test', '--olz=gone', '--out=out'], 'refused'],
  [['--test', '--olz=faces', '--out=gone'], 'refused'],
  [['--test', '--olz=faces', '--out=faces/Moon.olz'], 'refused'],
])('%j is %s', async (switches, expected) => {
  const result = await read(...switches).then(
    run => run ?? 'an ordinary start',
    () => 'refused',
  )
  expect(result).toBe(expected)
})

/** Starts a run and stands for the page. */
async function start(...switches: string[]) {
  setTestRun(await read('--test', '--out=out', ...switches))
  const handlers = new Map<string, Message>()
  const add = (name: string, handler: Message) => void handlers.set(name, handler)
  const pushed: unknown[][] = []
  const server = { onSync: add, onAsync: add, push: (...message: unknown[]) => void pushed.push(message) }
  const window = new EventEmitter()
  const closed = vi.fn()
  window.on('close-request', closed)
  startTestMode(server as unknown as AppServer, window as MainWindow)
  return {
    window,
    closed,
    ask: (name: string, ...args: unknown[]) => handlers.get(name)?.(...args),
    /** The messages since the last call, with the names of the projects. */
    take: () =>
      pushed.splice(0).map(([name, value]) => [name, typeof value === 'string' ? path.basename(value) : value]),
  }
}
const open = (name: string) => [channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT, name]

test('one project follows the other, and the results lie side by side', async () => {
  const { ask, take, closed } = await start('--olz=faces/a')
  expect(ask(channel.IPC_MESSAGE_TEST_MODE_GET_TEST_MODE)).toBe(true)
  await ask(channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT, { captureImages: {}, xml: 'too early' })
  expect([take(), process.exitCode]).toEqual([[], 1])
  ask(channel.IPC_MESSAGE_TEST_MODE_READY)
  expect(take()).toEqual([open('Tide.olz')])
  expect(ProjectData.getDirectOpenProjectPath()).toBe(inRoot('faces/a/Tide.olz'))
  expect(await ask(channel.IPC_MESSAGE_TEST_MODE_START_BUILD, {})).toBe(true)
  expect(take()).toEqual([[channel.IPC_MESSAGE_TEST_MODE_END_BUILD, true]])
  expect(startBuildDWFAab).not.toHaveBeenCalled()

  const captureImages = { preview: inRoot('1.png'), aod: inRoot('2.png') }
  await Promise.all(Object.entries(captureImages).map(([kind, file]) => writeFile(file, kind)))
  await writeFile(inRoot('out', 'Tide.xml'), 'of the last run')
  await ask(channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT, { captureImages, xml: '<WatchFace/>' })
  expect(await readdir(inRoot('out'))).toEqual(['Tide.aod.png', 'Tide.preview.png', 'Tide.xml'])
  expect(await readFile(inRoot('out', 'Tide.xml'), 'utf8')).toBe('<WatchFace/>')
  expect(await readFile(inRoot('out', 'Tide.aod.png'), 'utf8')).toBe('aod')
  expect(closed).toHaveBeenCalledOnce()
  expect(process.exitCode).toBe(0)
})

test.each([
  ['the page reports a failure', { captureImages: {}, xml: '<WatchFace/>', failures: ['no picture'] }],
  ['a picture is missing', { captureImages: { preview: '/gone.png' }, xml: '<WatchFace/>' }],
  ['there is no document', { captureImages: {}, xml: '' }],
])('the run goes on and fails at its end when %s', async (_name, output) => {
  const { ask, take, closed } = await start('--olz=faces/b')
  ask(channel.IPC_MESSAGE_TEST_MODE_READY)
  await ask(channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT, output)
  expect(take()).toEqual([open('tide.olz'), open('tide2.olz')])
  await ask(channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT, { captureImages: {}, xml: '<WatchFace/>' })
  expect(closed).toHaveBeenCalledOnce()
  expect(process.exitCode).toBe(1)
})

test('a page that crashes costs one project, and the run ends when it does nothing else', async () => {
  const { ask, take, closed, window } = await start('--olz=faces')
  ask(channel.IPC_MESSAGE_TEST_MODE_READY)
  window.emit('crashed')
  ask(channel.IPC_MESSAGE_TEST_MODE_READY)
  expect(take()).toEqual([open('Moon.olz'), open('Tide.olz')])
  window.emit('crashed')
  expect(closed).not.toHaveBeenCalled()
  window.emit('crashed')
  expect(closed).toHaveBeenCalledOnce()
  expect(process.exitCode).toBe(1)
})

test("packages are signed with the host's own key, and a second one of a name gets a number", async () => {
  const { ask, take } = await start('--olz=faces', '--build')
  ask(channel.IPC_MESSAGE_TEST_MODE_READY)
  take()
  const request = { packageName: 'com.tide' } as TestBuildRequest
  await ask(channel.IPC_MESSAGE_TEST_MODE_START_BUILD, request)
  vi.mocked(startBuildDWFAab).mockRejectedValueOnce(new Error('no luck'))
  await ask(channel.IPC_MESSAGE_TEST_MODE_START_BUILD, request)
  expect(take().map(([, succeeded]) => succeeded)).toEqual([true, false])
  const built = vi.mocked(startBuildDWFAab).mock.calls.map(([data]) => data)
  expect(built.map(({ artifactPath }) => path.relative(folders.root, artifactPath))).toEqual([
    'out/com.tide.aab',
    'out/com.tide2.aab',
  ])
  expect(built[0]).toMatchObject({ buildKeyAlias: 'androiddebugkey', locationPath: inRoot('out') })
})

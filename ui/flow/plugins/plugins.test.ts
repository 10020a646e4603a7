import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { providePageImages } from '../../../scripts/pageImages'
import { IPC_MESSAGE_ADB_PUSH, IPC_MESSAGE_COPY_FILE } from '../../../share/constant/ipcMessages'
import type { Plugin } from '../../../share/types/plugin'
import type { AdbCommand, ElementHandle, PluginObjects, ProjectSettingBucket } from '../../../share/types/pluginCode'
import { left, right } from '../../../share/util/either'
import { provideHost } from '../../desktop/hostMessages'
import { undo } from '../../store/history'
import { setPluginList } from '../../store/plugin'
import { getDialogInfo } from '../../store/select/editor'
import { getCurrentProjectSettingBucket, getCustomProjectSettingBuckets } from '../../store/select/plugins'
import { describeTree, getFaceScene, makeStore, openTestFace } from '../../store/testStore'
import { startTestApp } from '../testApp'
import * as activations from './activations'
import { createImage, createRectangle } from './elementHandles'
import { askEach, execute, executeSerial, register } from './extensions'
import { noteCall, takeHalted } from './haltedPlugin'
import { applyPluginChanges, installPluginFile, type PluginChange } from './managePlugins'
import { publishPluginObjects } from './pluginObjects'

const ONE_PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

test('extensions run by priority, each with the answer of the one before', async () => {
  for (const [name, priority] of [
    ['d', 5],
    ['b', 0],
    ['e', 5],
    ['a', -1],
  ] as const) {
    register('order', name, (text: string) => text + name, priority)
  }
  expect(await executeSerial('order', '')).toBe('abde')
  expect(execute('order', '-')).toEqual(['-a', '-b', '-d', '-e'])
  register('values', 'plain', 'A')
  register('values', 'function', (list: string[]) => [...list, 'B'])
  expect(await executeSerial('values', [])).toEqual(['A', 'B'])
  expect([executeSerial('nobody'), execute('nobody')]).toEqual([undefined, undefined])
})

test('extensions that fail or never answer keep nothing from the others', async () => {
  vi.useFakeTimers()
  try {
    register('each', 'failing', () => {
      throw new Error('It is broken')
    })
    register('each', 'silent', () => new Promise(() => {}))
    register('each', 'good', (text: string) => Promise.resolve(`${text}!`))
    const answers = askEach('each', 'closed')
    await vi.runAllTimersAsync()
    expect(await answers).toEqual([undefined, undefined, 'closed!'])
  } finally {
    vi.useRealTimers()
  }
})

test('a plug-in starts once, and again only where it has failed', async () => {
  const init = vi.fn()
  const importer = vi.fn().mockRejectedValueOnce(new Error('gone')).mockResolvedValue({ init })
  activations.setup({ importer })
  const plugin = { name: 'face', url: 'plugin://face/main.js', activationPoints: ['init'] } as Plugin
  activations.register(plugin)
  activations.register(plugin)
  await expect(activations.trigger('face', 'init')).rejects.toThrow('gone')
  await activations.trigger('face', 'init')
  await activations.trigger('face', 'init')
  expect([importer, init].map(called => called.mock.calls.length)).toEqual([2, 1])
})

test.each([
  ['blamed for a page that has come to a halt', [], 'face'],
  ['not blamed for one that was closed', ['pagehide'], undefined],
])('a plug-in that is still loading is %s', (_, events, blamed) => {
  const [page, stored] = [new EventTarget(), new Map<string, string>()]
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key),
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  })
  void noteCall('face', () => new Promise(() => {}))
  for (const event of events) {
    page.dispatchEvent(new Event(event))
  }
  expect(takeHalted()).toBe(blamed)
  vi.unstubAllGlobals()
})

test('a plug-in reads and changes what it has made, also an image that is still being copied', async () => {
  providePageImages()
  const folder = mkdtempSync(path.join(tmpdir(), 'plugin-image-'))
  const file = path.join(folder, 'moon.png')
  writeFileSync(file, ONE_PIXEL)
  const app = startTestApp({ [IPC_MESSAGE_COPY_FILE]: file => `file://${file}` })
  const { store } = app
  openTestFace([], [], store)

  const image = createImage(store, file)
  image.setPosition({ x: 5, y: 6 })
  image.setAdjustmentColor({ h: 10, s: 20, l: 30, a: 1 })
  expect(() => image.getPosition()).toThrow()
  const rectangle = createRectangle(store)
  rectangle.setDimension({ w: 80, h: 60 })
  rectangle.setPivotPosition({ x: 0, y: 100 })
  rectangle.setRotation(90)
  rectangle.setPosition({ x: 1, y: 2 })
  const read = (handle: ElementHandle) => [handle.getPosition(), handle.getDimension(), handle.getRotation()]
  const placed = [{ x: 1, y: 2 }, { w: 80, h: 60 }, 90]
  expect([...read(rectangle), rectangle.getPivotPosition()]).toEqual([...placed, { x: 0, y: 100 }])

  await app.until(() => image.id !== '')
  expect([...read(image), image.getAdjustmentColor()]).toEqual([
    { x: 5, y: 6 },
    { w: 1, h: 1 },
    0,
    { h: 10, s: 20, l: 30, a: 1 },
  ])
  expect(read(rectangle)).toEqual(placed)
  expect(describeTree(getFaceScene(store))).toBe('Rectangle 1 moon')
  store.dispatch(undo())
  expect(() => image.getRotation()).toThrow()
  expect(read(rectangle)).toEqual(placed)
  app.stop()
  rmSync(folder, { recursive: true })
})

test('the objects of plug-ins follow the state, and say in words what fails', async () => {
  const store = makeStore()
  publishPluginObjects(store)
  const { olzSetting, olzUI, olzUtil } = globalThis as unknown as PluginObjects
  olzSetting.setDeviceSize(300, 200)
  expect(olzSetting.getDeviceSize()).toEqual({ width: 300, height: 200 })
  for (const [id, name] of ['a1', 'b1', 'a2']) {
    olzSetting.addSettingBucket({ id, name } as ProjectSettingBucket)
  }
  expect(getCustomProjectSettingBuckets(store.getState()).map(({ id, name }) => id + name)).toEqual(['b1', 'a2'])
  olzUI.openCustomDialog()
  const content = { text: 'text content', icon: 'Warning' }
  expect(getDialogInfo('CustomDialog')(store.getState())?.options).toEqual({ title: 'title', content })

  const end = provideHost({
    [IPC_MESSAGE_ADB_PUSH]: (...words) => {
      throw new Error(words.join())
    },
  })
  const push = { command: 'push', deviceId: 'watch', src: 'here', dst: 'there' } as const
  await expect(olzUtil.sendADBCommand(push)).rejects.toBe('watch,here,there')
  await expect(olzUtil.sendADBCommand({ deviceId: 'watch' } as AdbCommand)).rejects.toBe('Not supported type')
  end()
})

test('a plug-in brings kinds of project, and cannot claim the usual watch face', () => {
  const store = makeStore()
  publishPluginObjects(store)
  const { olzSetting } = globalThis as unknown as PluginObjects
  for (const size of [450, 454]) {
    const place = { width: size, height: size, shape: 'circle', profile: 'watch' } as const
    olzSetting.addSettingBucket({ id: String(size), name: 'Round', pluginName: 'round', ...place })
  }
  const getKind = () => getCurrentProjectSettingBucket(store.getState())?.id
  expect(getKind()).toBeUndefined()
  olzSetting.setDeviceSize(454, 454)
  expect(getKind()).toBe('454')
})

/** The name in the package's manifest decides, whatever the path contains. */
const add = (name: string): PluginChange => ({ name, status: 'INSTALL', path: `/clockface/${name}.olzplugin` })
const remove = (name: string): PluginChange => ({ name, status: 'UNINSTALL' })

test.each<[string, PluginChange[], string[], string, boolean]>([
  [
    'a new one starts at once',
    [add('clockface2')],
    ['install clockface2', 'init clockface2'],
    'Install Success',
    false,
  ],
  ['an update waits for a reload', [add('clockface')], ['update clockface'], 'Install Success', true],
  ['a removal', [remove('old')], ['deinit old', 'uninstall old'], 'Uninstall Success', true],
  [
    'a removal that its plug-in objects to, and a new one',
    [add('new'), remove('broken')],
    ['deinit broken', 'uninstall broken', 'install new', 'init new'],
    'Install & Uninstall Success',
    true,
  ],
  [
    'one that does not start, and another',
    [add('broken2'), add('another')],
    ['install broken2', 'init broken2', 'install another', 'init another'],
    '"broken2" is installed but does not start: init of broken2',
    false,
  ],
  ['what the host refuses', [add('gone'), remove('broken')], ['deinit broken', 'uninstall broken'], 'gone', true],
  ['nothing', [remove('never installed'), { name: 'old', status: 'INSTALL' }], [], '', false],
])('changes of plug-ins: %s', async (_name, changes, steps, message, reloads) => {
  const installed = ['clockface', 'old', 'broken'].map(make)
  activations.setup({ importer: async (_url, name) => ({ init: start('init', name), deinit: start('deinit', name) }) })
  installed.forEach(activations.register)
  const getName = (file: string) => path.basename(file, '.olzplugin')
  const end = provideHost({
    'pluggable:getManifestInfo': file => (getName(file) === 'gone' ? left('gone') : right(make(getName(file)))),
    'pluggable:install': file => answer('install', getName(file)),
    'pluggable:update': (_file, name) => answer('update', name),
    'pluggable:uninstall': name => answer('uninstall', name) && right(true),
    'pluggable:getAllPlugins': () => right(installed),
  })
  const store = makeStore()
  store.dispatch(setPluginList({ pluginList: installed }))
  await applyPluginChanges(store, changes)
  end()
  expect(done.splice(0)).toEqual(steps)
  const notice = getDialogInfo('NoticeDialog')(store.getState())?.options
  expect([notice?.msg ?? '', !!notice?.handleClose]).toEqual([message, reloads])

  // A project may have been opened meanwhile.
  const reload = vi.fn()
  vi.stubGlobal('removeEventListener', vi.fn())
  vi.stubGlobal('navigation', { removeEventListener: vi.fn() })
  for (const hash of ['#/editor', '#/']) {
    vi.stubGlobal('location', { hash, reload: () => reload(hash) })
    notice?.handleClose?.(true)
  }
  vi.unstubAllGlobals()
  expect(reload.mock.calls).toEqual(reloads ? [['#/']] : [])
})

test.each([
  ['is open', '#/editor', 0],
  ['opens during the check', '#/', 1],
])('no plug-in is installed while a project %s', async (_name, hash, checks) => {
  const place = { hash }
  vi.stubGlobal('location', place)
  const check = vi.fn(() => {
    place.hash = '#/editor'
    return right('/temp/new.olzplugin')
  })
  const install = vi.fn(() => right(make('new')))
  const end = provideHost({
    'pluggable:checkPluginCompatibility': check,
    'pluggable:getManifestInfo': () => right(make('new')),
    'pluggable:install': install,
  })
  const store = makeStore()
  await installPluginFile(store, '/new.olzplugin')
  end()
  vi.unstubAllGlobals()
  expect([check, install].map(called => called.mock.calls.length)).toEqual([checks, 0])
  const warning = getDialogInfo('WarningDialog')(store.getState())?.options
  expect(warning?.msg).toBe('Close project in order to install plugin')
})

const done: string[] = []
const make = (name: string) => ({ name, _active: true, url: name, activationPoints: ['init', 'deinit'] }) as Plugin
function answer(step: string, name: string) {
  done.push(`${step} ${name}`)
  return right(make(name))
}
const start = (point: string, name: string) => () => {
  answer(point, name)
  if (name.startsWith('broken')) {
    throw new Error(`${point} of ${name}`)
  }
}

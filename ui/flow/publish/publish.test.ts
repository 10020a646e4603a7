import { DOMImplementation } from '@xmldom/xmldom'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import * as channel from '../../../share/constant/ipcMessages'
import type { BuildRequest } from '../../../share/types/build'
import { left, right } from '../../../share/util/either'
import { createNewTextElement } from '../../model/creation/textMakers'
import { setStyleRes } from '../../model/styles/elementStyles'
import { TextElement } from '../../model/templates/elementTemplates'
import { DefaultBitmapFont } from '../../model/templates/properties'
import { make } from '../../model/testScene'
import { createNewKeyStoreComplete, initBuildInfo, startBuild } from '../../store/build'
import { checkRODState, setRunOnDeviceState } from '../../store/editor/editor'
import { newProject, runMemoryFootPrint, sendSelectedDevice, updateDevices } from '../../store/projects'
import { getCaptureResult } from '../../store/select/editor'
import { addNewElement, addShape } from '../../store/watchface/newLayers'
import { add, register } from '../plugins/extensions'
import { makeProjectData } from '../project/projectDocument'
import { startTestApp, type TestApp } from '../testApp'

const build = vi.fn((_request: BuildRequest) => true)
const copyFonts = vi.fn()
const device = { id: 'watch', exposable: true }
let results = ['Launch Complete']
const answers = {
  [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: () => true,
  [channel.IPC_MESSAGE_COPY_SYSTEM_FONTS]: copyFonts,
  [channel.IPC_MESSAGE_START_BUILD]: build,
  [channel.IPC_MESSAGE_SELECT_DEVICE]: () => 'success' as const,
  [channel.IPC_MESSAGE_GET_PROCESSING_STATE]: () => results.length > 1 && results.shift() !== undefined,
  [channel.IPC_MESSAGE_GET_PROCESSING_RESULT]: () => results[0] ?? '',
  [channel.IPC_MESSAGE_START_MEMORY_FOOT_PRINT]: () => right({ javaPath: 'java', buildPath: '/build' }),
  [channel.IPC_MESSAGE_END_MEMORY_FOOT_PRINT]: () => right(true as const),
}

let app: TestApp
beforeAll(() => {
  vi.stubGlobal('document', { implementation: new DOMImplementation() })
})
afterAll(() => vi.unstubAllGlobals())
beforeEach(() => {
  build.mockClear()
  start(answers)
})
afterEach(() => app.stop())

function start(given: Parameters<typeof startTestApp>[0]) {
  app?.stop()
  app = startTestApp(given)
  app.store.dispatch(newProject({ projectName: 'Face', workspacePath: '/faces' }))
  app.store.dispatch(addShape({ shape: 'Rectangle' }))
}
async function publish(rememberPassword = false) {
  const form = { ...app.store.getState().build, buildKeyPassword: 'key', buildKeyStorePassword: 'store' }
  app.store.dispatch(startBuild({ ...form, rememberPassword }))
}
const getPasswords = ({ build }: ReturnType<TestApp['store']['getState']>) =>
  build.buildKeyPassword + build.buildKeyStorePassword

test('a face is written as it was when the pictures of its styles were taken', async () => {
  const { store } = app
  const element = make('Dial')
  Object.assign(element.categories.image?.properties.image ?? {}, { value: '/one.png' })
  setStyleRes(element, { name: 'two', path: '/two.png' })
  store.dispatch(addNewElement({ element }))
  let isEdited = false
  store.subscribe(() => {
    if (!isEdited && getCaptureResult(store.getState())) {
      isEdited = true
      store.dispatch(addShape({ shape: 'Ellipse' }))
    }
  })
  await publish()
  await vi.waitFor(() => expect(build).toHaveBeenCalled())
  expect([isEdited, build.mock.lastCall?.[0].xml.includes('<Ellipse')]).toEqual([true, false])
})

test('a face is published with its texts and fonts, and passwords stay only where the designer wants it', async () => {
  const ttf = { type: 'system', value: 'Oswald-Bold', name: 'Oswald-Bold' } as const
  app.store.dispatch(addNewElement({ element: createNewTextElement(TextElement, { ttf, bitmap: DefaultBitmapFont }) }))
  await publish()
  expect(app.store.getState().build.isBuilding).toBe(true)
  await app.until(state => build.mock.calls.length === 1 && getPasswords(state) === '')
  const [request] = build.mock.calls[0] ?? []
  expect(request).toMatchObject({
    xml: expect.stringContaining('<PartDraw'),
    userStringResources: { default: { app_name: 'Face', watchface_title: 'Face', title_runtime: 'Module Runtime' } },
    buildKeyPassword: 'key',
  })
  expect(request).not.toHaveProperty('rememberPassword')
  expect(copyFonts).toHaveBeenCalledWith({ 'Oswald-Bold': 'Oswald-Bold.ttf' })
  await publish(true)
  await vi.waitFor(() => expect(build).toHaveBeenCalledTimes(2))
  expect(getPasswords(app.store.getState())).toBe('keystore')
  expect(JSON.stringify(makeProjectData(app.store.getState()))).not.toMatch(/:"(key|store)"/)
})

test('a new key leaves the one of the last package alone, because its form can be cancelled', () => {
  const old = { buildKeyStorePath: '', buildKeyStorePassword: 'store', buildKeyPassword: 'key' }
  const made = {
    buildKeyStorePath: '/new.jks',
    buildKeyStorePassword: 'new',
    buildKeyAlias: 'a',
    buildKeyPassword: 'new',
  }
  app.store.dispatch(initBuildInfo(old))
  app.store.dispatch(createNewKeyStoreComplete({ result: { result: 'success', ...made } }))
  expect(app.store.getState().build).toMatchObject({ ...old, createNewKeyStoreResult: { result: 'success' } })
})

test("what is refused or fails before the host begins ends the dialog's wait, and forgets the passwords", async () => {
  build.mockReturnValueOnce(false)
  await publish()
  await app.until(state => state.build.buildResult.message === 'Building in progress.' && getPasswords(state) === '')
  start({ ...answers, [channel.IPC_MESSAGE_RESIZE_STYLE_ICONS]: () => Promise.reject(new Error('no disk')) })
  await publish()
  await app.until(state => state.build.buildResult.message === 'no disk' && getPasswords(state) === '')
  expect(app.store.getState().build.isBuilding).toBe(false)

  build.mockClear()
  const openOther = () => void app.store.dispatch(newProject({ projectName: 'Other', workspacePath: '/faces' }))
  start({ ...answers, [channel.IPC_MESSAGE_RESIZE_STYLE_ICONS]: openOther })
  await publish()
  await app.until(state => state.build.buildResult.message === 'The project was closed before it was published.')
  expect(build).not.toHaveBeenCalled()
})

test('a project that is opened from outside does not go to the watch in place of the one before', async () => {
  const run = vi.fn(() => 'success' as const)
  const convert = vi.fn()
  start({ ...answers, [channel.IPC_MESSAGE_SELECT_DEVICE]: run, [channel.IPC_MESSAGE_RESIZE_STYLE_ICONS]: convert })
  convert.mockImplementationOnce(() => {
    app.store.dispatch(newProject({ projectName: 'Other', workspacePath: '/faces' }))
  })
  app.store.dispatch(sendSelectedDevice({ device, cmd: 'runOnDevice' }))
  await app.until(({ projects }) => projects.projectName === 'Other')
  // The next run comes after whatever is left of the first.
  app.store.dispatch(sendSelectedDevice({ device, cmd: 'runOnDevice' }))
  await vi.waitFor(() => expect(run).toHaveBeenCalled())
  expect([convert.mock.calls.length, run.mock.calls.length]).toEqual([2, 1])
})

test.each([
  ['shows its result', ['', '', 'Launch Complete'], 'Launch Complete'],
  ['that was cancelled ends without a word', ['Run On Device Canceled'], undefined],
])('a run on a device %s', async (_title, given, shown) => {
  results = given
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  try {
    app.store.dispatch(setRunOnDeviceState(true))
    app.store.dispatch(sendSelectedDevice({ device, cmd: 'runOnDevice' }))
    const isAtWork = () => app.store.getState().editor.runOnDeviceProcessing
    while (isAtWork()) {
      await vi.advanceTimersByTimeAsync(3000)
    }
    await vi.advanceTimersByTimeAsync(0)
  } finally {
    vi.useRealTimers()
  }
  const { dialogInfos, runOnDeviceResult } = app.store.getState().editor
  expect([dialogInfos.RunOnDeviceResultDialog?.visibility, runOnDeviceResult]).toEqual([shown && true, shown ?? ''])
})

test('plug-ins rule devices out, and say why', async () => {
  const answer = [{ id: 'phone', filteredReason: 'too old' }, { id: 'x' }]
  const [phone, tablet] = [
    { ...device, id: 'phone' },
    { ...device, id: 'tablet' },
  ]
  let answerFirst = (_answer: unknown) => {}
  const first = new Promise(resolve => {
    answerFirst = resolve
  })
  register('onRunOnDeviceFilter', 'test', (ids: string[]) => (ids.length === 1 ? first : answer))
  register('onRunOnDeviceFilter', 'other', (ids: string[]) => ids.flatMap(id => (id === 'tablet' ? { id } : [])))
  app.store.dispatch(updateDevices({ deviceList: [device] }))
  app.store.dispatch(updateDevices({ deviceList: [device, phone, tablet] }))
  await app.until(({ projects }) => projects.connectedDeviceList.length === 3)
  answerFirst([])
  await new Promise(resolve => setTimeout(resolve))
  expect(app.store.getState().projects.connectedDeviceList).toEqual([
    device,
    { ...phone, isFiltered: true, filteredReason: 'too old' },
    { ...tablet, isFiltered: true },
  ])
  add('onRunOnDeviceFilter')
})

test('a watch that is chosen right after its phone tells its result once', async () => {
  const getResult = vi.fn(() => 'Launch Complete')
  start({ ...answers, [channel.IPC_MESSAGE_GET_PROCESSING_RESULT]: getResult })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  try {
    app.store.dispatch(checkRODState(3000))
    await vi.advanceTimersByTimeAsync(1000)
    app.store.dispatch(checkRODState(3000))
    await vi.advanceTimersByTimeAsync(9000)
  } finally {
    vi.useRealTimers()
  }
  expect(getResult).toHaveBeenCalledOnce()
})

test('a diagnosis always ends with its dialog', async () => {
  const diagnose = async () => {
    app.store.dispatch(runMemoryFootPrint())
    await app.until(({ editor }) => !editor.memoryFootPrintProcessing && !!editor.dialogInfos.CustomDialog)
    return app.store.getState().editor.dialogInfos.CustomDialog?.options?.content
  }
  expect(await diagnose()).toEqual({ diagnosis: undefined })
  register('runMemoryFootPrint', 'test', ({ schemaVersion }: { schemaVersion: number }) => {
    throw new Error(`version ${schemaVersion}`)
  })
  start(answers)
  expect(await diagnose()).toEqual({ diagnosis: { error: 'version 1' } })
  add('runMemoryFootPrint')
  start({ ...answers, [channel.IPC_MESSAGE_START_MEMORY_FOOT_PRINT]: () => left('START is failed') })
  expect(await diagnose()).toEqual({ text: 'Failed to run memory footprint. START is failed', icon: 'Error' })
})

test.each([
  [
    'in the next project',
    undefined,
    () => app.store.dispatch(newProject({ projectName: 'Next', workspacePath: '/faces' })),
  ],
  ['in the launcher', { hash: '#/editor' }, () => vi.stubGlobal('location', { hash: '#/dashboard/recent' })],
])('a diagnosis says nothing %s', async (_place, location, leave) => {
  vi.stubGlobal('location', location)
  const end = vi.fn(() => right(true as const))
  start({ ...answers, [channel.IPC_MESSAGE_END_MEMORY_FOOT_PRINT]: end })
  register('runMemoryFootPrint', 'test', () => void leave())
  app.store.dispatch(runMemoryFootPrint())
  await vi.waitFor(() => expect(end).toHaveBeenCalled())
  await new Promise(resolve => setTimeout(resolve))
  expect(app.store.getState().editor.dialogInfos.CustomDialog).toBeUndefined()
  add('runMemoryFootPrint')
  vi.stubGlobal('location', undefined)
})

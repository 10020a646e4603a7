import { DOMImplementation } from '@xmldom/xmldom'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import * as channel from '../../../share/constant/ipcMessages'
import type { BuildRequest, BuildResult } from '../../../share/types/build'
import type { SaveLocationReply } from '../../../share/types/project'
import { updateElementProperty } from '../../model/elements/elementProperties'
import { setStyleRes } from '../../model/styles/elementStyles'
import { make } from '../../model/testScene'
import { buildProgress, publishProject } from '../../store/build'
import { closeDialog, openDialog } from '../../store/dialogs'
import { newProject, setSaveLocation } from '../../store/projects'
import { getBuildResultData, isBuildAtWork } from '../../store/select/build'
import { getCaptureResult, getDialogInfo, getDialogVisibility, getNotice } from '../../store/select/editor'
import { getSavedState } from '../../store/select/projects'
import { addNewElement, addShape, pasteElementsOfClipboard } from '../../store/watchface/newLayers'
import { getProjectJSONHash, makeProjectData } from '../project/projectDocument'
import { startTestApp, type TestApp } from '../testApp'

let app: TestApp
let savedText = ''
let chosen: SaveLocationReply | false
let result: BuildResult
const save = vi.fn()
const build = vi.fn((_request: BuildRequest) => {
  app.store.dispatch(buildProgress({ progress: 100 }))
  return true
})

beforeAll(() => {
  vi.stubGlobal('document', { implementation: new DOMImplementation() })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
})
afterAll(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})
beforeEach(() => {
  result = { result: 'success', apkPath: '/build/face.aab', pkgName: 'com.face' }
  save.mockReset().mockReturnValue({ saveProjectPath: '/faces/Face.olz', message: '' })
  build.mockClear()
  app = startTestApp({
    [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: (text: string) => {
      savedText = text
      return true
    },
    [channel.IPC_MESSAGE_SAVE_PROJECT]: save,
    [channel.IPC_MESSAGE_CHECK_WRITABLE_FILE]: () => true,
    [channel.IPC_MESSAGE_GET_NEW_SAVE_LOCATION]: () => chosen,
    [channel.IPC_MESSAGE_SEPARATE_PATH]: () => ({ parentDir: '/faces', filename: 'Face' }),
    [channel.IPC_MESSAGE_START_BUILD]: build,
    [channel.IPC_MESSAGE_GET_BUILD_RESULT]: () => result,
    [channel.IPC_MESSAGE_GET_PROJECT_FILEPATH]: () => 'file:///copy',
    'util:missing-files': files => [...files],
  })
  app.store.dispatch(newProject({ projectName: 'Face', workspacePath: '/faces' }))
  app.store.dispatch(addShape({ shape: 'Rectangle' }))
})
afterEach(() => app.stop())

async function publish() {
  const { store } = app
  store.dispatch(openDialog('BuildDialog'))
  const keys = { buildKeyStorePath: '/key.jks', buildKeyStorePassword: 'secret', buildKeyAlias: 'key0' }
  const typed = { buildKeyPassword: 'secret', appVersionCode: 7, watchType: 'Digital', previewImageTime: '09:41:00' }
  store.dispatch(publishProject({ ...store.getState().build, ...keys, ...typed }))
  expect(isBuildAtWork(store.getState())).toBe(true)
}
async function finish() {
  while (isBuildAtWork(app.store.getState()) || !getBuildResultData(app.store.getState()).result) {
    await vi.advanceTimersByTimeAsync(1000)
  }
  await vi.advanceTimersByTimeAsync(0)
  return {
    isFormOpen: getDialogVisibility('BuildDialog')(app.store.getState()),
    warning: getDialogInfo('WarningDialog')(app.store.getState())?.options?.msg,
  }
}

test('the saved project is the published one, without its passwords, and closing it has nothing to save', async () => {
  await publish()
  expect(await finish()).toEqual({ isFormOpen: false, warning: undefined })
  expect(build.mock.calls[0]?.[0]).toMatchObject({ appVersionCode: 7, buildKeyPassword: 'secret' })
  expect(build.mock.calls[0]?.[0].xml).toContain(
    '"CLOCK_TYPE" value="DIGITAL"/><Metadata key="PREVIEW_TIME" value="09:41:00"',
  )
  expect(JSON.parse(savedText).buildData).toMatchObject({ appVersionCode: 7, isBuilding: false, buildKeyPassword: '' })
  expect(savedText).not.toContain('secret')
  const state = app.store.getState()
  expect(getProjectJSONHash(makeProjectData(state))).toBe(getSavedState(state))
  expect(state.persistence.keyStoreInfo).toEqual({ keyStorePath: '/key.jks', keyAlias: 'key0' })
})

test('what is edited while the project is saved is in the package and in the file', async () => {
  save.mockImplementationOnce(async () => {
    app.store.dispatch(addShape({ shape: 'Ellipse' }))
    return { saveProjectPath: '/faces/Face.olz', message: '' }
  })
  await publish()
  await finish()
  expect([save.mock.calls.length, build.mock.calls[0]?.[0].xml.includes('<Ellipse')]).toEqual([2, true])
  const state = app.store.getState()
  expect(getProjectJSONHash(makeProjectData(state))).toBe(getSavedState(state))
})

test('a failure is told whenever it comes, also when the form is closed, and a failed save does not keep from building', async () => {
  save.mockReturnValue({ message: 'ENOSPC' })
  result = { result: 'fail', message: 'the key does not fit' }
  await publish()
  app.store.dispatch(closeDialog('BuildDialog'))
  expect(await finish()).toEqual({ isFormOpen: false, warning: 'the key does not fit' })
  app.store.dispatch(closeDialog('WarningDialog'))
  build.mockReturnValueOnce(false)
  await publish()
  expect(await finish()).toEqual({ isFormOpen: true, warning: 'Building in progress.' })
})

test('the designer reads which layers of the package lack a picture, also where its build has failed', async () => {
  const hand = make('Hour hand')
  updateElementProperty(hand, 'image', 'image', 'file:///copy/hour.png')
  app.store.dispatch(pasteElementsOfClipboard({ content: JSON.stringify([hand]) }))
  await publish()
  expect((await finish()).warning).toContain('missing from: "Hour hand')
  expect(getNotice(app.store.getState())).toBe('Published face.aab in /build')
  app.store.dispatch(closeDialog('WarningDialog'))
  result = { result: 'fail', message: 'chunk 49444154 is too large' }
  await publish()
  expect((await finish()).warning).toMatch(/missing from: "Hour hand.*\n\nchunk/)
})

test('the designer reads that the wearer has no styles to choose from, because their pictures can not be taken', async () => {
  const dial = make('Dial')
  updateElementProperty(dial, 'image', 'image', 'file:///copy/one.png')
  setStyleRes(dial, { name: 'two', path: 'file:///copy/two.png' })
  app.store.dispatch(addNewElement({ element: dial }))
  await publish()
  expect((await finish()).warning).toContain('can not choose among its styles')
  expect(build.mock.calls[0]?.[0].xml).not.toContain('ListConfiguration')
})

test('a sample is published from a place of its own, and not at all without one', async () => {
  const { store } = app
  store.dispatch(setSaveLocation({ workspacePath: '/tools/olz_samples' }))
  chosen = false
  await publish()
  await app.until(state => !isBuildAtWork(state))
  expect(getDialogVisibility('BuildDialog')(store.getState())).toBe(true)
  expect(build).not.toHaveBeenCalled()
  chosen = { state: 'VALID', projectName: 'Face', saveLocation: '/faces' }
  await publish()
  expect(await finish()).toEqual({ isFormOpen: false, warning: undefined })
})

test('a project that is opened while another one is saved for its package is not published in its place', async () => {
  save.mockReturnValue(new Promise(() => {}))
  await publish()
  await vi.waitFor(() => expect(save).toHaveBeenCalled())
  app.store.dispatch(newProject({ projectName: 'Next', workspacePath: '/faces' }))
  await app.until(state => !isBuildAtWork(state))
  expect(getDialogInfo('WarningDialog')(app.store.getState())?.options?.msg).toContain('closed before')
  expect(build).not.toHaveBeenCalled()
})

test('the next project is published after the last one, and its form stays open when that is done', async () => {
  const { store } = app
  build.mockReturnValueOnce(true)
  await publish()
  await vi.waitFor(() => expect(build).toHaveBeenCalled())
  await app.create({ projectName: 'Next', workspacePath: '/faces' })
  store.dispatch(openDialog('BuildDialog'))
  expect(isBuildAtWork(store.getState())).toBe(true)
  store.dispatch(buildProgress({ progress: 100 }))
  expect(await finish()).toEqual({ isFormOpen: true, warning: undefined })
})

test('the picture of a package is of the face as it is, also when its file can not be written', async () => {
  const { store } = app
  const steps: string[] = []
  save.mockImplementation(() => {
    steps.push('save')
    return { message: 'ENOSPC' }
  })
  build.mockImplementationOnce(() => {
    steps.push('build')
    store.dispatch(buildProgress({ progress: 100 }))
    return true
  })
  let last = getCaptureResult(store.getState())
  store.subscribe(() => {
    const picture = getCaptureResult(store.getState())
    if (picture?.type === 'onSuccess' && picture !== last) {
      steps.push('picture')
    }
    last = picture
  })
  await publish()
  await finish()
  expect(steps).toEqual(['picture', 'save', 'picture', 'build'])
})

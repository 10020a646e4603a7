import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ProjectData } from '../../../host/data/projectData'
import { toAddress } from '../../../host/media/projectResources'
import { PLAIN_TRAILER } from '../../../host/project/archiveFormat'
import { getEntriesOfProject } from '../../../host/project/archiveReader'
import { connectPage, createProjectFolders, packFiles, writeProjectFiles } from '../../../host/project/projectFixture'
import { getTempProjectPath } from '../../../host/project/projectPaths'
import * as channel from '../../../share/constant/ipcMessages'
import type { CategoryKey } from '../../../share/types/category'
import type { Property } from '../../../share/types/property'
import { getTextFont } from '../../model/elements/elementAccessors'
import { getProperty, updateElementProperty } from '../../model/elements/elementProperties'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { AnalogHandElementSec, IcuDateElement, TextElement } from '../../model/templates/elementTemplates'
import { TimeSourceProperty } from '../../model/templates/properties'
import { make, makeGroup, makeSlot, makeTestScene } from '../../model/testScene'
import { closeDialog } from '../../store/dialogs'
import { setIsMaximizedWindow } from '../../store/editor/editor'
import { setRecentProjectList } from '../../store/persistence'
import {
  loadProject,
  loadProjectList,
  loadProjectListInWorkspace,
  newProject,
  openProjectDirectly,
  saveProject,
  setDeleteMsgDialogVisibility,
  setNewProjectDialogInfo,
  setProjectSortOption,
} from '../../store/projects'
import type { LoadProjectRequest } from '../../store/projectsState'
import { getRecentProjectList } from '../../store/select/panels'
import { getFilteredListBySort } from '../../store/select/projects'
import { addBitmapFonts, loadSettings, setWatchWidthHeight } from '../../store/setting'
import { loadScene } from '../../store/watchface/document'
import { addShape } from '../../store/watchface/newLayers'
import { startTestApp, type TestApp } from '../testApp'

vi.mock('wouter/use-hash-location', () => ({
  navigate: (route: string) => Object.assign(location, { hash: `#${route}` }),
}))

let folders: Awaited<ReturnType<typeof createProjectFolders>>
let app: TestApp
beforeEach(async () => {
  vi.stubGlobal('document', { fonts: [] })
  folders = await createProjectFolders()
  app = startTestApp(connectPage().answers)
  await createFace('Face')
})
afterEach(async () => {
  vi.unstubAllGlobals()
  app.stop()
  await folders.remove()
})

/** Saves a new face with a rectangle. */
async function createFace(projectName: string) {
  await app.create({ projectName, workspacePath: folders.workspace })
  app.store.dispatch(addShape({ shape: 'Rectangle' }))
  await app.save()
}
async function load(request: Partial<LoadProjectRequest>) {
  const { store, until } = app
  store.dispatch(loadProject({ password: '', dirPath: folders.workspace, projectName: 'Face', ...request }))
  await until(({ projects }) => !projects.isOpening)
}
const read = (name: string) => readFile(path.join(folders.workspace, `${name}.olz`))
async function readText(): Promise<string> {
  const face = { dirPath: folders.workspace, projectName: 'Face' }
  return (await getEntriesOfProject(face, ['PROJECT_JSON'])).PROJECT_JSON ?? ''
}
async function writeArchive(files: Record<string, string>) {
  const archive = Buffer.concat([await packFiles(files), Buffer.from(PLAIN_TRAILER)])
  await writeFile(path.join(folders.workspace, 'Face.olz'), archive)
}

test('a refused project keeps its file, and the next save can not reach it', async () => {
  const { store } = app
  store.dispatch(setWatchWidthHeight({ width: 123, height: 450 })) // nothing supports that
  await app.save()
  const before = await read('Face')
  await createFace('Other')

  await load({ projectName: 'Face' })
  expect(store.getState().projects.projectName).toBe('')
  expect(store.getState().editor.dialogInfos.WarningDialog?.options?.msg).toContain('123')
  expect(await read('Face')).toEqual(before)
})

test('a project that can not be unpacked is not simply called invalid', async () => {
  await writeArchive({ 'tansyrel.json': await readText(), 'res/raw': 'no folder', 'res/raw/moon.gif': '' })
  await load({})
  const { projects, editor } = app.store.getState()
  expect([projects.projectName, editor.errDialogInfo.content]).toEqual(['', expect.stringContaining('no room')])
})

test('a damaged picture costs no other part of the project, and the designer reads of it', async () => {
  const bytes = await read('Face')
  bytes[200] = ~(bytes[200] ?? 0) // in its first picture
  await writeFile(path.join(folders.workspace, 'Face.olz'), bytes)
  await load({})
  const { projects, editor, watchface } = app.store.getState()
  expect([projects.projectName, watchface.present.scenes[0]?.child.length]).toEqual(['Face', 1])
  expect(editor.errDialogInfo.content).toContain('Some of its pictures')
  expect(await read('Face')).toEqual(bytes)
})

test('the designer reads which layers and fonts lack their files, or have damaged ones', async () => {
  const { store } = app
  const address = (file: string) => `${toAddress(getTempProjectPath())}/res/drawable-nodpi/${file}`
  const [moon, sun] = [make('moon'), make('sun')]
  updateElementProperty(moon, 'image', 'image', address('moon.png'))
  updateElementProperty(sun, 'image', 'image', address('sun.png'))
  await writeProjectFiles({ 'res/drawable-nodpi/sun.png': 'sun' })
  store.dispatch(loadScene([makeTestScene([makeGroup('group', [0, 0, 90, 90], [moon]), sun])]))
  store.dispatch(addBitmapFonts({ Track: { size: 24, glyph: { 1: { src: address('1.png'), width: 9, height: 9 } } } }))
  await app.save()
  await load({})
  expect(store.getState().editor.errDialogInfo.content).toContain(
    'missing from: "moon", "Track".\n\nPictures are damaged in: "sun".',
  )
})

test('a layer that has lost some of its settings is mended, of which the designer reads', async () => {
  const text = await readText()
  const { store } = app
  for (const [stored, damaged, message] of [
    ['nothing', '', ''],
    ['"placement":', '"lost":', 'damaged'],
    ['"timeItems":', '"lost":', 'damaged'],
    ['"name":"', '"name":{},"lost":"', 'damaged'],
  ] as const) {
    await writeArchive({ 'tansyrel.json': text.replaceAll(stored, damaged) })
    await load({})
    expect(store.getState().editor.errDialogInfo.content ?? '').toContain(message)
    expect(store.getState().editor.errDialogInfo.open).toBe(message !== '')
    const [layer] = store.getState().watchface.present.scenes[0]?.child ?? []
    expect(layer && getProperty(layer, 'placement', 'position')?.value).toBeDefined()
    expect(layer?.name).toEqual(expect.any(String))
  }

  // Saved, it would lose for good what a repair of the file could bring back.
  const damaged = await read('Face')
  store.dispatch(saveProject())
  await vi.waitFor(() => expect(store.getState().editor.errDialogInfo.content).toContain('Face_Copy'))
  expect(await read('Face_Copy')).toEqual(damaged)
})

test('an older text gets the height of its font before the project counts as unchanged', async () => {
  const { store } = app
  const text = make('text', TextElement, [0, 0, 90, 30])
  store.dispatch(loadScene([makeTestScene([text])]))
  expect(getTextFont(text).height).toBeUndefined()
  await app.save()
  await load({})
  const [loaded] = store.getState().watchface.present.scenes[0]?.child ?? []
  expect(loaded && getTextFont(loaded).height).toEqual(expect.any(Number))
})

test('a maximised window still counts as one with another project in it', async () => {
  app.store.dispatch(setIsMaximizedWindow(true))
  await load({ projectName: 'Face' })
  expect(app.store.getState().editor.isMaximizedWindow).toBe(true)
})

test('a copy for a larger phone has everything in its middle, and asks to be saved', async () => {
  const { store } = app
  const getPosition = () =>
    store.getState().watchface.present.scenes[0]?.child[0]?.categories.placement?.properties.position.value
  const [x, y] = [getPosition()?.x ?? 0, getPosition()?.y ?? 0]
  store.dispatch(loadSettings({ profileType: 'mobile', width: 480, height: 480 }))

  await load({ projectName: 'Copy', originDirPath: folders.workspace, originProjectName: 'Face' })
  expect(getPosition()).toEqual({ x: x + 15, y: y + 15 })
  const { setting, projects } = store.getState()
  expect([setting.width, projects.projectName, projects.presentState]).toEqual([480, 'Copy', 0])
  const [scene] = store.getState().watchface.present.scenes
  expect(scene && getPlacement(scene)).toMatchObject({ width: 480, height: 480 })
})

test('a copy for a phone loses what phones lack, of which the designer reads', async () => {
  const { store, until } = app
  // Old projects kept slots in groups, too.
  const group = makeGroup('group', [0, 0, 200, 200], [makeSlot('slot', [0, 0, 80, 80]), make('image')])
  const hand = make('hand', AnalogHandElementSec)
  const date = make('date', IcuDateElement)
  const steps = make('steps')
  updateElementProperty(hand, 'rotation', 'sweepFrequency', 'SYNC_TO_DEVICE')
  updateElementProperty(date, 'date', 'timeSource', { ...TimeSourceProperty.value, type: 'days' })
  updateElementProperty(steps, 'action', 'enabled', true)
  updateElementProperty(steps, 'action', 'actionType', 'openApp')
  Object.assign(getProperty(steps, 'placement', 'position') ?? {}, { expression: { x: '[SC]/[SC_GOAL]', y: '0' } })
  steps.conditionalLine.activatedCondition = 'Steps'
  store.dispatch(loadScene([makeTestScene([group, makeSlot('top', [0, 0, 80, 80]), hand, date, steps])]))
  await app.save()
  store.dispatch(loadSettings({ profileType: 'mobile' }))

  const isLoaded = load({ projectName: 'Copy', originDirPath: folders.workspace, originProjectName: 'Face' })
  await until(({ editor }) => editor.dialogInfos.WarningDialog?.visibility ?? false)
  expect(
    store.getState().editor.dialogInfos.WarningDialog?.options?.msg,
  ).toBe(`Some features in your copied project are not supported in plugin project.
Please make sure unsupported features.

1. Tag expression & Function – [SC], [SC_GOAL]

2. Conditional line – Steps

3. Project setting – Step goal

4. Time Source of ICU Date and Time  – days

5. Sweep Frequency of Second Hand  – SYNC_TO_DEVICE
`)
  store.dispatch(closeDialog('WarningDialog'))
  await isLoaded
  const [scene] = store.getState().watchface.present.scenes
  expect(scene?.child.map(({ id, child }) => child?.map(one => one.id) ?? id)).toEqual([
    ['image'],
    'hand',
    'date',
    'steps',
  ])
  const read = (place: number, category: CategoryKey, name: string) =>
    (scene?.child[place]?.categories[category]?.properties as Record<string, Property> | undefined)?.[name]?.value
  expect([
    read(1, 'rotation', 'sweepFrequency'),
    read(2, 'date', 'timeSource'),
    read(3, 'action', 'actionType'),
    read(3, 'action', 'enabled'),
  ]).toEqual(['15', TimeSourceProperty.value, 'none', false])

  expect(store.getState().datasource).toMatchObject({ WTHR_IS_AVAIL: false, WTHR_TEM: 0 })
  await load({ projectName: 'Face' })
  expect(store.getState().datasource).toMatchObject({ WTHR_IS_AVAIL: true, WTHR_TEM: 25, SC_GOAL: 10_000 })
  await app.create({ projectName: 'New', workspacePath: folders.workspace, profileType: 'mobile' })
  expect(store.getState().datasource).toMatchObject({ WTHR_IS_AVAIL: false, WTHR_TEM: 0 })
})

test('the project that was opened or copied last is the first of the workspace', async () => {
  const { store } = app
  const getFirst = async () => {
    const list = await getFilteredListBySort(store.getState(), 'workspace')
    return list[0]?.projectInfo.projectName
  }
  await createFace('Other')
  const filePaths = ['Face', 'Other'].map(name => path.join(folders.workspace, `${name}.olz`))
  store.dispatch(loadProjectListInWorkspace(filePaths.map(filePath => ({ filePath, action: 'ADD' }))))
  await app.until(({ projects }) => projects.landingPageInfo.workspace.projectList.length === 2)
  store.dispatch(setProjectSortOption({ page: 'workspace', sort: 'last opened' }))
  expect(await getFirst()).toBe('Other')
  await load({ projectName: 'Face' })
  expect(await getFirst()).toBe('Face')
  await load({ projectName: 'Copy', originDirPath: folders.workspace, originProjectName: 'Other' })
  expect(await getFirst()).toBe('Other')
})

test('a project that is chosen as soon as another is open is not dropped', async () => {
  await createFace('Other')
  await load({ projectName: 'Face' })
  await load({ projectName: 'Other' })
  expect(app.store.getState().projects).toMatchObject({ projectName: 'Other', isLoading: false })

  // Nor is a file that is handed over while another one loads.
  ProjectData.setDirectOpenProjectPath(path.join(folders.workspace, 'Other.olz'))
  const isLoaded = load({ projectName: 'Face' })
  app.store.dispatch(openProjectDirectly())
  await isLoaded
  await app.until(({ projects }) => projects.projectName === 'Other' && !projects.isOpening)
})

test('a new project can not take over what another one is still loading', async () => {
  const { store, until } = app
  await createFace('Other')
  const isLoaded = load({ projectName: 'Face' })
  await until(({ projects }) => projects.projectName === 'Face')
  store.dispatch(newProject({ projectName: 'New', workspacePath: folders.workspace }))
  await isLoaded
  const { projects, watchface } = store.getState()
  expect([projects.projectName, watchface.present.scenes[0]?.child]).toEqual(['Face', [expect.anything()]])
})

test('a project from outside ends what the launcher was asking, which would come back about another one', async () => {
  const { store } = app
  store.dispatch(setDeleteMsgDialogVisibility({ open: true, content: 'Delete this project?', cancelable: false }))
  store.dispatch(setNewProjectDialogInfo({ open: true, mode: 'New Project' }))
  await load({ projectName: 'Face' })
  const { deleteMsgDialogVisibility, newProjectDialogInfo } = store.getState().projects
  expect([deleteMsgDialogVisibility.open, newProjectDialogInfo.open]).toEqual([false, false])
})

test('a host that fails or does not answer costs no list', async () => {
  const recent = getRecentProjectList(app.store.getState())
  expect(recent).toHaveLength(1)
  const failure = { [channel.IPC_MESSAGE_LOAD_PROJECT_LIST]: () => Promise.reject(new Error('no disk')) }
  for (const answers of [{}, failure]) {
    app.stop()
    app = startTestApp(answers)
    app.store.dispatch(setRecentProjectList({ projectList: recent }))
    app.store.dispatch(loadProjectList())
    await app.until(({ projects }) => !projects.isLoading)
    expect(getRecentProjectList(app.store.getState())).toEqual(recent)
  }
})

test('a copy that is refused leaves no empty face under the new name, and the launcher on its page', async () => {
  const { store } = app
  const place = { hash: '#/dashboard/workspace/grid' }
  vi.stubGlobal('location', place)
  store.dispatch(newProject({ projectName: 'Copy', workspacePath: folders.workspace, isCopy: true }))
  await load({ projectName: 'Copy', originDirPath: folders.workspace, originProjectName: 'Gone' })
  expect([store.getState().projects.projectName, place.hash]).toEqual(['', '#/dashboard/workspace/grid'])

  store.dispatch(newProject({ projectName: 'Copy', workspacePath: folders.workspace, isCopy: true }))
  await load({ projectName: 'Copy', originDirPath: folders.workspace, originProjectName: 'Face' })
  expect([store.getState().projects.projectName, place.hash]).toEqual(['Copy', '#/editor'])
})

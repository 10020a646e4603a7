import { copyFile } from 'node:fs/promises'
import { runSaga } from 'redux-saga'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { connectPage, createProjectFolders } from '../../../host/project/projectFixture'
import {
  IPC_MESSAGE_CHECK_VALID_DIRECTORY,
  IPC_MESSAGE_DUPLICATE_PROJECT,
  IPC_MESSAGE_LOAD_PROJECT_LIST,
  IPC_MESSAGE_MOVE_TO_WORKSPACE,
  IPC_MESSAGE_REMOVE_PROJECT,
  IPC_MESSAGE_RENAME_PROJECT,
  IPC_MESSAGE_SAVE_RECENT_LIST,
} from '../../../share/constant/ipcMessages'
import type { RecentProjectItem } from '../../../share/types/project'
import { setEditorWarningDialogInfo } from '../../store/editor/editor'
import { setRecentProjectList } from '../../store/persistence'
import { setWorkspacePath } from '../../store/preferences'
import {
  duplicateProject,
  loadProjectList,
  loadProjectListInWorkspace,
  loadProjectListSuccess,
  moveToWorkspace,
  removeProject,
  renameProject,
  setRenameInfo,
  setSelectedProject,
} from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { getRecentProjectList } from '../../store/select/panels'
import { startTestApp, type TestApp } from '../testApp'
import { addToRecentList } from './recentList'

let folders: Awaited<ReturnType<typeof createProjectFolders>>
let app: TestApp
beforeEach(async () => {
  folders = await createProjectFolders()
})
afterEach(async () => {
  app.stop()
  await folders.remove()
})

const getListed = ({ projects }: RootState) =>
  projects.landingPageInfo.workspace.projectList.map(({ projectInfo }) => projectInfo.projectName)
const report = (name: string) =>
  app.store.dispatch(loadProjectListInWorkspace([{ filePath: `${folders.workspace}/${name}.olz`, action: 'ADD' }]))

test('files that come one right after the other are all listed, and one that a failed move was to replace stays', async () => {
  const { workspace: workspacePath } = folders
  app = startTestApp(connectPage().answers)
  const { store, until } = app
  store.dispatch(setWorkspacePath({ workspacePath }))
  await app.create({ projectName: 'Face', workspacePath })
  await app.save()
  await copyFile(`${workspacePath}/Face.olz`, `${workspacePath}/Moon.olz`)
  report('Face')
  report('Moon')
  await until(state => getListed(state).length === 2)

  store.dispatch(moveToWorkspace({ projectName: 'Face', projectDir: '/gone', isEncrypted: false }))
  await until(({ editor }) => editor.errDialogInfo.open)
  app.answer(true)
  await until(state => getListed(state).length === 1)
  await until(state => getListed(state).length === 2)
})

test('a project that is opened while the recent list is being read stays on it', async () => {
  const opened: RecentProjectItem = { projectPath: '/faces/Face.olz', previewPath: '/face.png', isStarred: 'none' }
  app = startTestApp({
    [IPC_MESSAGE_LOAD_PROJECT_LIST]: async recentList => {
      if (recentList.length === 0) {
        app.store.dispatch(setRecentProjectList({ projectList: [opened] }))
      }
      return { recentList, projectList: [] }
    },
  })
  app.store.dispatch(loadProjectList())
  await app.until(({ projects }) => !projects.isLoading)
  expect(getRecentProjectList(app.store.getState())).toEqual([opened])
})

test('the launcher has the new preview as soon as the last one is deleted, and not when its lists are read', async () => {
  app = startTestApp({ [IPC_MESSAGE_SAVE_RECENT_LIST]: (_list, item) => [item] })
  const { dispatch, getState } = app.store
  const saved: RecentProjectItem = { projectPath: '/faces/Face.olz', previewPath: '/1.png', isStarred: 'yellow' }
  const projectInfo = { projectName: 'Face', projectDir: '/faces', isEncrypted: false }
  dispatch(setRecentProjectList({ projectList: [saved] }))
  for (const pageInfo of ['recent', 'starred'] as const) {
    dispatch(
      loadProjectListSuccess({ pageInfo, projectList: [{ projectInfo, thumbnail: '/1.png', isStarred: 'yellow' }] }),
    )
  }
  await runSaga({ dispatch, getState }, addToRecentList, { ...saved, previewPath: '/2.png' }).toPromise()
  const { recent, starred } = getState().projects.landingPageInfo
  expect([recent, starred].map(({ projectList }) => projectList[0]?.thumbnail)).toEqual(['/2.png', '/2.png'])
})

test('a project in a folder that can not be written stays as it is, and the designer reads why', async () => {
  const change = vi.fn()
  const channels = [
    IPC_MESSAGE_REMOVE_PROJECT,
    IPC_MESSAGE_RENAME_PROJECT,
    IPC_MESSAGE_DUPLICATE_PROJECT,
    IPC_MESSAGE_MOVE_TO_WORKSPACE,
  ]
  const answers = Object.fromEntries(channels.map(channel => [channel, change]))
  app = startTestApp({ ...answers, [IPC_MESSAGE_CHECK_VALID_DIRECTORY]: () => false })
  const project = { projectName: 'Face', projectDir: '/faces', isEncrypted: false }
  const { store, until } = app
  store.dispatch(setSelectedProject(project))
  store.dispatch(setRenameInfo({ oldName: 'Face', newName: 'Moon', workspacePath: '/faces' }))
  store.dispatch(setWorkspacePath({ workspacePath: '/work' }))
  for (const [action, folder] of [
    [removeProject(), '/faces'],
    [renameProject(), '/faces'],
    [duplicateProject(project), '/faces'],
    [moveToWorkspace(project), '/work'],
  ] as const) {
    store.dispatch(action)
    await until(({ editor }) => editor.errDialogInfo.content.includes(folder))
    store.dispatch(setEditorWarningDialogInfo({ open: false, content: '', cancelable: false }))
  }
  expect(change).not.toHaveBeenCalled()
})

test('a copy that the disk refuses after all is told, too', async () => {
  app = startTestApp({ 'project:failure': () => 'No space left on device: /faces/Face_Copy.olz' })
  app.store.dispatch(duplicateProject({ projectName: 'Face', projectDir: '/faces', isEncrypted: false }))
  await app.until(({ editor }) => editor.errDialogInfo.content.includes('No space left'))
})

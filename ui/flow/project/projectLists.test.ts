import { copyFile } from 'node:fs/promises'
import { runSaga } from 'redux-saga'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { connectPage, createProjectFolders } from '../../../host/project/projectFixture'
import { IPC_MESSAGE_LOAD_PROJECT_LIST, IPC_MESSAGE_SAVE_RECENT_LIST } from '../../../share/constant/ipcMessages'
import type { RecentProjectItem } from '../../../share/types/project'
import { setOverwriteDialogResult } from '../../store/editor/editor'
import { setRecentProjectList } from '../../store/persistence'
import { setWorkspacePath } from '../../store/preferences'
import {
  loadProjectList,
  loadProjectListInWorkspace,
  loadProjectListSuccess,
  moveToWorkspace,
  newProject,
  saveProject,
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
  store.dispatch(newProject({ projectName: 'Face', workspacePath }))
  await until(({ projects }) => projects.presentState !== 0)
  store.dispatch(saveProject())
  await until(({ projects }) => !projects.isSaving)
  await copyFile(`${workspacePath}/Face.olz`, `${workspacePath}/Moon.olz`)
  report('Face')
  report('Moon')
  await until(state => getListed(state).length === 2)

  store.dispatch(moveToWorkspace({ projectName: 'Face', projectDir: '/gone', isEncrypted: false }))
  await until(({ editor }) => editor.errDialogInfo.open)
  store.dispatch(setOverwriteDialogResult(true))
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

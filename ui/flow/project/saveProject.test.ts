import { afterEach, beforeEach, expect, test } from 'vitest'
import { connectPage, createProjectFolders } from '../../../host/project/projectFixture'
import { IPC_MESSAGE_OPEN_PROJECT, IPC_MESSAGE_SAVE_PROJECT } from '../../../share/constant/ipcMessages'
import { undo } from '../../store/history'
import { newProject, openProject, saveProject } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { addShape } from '../../store/watchface/newLayers'
import { startTestApp, type TestApp } from '../testApp'
import { getProjectJSONHash, makeProjectData } from './projectDocument'

let folders: Awaited<ReturnType<typeof createProjectFolders>>
let app: TestApp
beforeEach(async () => {
  folders = await createProjectFolders()
})
afterEach(async () => {
  app.stop()
  await folders.remove()
})

const isChanged = (state: RootState) => getProjectJSONHash(makeProjectData(state)) !== state.projects.presentState

test('what a save put on the disk is what opens again', async () => {
  const { workspace } = folders
  const project = { projectName: 'Face', projectDir: workspace, isEncrypted: false }
  app = startTestApp({ ...connectPage().answers, [IPC_MESSAGE_OPEN_PROJECT]: () => project })
  const { store, until } = app

  store.dispatch(newProject({ projectName: 'Face', workspacePath: workspace }))
  await until(state => state.projects.presentState !== 0)
  store.dispatch(addShape({ shape: 'Rectangle' }))
  const saved = makeProjectData(store.getState())
  expect(isChanged(store.getState())).toBe(true)

  store.dispatch(saveProject())
  await until(state => !state.projects.isSaving)
  expect(isChanged(store.getState())).toBe(false)
  store.dispatch(undo())

  store.dispatch(openProject())
  await until(state => state.projects.isLoading)
  await until(state => !state.projects.isLoading)
  expect(makeProjectData(store.getState())).toEqual(saved)
})

test('a save that fails tells why and leaves the work unsaved', async () => {
  app = startTestApp({ ...connectPage().answers, [IPC_MESSAGE_SAVE_PROJECT]: () => ({ message: 'ENOSPC' }) })
  const { store, until } = app
  store.dispatch(newProject({ projectName: 'Face', workspacePath: folders.workspace }))
  await until(state => state.projects.presentState !== 0)
  store.dispatch(addShape({ shape: 'Rectangle' }))

  store.dispatch(saveProject())
  await until(({ editor }) => editor.errDialogInfo.open)
  const state = store.getState()
  expect(state.editor.errDialogInfo.content).toBe('The project could not be saved. The disk is full.')
  expect([isChanged(state), state.projects.hasSaveFailed]).toEqual([true, true])
})

import { rename } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { connectPage, createProjectFolders } from '../../../host/project/projectFixture'
import { IPC_MESSAGE_GET_NEW_SAVE_LOCATION } from '../../../share/constant/ipcMessages'
import { setBuildInfo } from '../../store/build'
import { loadProject, saveAsProject } from '../../store/projects'
import { getBuildData } from '../../store/select/build'
import { getUserStringResourceValue } from '../../store/select/texts'
import { startTestApp, type TestApp } from '../testApp'
import { getProjectJSONHash, makeProjectData } from './projectDocument'

let folders: Awaited<ReturnType<typeof createProjectFolders>>
let app: TestApp
beforeEach(async () => {
  vi.stubGlobal('document', { fonts: [] })
  folders = await createProjectFolders()
  const choose = () => ({ state: 'VALID' as const, projectName: 'Night', saveLocation: folders.workspace })
  app = startTestApp({ ...connectPage().answers, [IPC_MESSAGE_GET_NEW_SAVE_LOCATION]: choose })
  await app.create({ projectName: 'Untitled', workspacePath: folders.workspace })
})
afterEach(async () => {
  vi.unstubAllGlobals()
  app.stop()
  await folders.remove()
})

const renameFile = async () => {
  await app.save()
  await rename(path.join(folders.workspace, 'Untitled.olz'), path.join(folders.workspace, 'Night.olz'))
  app.store.dispatch(loadProject({ password: '', dirPath: folders.workspace, projectName: 'Night' }))
  await app.until(({ projects }) => !projects.isOpening)
}
const saveAs = () => app.save(saveAsProject())
const publishThen = (give: () => Promise<void>) => () => {
  const { store } = app
  store.dispatch(setBuildInfo({ ...getBuildData(store.getState()), buildKeyStorePath: '/key.jks' }))
  return give()
}

test.each([
  ['saved as', saveAs, 'night', 'Night'],
  ['renamed to', renameFile, 'night', 'Night'],
  ['published and saved as', publishThen(saveAs), 'untitled', 'Untitled'],
  ['published and renamed to', publishThen(renameFile), 'untitled', 'Untitled'],
])('a face without a name that is %s a real one has this package', async (_way, give, packageName, label) => {
  await give()
  const state = app.store.getState()
  expect(state.projects.projectName).toBe('Night')
  expect(getBuildData(state).packageName).toMatch(new RegExp(`${packageName}$`))
  expect(path.basename(getBuildData(state).locationPath)).toBe(label)
  expect(Object.values(getUserStringResourceValue(state).default)).toContain(label)
  expect(getProjectJSONHash(makeProjectData(state))).toBe(state.projects.presentState)
})

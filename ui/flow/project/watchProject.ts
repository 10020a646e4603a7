import { put } from 'redux-saga/effects'
import {
  IPC_MESSAGE_SET_PROJECT_NAME,
  IPC_MESSAGE_SET_SAVE_LOCATION,
  IPC_MESSAGE_SET_WORKSPACE_PATH,
} from '../../../share/constant/ipcMessages'
import { setWorkspacePath } from '../../store/preferences'
import {
  checkSaveDialogOpen,
  importQVNProject,
  loadProject,
  loadProjectList,
  loadProjectListInWorkspace,
  loadSuccess,
  newProject,
  openProject,
  openProjectDirectly,
  saveProject,
  setProjectName,
  setSaveLocation,
} from '../../store/projects'
import { askHostNow, type Flow } from '../effects'
import { importQVNProjectSaga } from '../import/importQVNProject'
import { takeEvery, takeLatest, takeLeading } from '../takeActions'
import { goOnSaga } from './goOn'
import { newProjectSaga } from './newProject'
import { loadProjectSaga, openProjectDirectlySaga, openProjectSaga } from './openProject'
import { saveProjectSaga } from './saveProject'

/** What happens to the open project and its file. */
export function* watchProject(): Flow {
  // The host knows the new place before the next step of the flow that sets it.
  yield takeEvery(setProjectName, ({ payload }) => askHostNow(IPC_MESSAGE_SET_PROJECT_NAME, payload))
  yield takeEvery(setSaveLocation, ({ payload }) => askHostNow(IPC_MESSAGE_SET_SAVE_LOCATION, payload))
  yield takeEvery(setWorkspacePath, ({ payload }) => askHostNow(IPC_MESSAGE_SET_WORKSPACE_PATH, payload))
  yield takeEvery(checkSaveDialogOpen, goOnSaga)
  // The launcher's lists are still to come.
  yield takeEvery([loadProjectList, loadProjectListInWorkspace], function* (): Flow {
    yield put(loadSuccess())
  })
  yield takeEvery(newProject, newProjectSaga)
  yield takeLeading(openProject, openProjectSaga)
  yield takeEvery(openProjectDirectly, openProjectDirectlySaga)
  yield takeLeading(loadProject, loadProjectSaga)
  yield takeLatest(saveProject, saveProjectSaga)
  yield takeLeading(importQVNProject, importQVNProjectSaga)
}

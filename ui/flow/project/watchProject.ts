import { IPC_MESSAGE_SET_PROJECT_NAME, IPC_MESSAGE_SET_SAVE_LOCATION } from '../../../share/constant/ipcMessages'
import {
  importQVNProject,
  loadProject,
  newProject,
  openProject,
  saveProject,
  setProjectName,
  setSaveLocation,
} from '../../store/projects'
import { askHostNow, type Flow } from '../effects'
import { importQVNProjectSaga } from '../import/importQVNProject'
import { takeEvery, takeLatest, takeLeading } from '../takeActions'
import { newProjectSaga } from './newProject'
import { loadProjectSaga, openProjectSaga } from './openProject'
import { saveProjectSaga } from './saveProject'

/** What happens to the open project and its file. */
export function* watchProject(): Flow {
  // The host knows the new place before the next step of the flow that sets it.
  yield takeEvery(setProjectName, ({ payload }) => askHostNow(IPC_MESSAGE_SET_PROJECT_NAME, payload))
  yield takeEvery(setSaveLocation, ({ payload }) => askHostNow(IPC_MESSAGE_SET_SAVE_LOCATION, payload))
  yield takeEvery(newProject, newProjectSaga)
  yield takeLeading(openProject, openProjectSaga)
  yield takeLeading(loadProject, loadProjectSaga)
  yield takeLatest(saveProject, saveProjectSaga)
  yield takeLeading(importQVNProject, importQVNProjectSaga)
}

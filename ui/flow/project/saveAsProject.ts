import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_GET_NEW_SAVE_LOCATION, IPC_MESSAGE_SEPARATE_PATH } from '../../../share/constant/ipcMessages'
import type { SaveLocationReply } from '../../../share/types/project'
import {
  invalidCharacterErrMsg,
  invalidWorkspacePathMsg,
  longNameErrMsg,
  MaxProjectNameLength,
  saveProjectSameProjectExistedErrMsg,
} from '../../../share/util/projectNames'
import { loadProjectListSuccess, saveSuccess, setProjectName, setSaveLocation } from '../../store/projects'
import { getOriginProjectList } from '../../store/select/projects'
import { askHost, askHostNow, type Flow, select } from '../effects'
import { ask, warn } from './questions'
import { failToSave, finishSave, packProject } from './saveProject'
import { saveProjectJSON } from './writeDocument'

/** Puts the project into another file, which then is the open one. */
export function* saveAsProjectSaga(): Flow {
  try {
    const chosen = yield* askHost(IPC_MESSAGE_GET_NEW_SAVE_LOCATION)
    if (!chosen || !(yield* isUsable(chosen))) {
      yield effects.put(saveSuccess())
      return
    }
    const saved = yield* packProject(chosen.saveLocation, chosen.projectName)
    const place = yield* askHostNow(IPC_MESSAGE_SEPARATE_PATH, saved.path)
    yield* dropFromWorkspaceList(chosen.projectName)
    yield effects.put(setProjectName({ projectName: place?.filename ?? chosen.projectName, isSaveAs: true }))
    yield effects.put(setSaveLocation({ workspacePath: place?.parentDir ?? chosen.saveLocation }))
    // The host notes beside the working copy where it belongs.
    yield* saveProjectJSON()
    yield* finishSave(saved)
    yield effects.put(saveSuccess())
  } catch (error) {
    yield* failToSave(error)
  }
}

function* isUsable({ state, projectName }: SaveLocationReply): Flow<boolean> {
  switch (state) {
    case 'VALID':
      return true
    case 'DUPLICATE':
      return yield* ask(saveProjectSameProjectExistedErrMsg)
    case 'INVALID':
      yield effects.put(warn(projectName.length > MaxProjectNameLength ? longNameErrMsg : invalidCharacterErrMsg))
      return false
    case 'NON_WRITABLE':
      yield effects.put(warn(invalidWorkspacePathMsg))
      return false
  }
}

/** The watcher of the folder brings it back with its new preview. */
function* dropFromWorkspaceList(name: string): Flow {
  const list = yield* select(state => getOriginProjectList('workspace', state))
  const index = list.findIndex(({ projectInfo }) => projectInfo.projectName === name)
  if (index >= 0) {
    yield effects.put(loadProjectListSuccess({ pageInfo: 'workspace', projectList: list.toSpliced(index, 1) }))
  }
}

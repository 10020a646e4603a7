import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_GET_PROJECT_FILEPATH,
  IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE,
  IPC_MESSAGE_OPEN_PROJECT,
} from '../../../share/constant/ipcMessages'
import type { ProjectDocument } from '../../../share/types/projectDocument'
import { invalidCharacterErrMsg, invalidProjectFileMsg, NoPassword } from '../../../share/util/projectNames'
import { setBuildInfo } from '../../store/build'
import { openDialog } from '../../store/dialogs'
import { setDecryptedDialogInfo } from '../../store/editor/editor'
import { clearHistory } from '../../store/history'
import {
  type LoadProjectRequest,
  loadFail,
  loadProject,
  loadSuccess,
  setDirectOpenState,
  setPassword,
  setProjectName,
  setSaveLocation,
} from '../../store/projects'
import { loadSettings, newSettings } from '../../store/setting'
import { setUserStringResource } from '../../store/stringResource'
import { loadScene, setBackgrounds, setStyleGroup, setThemeColors } from '../../store/watchface/document'
import { askHost, askHostNow, type Flow } from '../effects'
import { replaceRoute } from '../route'
import { initStore, saveProjectJSONState } from './newProject'
import { readDocument } from './projectDocument'

/** Lets the designer choose a project's file, and loads it. */
export function* openProjectSaga(): Flow {
  const project = yield* askHost(IPC_MESSAGE_OPEN_PROJECT)
  if (!project) {
    return
  }
  if (typeof project === 'string') {
    const msg = project === 'INVALID_NAME' ? invalidCharacterErrMsg : invalidProjectFileMsg
    yield effects.put(openDialog('WarningDialog', { msg }))
    return
  }
  const { projectDir, projectName, isEncrypted } = project
  if (isEncrypted) {
    yield effects.put(setDecryptedDialogInfo({ open: true, projectName, projectDir }))
    return
  }
  yield effects.put(loadProject({ password: NoPassword, dirPath: projectDir, projectName }))
}

/** The launcher keeps still meanwhile, so that it does not show itself first. */
export function* openProjectDirectlySaga(): Flow {
  yield effects.put(setDirectOpenState(true))
  try {
    yield* openProjectSaga()
  } finally {
    yield effects.put(setDirectOpenState(false))
  }
}

export function* loadProjectSaga({ payload }: { payload: LoadProjectRequest }): Flow {
  const { password, dirPath, projectName } = payload
  yield effects.put(setSaveLocation({ workspacePath: dirPath }))
  yield effects.put(setProjectName({ projectName, isSaveAs: false }))
  const document = yield* readProject(payload)
  if (!document) {
    yield effects.put(loadFail())
    yield effects.put(openDialog('WarningDialog', { msg: invalidProjectFileMsg }))
    return
  }
  yield* fillStore(document)
  yield effects.put(setPassword({ passwd: password }))
  yield effects.put(clearHistory())
  yield* saveProjectJSONState()
  yield effects.put(loadSuccess())
  replaceRoute('/editor')
}

/** Has the host unpack the project, and reads its document. */
function* readProject({ password, dirPath, projectName }: LoadProjectRequest): Flow<ProjectDocument | undefined> {
  const text = yield* askHostNow(IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE, { dirPath, projectName }, password)
  const folder = (yield* askHostNow(IPC_MESSAGE_GET_PROJECT_FILEPATH)) ?? ''
  try {
    return text ? readDocument(text, folder).document : undefined
  } catch (error) {
    console.error(`failed to read the document of "${projectName}":`, error)
    return undefined
  }
}

function* fillStore(document: ProjectDocument): Flow {
  const settings = newSettings(document.settings)
  yield* initStore(settings)
  yield effects.put(setUserStringResource(document.stringResource))
  yield effects.put(loadScene(document.scene))
  yield effects.put(setThemeColors(document.themeColors))
  yield effects.put(setBackgrounds(document.background))
  yield effects.put(setStyleGroup(document.styleGroup))
  yield effects.put(loadSettings(settings))
  yield effects.put(setBuildInfo(document.buildData))
}

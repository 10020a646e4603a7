import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_OPEN_PROJECT } from '../../../share/constant/ipcMessages'
import { invalidCharacterErrMsg, invalidProjectFileMsg, NoPassword } from '../../../share/util/projectNames'
import { setDecryptedDialogInfo } from '../../store/editor/editor'
import { loadProject, setDirectOpenState } from '../../store/projects'
import { askHost, type Flow } from '../effects'
import { waitForPlugins } from '../plugins/startPlugins'
import { warn } from './questions'

/** Loads the project that came from outside, or else lets the designer choose one. A protected one asks for its password. */
export function* openProjectSaga(): Flow {
  const project = yield* askHost(IPC_MESSAGE_OPEN_PROJECT)
  if (!project) {
    return
  }
  if (typeof project === 'string') {
    yield effects.put(warn(project === 'INVALID_NAME' ? invalidCharacterErrMsg : invalidProjectFileMsg))
    return
  }
  const { projectDir, projectName, isEncrypted } = project
  if (isEncrypted) {
    yield effects.put(setDecryptedDialogInfo({ open: true, projectName, projectDir }))
  } else {
    yield effects.put(loadProject({ password: NoPassword, dirPath: projectDir, projectName }))
  }
}

/** The launcher keeps still meanwhile, so that it does not show itself first. */
export function* openProjectDirectlySaga(): Flow {
  yield effects.put(setDirectOpenState(true))
  try {
    yield effects.call(waitForPlugins)
    yield* openProjectSaga()
  } finally {
    // Else the launcher would never let go of the project before.
    yield effects.put(setDirectOpenState(false))
  }
}

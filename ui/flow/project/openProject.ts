import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_OPEN_PROJECT } from '../../../share/constant/ipcMessages'
import type { ProjectInfo } from '../../../share/types/project'
import { invalidCharacterErrMsg, invalidProjectFileMsg, NoPassword } from '../../../share/util/projectNames'
import { setDecryptedDialogInfo } from '../../store/editor/editor'
import { loadProject, setDirectOpenState } from '../../store/projects'
import { askHost, type Flow } from '../effects'
import { waitForPlugins } from '../plugins/startPlugins'
import { warn } from './questions'

/** Lets the designer choose a project. */
export function* openProjectSaga(): Flow {
  yield* openAnswer(yield* askHost(IPC_MESSAGE_OPEN_PROJECT, true))
}

/** A protected project asks for its password before it is loaded. */
export const loadOrAskPassword = ({ projectDir, projectName, isEncrypted }: ProjectInfo) =>
  isEncrypted
    ? setDecryptedDialogInfo({ open: true, projectName, projectDir })
    : loadProject({ password: NoPassword, dirPath: projectDir, projectName })

function* openAnswer(project: ProjectInfo | string | undefined): Flow {
  if (!project) {
    return
  }
  if (typeof project === 'string') {
    yield effects.put(warn(project === 'INVALID_NAME' ? invalidCharacterErrMsg : invalidProjectFileMsg))
    return
  }
  yield effects.put(loadOrAskPassword(project))
}

/** Loads the project that came from outside. The launcher keeps still meanwhile, so that it does not show itself first. */
export function* openProjectDirectlySaga(): Flow {
  yield effects.put(setDirectOpenState(true))
  try {
    yield effects.call(waitForPlugins)
    yield* openAnswer(yield* askHost(IPC_MESSAGE_OPEN_PROJECT))
  } finally {
    // Else the launcher would never let go of the project before.
    yield effects.put(setDirectOpenState(false))
  }
}

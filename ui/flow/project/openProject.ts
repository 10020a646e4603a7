import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_OPEN_PROJECT } from '../../../share/constant/ipcMessages'
import type { ProjectInfo } from '../../../share/types/project'
import {
  invalidCharacterErrMsg,
  invalidProjectFileMsg,
  longNameErrMsg,
  NoPassword,
} from '../../../share/util/projectNames'
import { setDecryptedDialogInfo } from '../../store/editor/editor'
import { checkSaveDialogOpen, loadProject, setDirectOpenState, setSelectedProject } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { getIsOpening, isImportAtWork } from '../../store/select/projects'
import { askHost, type Flow, select, waitUntil } from '../effects'
import { waitForPlugins } from '../plugins/startPlugins'
import { describeUnopened } from './diskFaults'
import { getProjectJSONHash, makeProjectData } from './projectDocument'
import { isAllRead, untilRead, warn } from './questions'

/** Lets the designer choose a project. */
export function* openProjectSaga(): Flow {
  yield* openAnswer(askHost(IPC_MESSAGE_OPEN_PROJECT, true))
}

/** A protected project asks for its password before it is loaded. */
export const loadOrAskPassword = ({ projectDir, projectName, isEncrypted }: ProjectInfo) =>
  isEncrypted
    ? setDecryptedDialogInfo({ open: true, projectName, projectDir })
    : loadProject({ password: NoPassword, dirPath: projectDir, projectName })

const REFUSALS: Record<string, string> = {
  INVALID_NAME: invalidCharacterErrMsg,
  LONG_NAME: longNameErrMsg,
  INVALID_PROJECT: invalidProjectFileMsg,
}

function* openAnswer(request: Flow<ProjectInfo | string | undefined>): Flow {
  const before = yield* select(describeWork)
  const project = yield* request
  if (!project) {
    return
  }
  if (yield* select(getIsOpening)) {
    // A load that is at work drops the next one, and what it tells the designer would be closed by that.
    yield* waitUntil(state => !getIsOpening(state) && isAllRead(state))
  }
  if (typeof project === 'string') {
    const file = yield* askHost('project:misnamed-file')
    const reason = REFUSALS[project] ?? describeUnopened(project)
    yield effects.put(warn(file ? `${reason}\n\nThis file has to be renamed:\n${file}` : reason))
    return
  }
  if ((yield* select(describeWork)) === before) {
    yield effects.put(loadOrAskPassword(project))
    return
  }
  // Nobody was asked about what has come meanwhile: edits on a slow disk, pictures behind the dialog, or another project.
  yield effects.put(setSelectedProject(project))
  yield effects.put(checkSaveDialogOpen({ name: 'recent' }))
}

/** Differs as soon as there is something that the designer has not been asked about, also pictures on their way. */
const describeWork = (state: RootState): string =>
  `${getProjectJSONHash(makeProjectData(state))} ${isImportAtWork(state)}`

/** Loads the project that came from outside. The launcher keeps still meanwhile, so that it does not show itself first. */
export function* openProjectDirectlySaga(): Flow {
  yield effects.put(setDirectOpenState(true))
  try {
    yield effects.call(waitForPlugins)
    // A notice may tell why a plug-in does not start, and would go with the launcher.
    yield* untilRead('NoticeDialog')
    yield* openAnswer(askHost(IPC_MESSAGE_OPEN_PROJECT))
  } finally {
    // The launcher would otherwise never let go of the project before.
    yield effects.put(setDirectOpenState(false))
  }
}

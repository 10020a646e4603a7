import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_CHECK_PROJECT_EXISTENCE, IPC_MESSAGE_CONFIRM_APP_CLOSE } from '../../../share/constant/ipcMessages'
import { getErrorMessage } from '../../../share/util/errors'
import { invalidProjectFileMsg } from '../../../share/util/projectNames'
import { openDialog } from '../../store/dialogs'
import { clearHistory } from '../../store/history'
import { hasOpenDraft } from '../../store/openDrafts'
import {
  type doCallerActionAfterSaved,
  loadProjectList,
  openProjectDirectly,
  runCancel,
  savePresentState,
  setNewProjectDialogInfo,
  setSaveDialogState,
} from '../../store/projects'
import type { CallerName, LeaveRequest } from '../../store/projectsState'
import {
  getIsOpening,
  getProjectFile,
  getProjectName,
  getSavedState,
  getSaveLocation,
  getSaving,
  getSelectedProject,
  isImportAtWork,
} from '../../store/select/projects'
import { askHostNow, type Flow, select, waitUntil } from '../effects'
import { askEach } from '../plugins/extensions'
import { replaceRoute } from '../route'
import { loadOrAskPassword, openProjectSaga } from './openProject'
import { getProjectJSONHash, makeProjectData } from './projectDocument'
import { ask, isAllRead, warn } from './questions'
import { isReadOnlyProject } from './saveProject'
import { keepElsewhere, SAVE_PATIENCE, waitForSave } from './waitForSave'

const UNFINISHED_TEXT_MSG =
  'The Text ID that you are editing is not part of the project yet. Do you want to leave without it?'

const LOSE_CHANGES_MSG = 'Do you want to leave the project and lose what you have changed?'

/** Everything that leaves the open project passes here. A changed one that could be saved is asked about first. */
export function* checkSaveDialogOpenSaga({ payload }: { payload: LeaveRequest }): Flow {
  if (!hasOpenDraft() || (yield* ask(UNFINISHED_TEXT_MSG))) {
    yield* leaveWhenSafe(payload)
  }
}

function* leaveWhenSafe({ name, hasWaited }: LeaveRequest): Flow {
  if (yield* select(isImportAtWork)) {
    // Pictures that the designer has just added are work, too, and count as a change when they take longer.
    const areThere = effects.call(waitUntil, state => !isImportAtWork(state))
    yield effects.race({ areThere, isLate: effects.delay(SAVE_PATIENCE) })
    yield* waitUntil(isAllRead)
  }
  if (yield* select(getSaving)) {
    const saving = yield* waitForSave(hasWaited)
    if (saving === 'left') {
      yield* doCallerAction(name)
    }
    if (saving !== 'saved') {
      return
    }
    yield* waitUntil(isAllRead)
  }
  const presentState = getProjectJSONHash(makeProjectData(yield* select(state => state)))
  // While another project is being loaded, the designer has already answered for this one.
  const isGivenUp = yield* select(getIsOpening)
  const isChanged =
    (yield* select(isImportAtWork)) || presentState !== (yield* select(getSavedState)) || (yield* isFileGone())
  if (isChanged && !isGivenUp) {
    if (!(yield* isReadOnlyProject())) {
      yield effects.put(setSaveDialogState({ name }))
      yield effects.put(openDialog('SaveProjectDialog'))
      return
    }
    if (!(yield* keepChanges())) {
      return
    }
  }
  yield effects.put(savePresentState({ presentState }))
  yield* doCallerAction(name)
}

/** There is nothing to ask about a project that can't be saved where it is, and yet no work may go with it. */
function* keepChanges(): Flow<boolean> {
  try {
    yield* keepElsewhere('project:keep-changes', 'This project is read-only. What you have changed is in:')
    return true
  } catch (error) {
    const reason = getErrorMessage(error)
    return yield* ask(`This project is read-only, and a copy could not be written. ${reason}\n\n${LOSE_CHANGES_MSG}`)
  }
}

/** Whether another program has deleted or moved the project's file. */
function* isFileGone(): Flow<boolean> {
  const place = [yield* select(getSaveLocation), yield* select(getProjectName), true] as const
  return (
    (yield* select(getProjectFile)) !== 'none' &&
    (yield* askHostNow(IPC_MESSAGE_CHECK_PROJECT_EXISTENCE, ...place)) === false
  )
}

export function* doCallerActionAfterSavedSaga({ payload }: ReturnType<typeof doCallerActionAfterSaved>): Flow {
  const { name, isSaved } = payload
  yield* waitUntil(isAllRead)
  // The save that has ended may be another than the one that was waited for, and pictures can have arrived since.
  yield* isSaved ? leaveWhenSafe({ name }) : doCallerAction(name)
}

function* doCallerAction(name: CallerName): Flow {
  void askEach('onProjectClosed')
  switch (name) {
    case 'close':
    case 'closeAll':
      // Nothing is written any more once the host has agreed.
      ;(yield effects.getContext('persistor')).flush()
      yield* askHostNow(IPC_MESSAGE_CONFIRM_APP_CLOSE)
      return
    case 'open':
      yield effects.put(runCancel())
      yield* openProjectSaga()
      return
    case 'new':
      yield* leaveEditor('/dashboard/recent')
      yield effects.put(setNewProjectDialogInfo({ open: true, mode: 'New Project' }))
      return
    case 'recent':
      yield* openRecentProject()
      return
    case 'SecondInstance':
      yield effects.put(openProjectDirectly())
      return
    case 'GoToDashboard':
      yield* leaveEditor('/')
  }
}

function* leaveEditor(route: '/' | '/dashboard/recent'): Flow {
  yield effects.put(runCancel())
  yield effects.put(loadProjectList())
  replaceRoute(route)
  yield effects.put(clearHistory())
}

function* openRecentProject(): Flow {
  const project = yield* select(getSelectedProject)
  const { projectDir, projectName } = project
  if (!(yield* askHostNow(IPC_MESSAGE_CHECK_PROJECT_EXISTENCE, projectDir, projectName, true))) {
    yield effects.put(warn(invalidProjectFileMsg))
    return
  }
  yield effects.put(runCancel())
  yield effects.put(loadOrAskPassword(project))
  yield effects.put(loadProjectList())
}

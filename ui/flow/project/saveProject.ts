import type { Task } from 'redux-saga'
import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_CHECK_WRITABLE_FILE,
  IPC_MESSAGE_MAKE_FULL_PATH,
  IPC_MESSAGE_REMOVE_FILE,
  IPC_MESSAGE_SAVE_PROJECT,
} from '../../../share/constant/ipcMessages'
import type { ProjectReference, SaveReply } from '../../../share/types/project'
import { getErrorMessage } from '../../../share/util/errors'
import { isEqual } from '../../../share/util/objects'
import { closeDialog, isClosing, openDialog } from '../../store/dialogs'
import { setNotice } from '../../store/editor/editor'
import {
  loadProjectList,
  loadProjectListInWorkspace,
  removeProjectFromProjectListInWorkspace,
  saveFail,
  savePresentState,
  saveProject,
  saveSuccess,
  setIsMoving,
  setProjectFile,
} from '../../store/projects'
import { getEditorWarningDialogInfo } from '../../store/select/editor'
import {
  findProject,
  getIsMoving,
  getIsOpening,
  getIsStarred,
  getPassword,
  getProjectFile,
  getProjectName,
  getSaveLocation,
} from '../../store/select/projects'
import { takePicture } from '../capture'
import { askHost, askHostNow, type Flow, select } from '../effects'
import { describeFault } from './diskFaults'
import { getProjectJSONHash, makeProjectData } from './projectDocument'
import { untilRead, warn } from './questions'
import { addToRecentList } from './recentList'
import { checkValidResourceExist, saveProjectJSON, UNWRITTEN_MSG, type WrittenDocument } from './writeDocument'

/** Milliseconds that a save may take before the designer is told. */
const SLOW = 10_000
const SLOW_DISK_MSG =
  'The project is still being saved: its disk is slow, or does not answer. You can go on. If you leave the project before it is saved, what it holds is kept in a file of its own.'

/** A project's file, and the document that is now in it. */
export type SavedFile = { path: string; preview?: string; written: WrittenDocument }

/** Puts the open project into its file. It counts as saved only when the host says where that lies. */
export function* saveProjectSaga(): Flow {
  yield* updateProjectlistInWorkspaceSaga()
  try {
    yield effects.call(saveLatest, saveInPlace)
  } catch (error) {
    yield* listAgain()
    if (yield* isReadOnlyProject()) {
      console.log('Exceptionally consider as Save Project Success for read-only projects')
      yield effects.put(saveSuccess())
    } else {
      yield* failToSave(error)
    }
  }
}

/**
 * Saves, and once more for a designer who has asked for it again meanwhile. A save that began anew each time would not
 * reach the file before the designer rests, since a picture of the face takes its time.
 */
export function* saveLatest(save: () => Flow<unknown>): Flow {
  const next: Task = yield effects.fork(function* (): Flow {
    yield effects.take(saveProject)
  })
  try {
    // A call, because what is left by "yield*" goes on where a "finally" has an effect.
    yield effects.call(save)
  } finally {
    yield effects.cancel(next)
  }
  if (yield* select(getIsMoving)) {
    return // by now the project is put into another file, which ends this save, too
  }
  if (next.isCancelled()) {
    yield effects.put(saveSuccess())
  } else {
    yield effects.call(saveLatest, saveInPlace)
  }
}

function* saveInPlace(): Flow {
  yield* finishSave(yield* packProject())
}

/** Fails with the reason, as the designer reads it. */
export function* packProject(folder?: string, name?: string, password?: string): Flow<SavedFile> {
  if (yield* select(getIsOpening)) {
    // The working copy is already that of the next project, whose file would get this one's document.
    throw new Error('another project is being opened')
  }
  // Another place may be chosen while the picture is taken.
  const { dirPath, projectName } = yield* getOpenReference()
  const written = yield* saveProjectJSON()
  if (!written) {
    throw new Error(UNWRITTEN_MSG)
  }
  yield* checkValidResourceExist(written)
  // Whoever begins to put the project into another file changes the document, which shall not get into this one.
  const { preview } = yield effects.race({
    preview: effects.call(takePicture, 'StartCapture'),
    isMoving: effects.take(setIsMoving),
  })
  if (preview) {
    console.log(`screenshot success: ${preview}`)
  }
  const passwd = password ?? (yield* select(getPassword))
  const request = askHost(IPC_MESSAGE_SAVE_PROJECT, passwd, folder ?? dirPath, name ?? projectName)
  // A call, because what is left by "yield*" goes on where a "finally" has an effect.
  const reply: SaveReply | undefined = yield effects.call(tellIfSlow, request)
  if (!reply?.saveProjectPath) {
    throw new Error(reply?.message ?? 'the application does not answer')
  }
  console.log(`Save-success: ${reply.saveProjectPath}`)
  if (reply.otherVersion) {
    const reason = 'The file of this project was damaged, or another program had changed it.'
    yield effects.put(warn(`${reason} That version is now in "${reply.otherVersion}".`))
  }
  return { path: reply.saveProjectPath, preview, written }
}

/** A save that ends well says nothing, so the designer would take the silence of one that hangs for success. */
function* tellIfSlow(save: Flow<SaveReply | undefined>): Flow<SaveReply | undefined> {
  const teller = yield effects.fork(function* (): Flow {
    yield effects.delay(SLOW)
    yield* untilRead('NoticeDialog')
    if ((yield* select(getEditorWarningDialogInfo)).open) {
      return // whoever wants to leave is being asked already
    }
    yield effects.put(openDialog('NoticeDialog', { msg: SLOW_DISK_MSG, size: 'medium' }))
    try {
      // Closed by the designer, who may be reading another notice when the save ends.
      yield effects.take(isClosing('NoticeDialog'))
    } finally {
      if (yield effects.cancelled()) {
        yield effects.put(closeDialog('NoticeDialog'))
      }
    }
  })
  try {
    return yield* save
  } finally {
    yield effects.cancel(teller)
  }
}

/** Changes made while the host was packing are not in the file, and do not count as saved. */
export function* finishSave({ path, preview = '', written }: SavedFile): Flow {
  yield effects.put(savePresentState({ presentState: getProjectJSONHash(written.document) }))
  yield effects.put(setProjectFile('writable'))
  yield* addToRecentList({ projectPath: path, previewPath: preview, isStarred: yield* select(getIsStarred) })
  yield effects.put(loadProjectList())
  if (isEqual(written.document, yield* select(makeProjectData))) {
    yield effects.put(setNotice('Saved'))
  }
}

export function* failToSave(error: unknown): Flow {
  const reason = getErrorMessage(error)
  console.error(`Save-fail: ${reason}`)
  yield effects.put(saveFail())
  yield effects.put(warn(`The project could not be saved. ${describeFault(reason)}`))
}

/** True for a project that has no file yet, and when nobody knows: only a certain "no" spares the question. */
export function* isWritableProject(): Flow<boolean> {
  return (yield* askHostNow(IPC_MESSAGE_CHECK_WRITABLE_FILE)) ?? true
}

/** Whether the project has been read-only from its opening. A file that could be written before does not count. */
export function* isReadOnlyProject(): Flow<boolean> {
  return (yield* select(getProjectFile)) === 'readOnly' && !(yield* isWritableProject())
}

/** The workspace page shows the project anew once its file has changed; until then it has no entry. */
export function* updateProjectlistInWorkspaceSaga(): Flow {
  const item = yield* select(findProject('workspace', yield* getOpenReference()))
  if (item) {
    yield effects.put(removeProjectFromProjectListInWorkspace({ projectName: item.projectInfo }))
    yield* askHostNow(IPC_MESSAGE_REMOVE_FILE, item.thumbnail)
  }
}

/** A file that has not changed is reported by nobody else. The host makes its thumbnail anew. */
function* listAgain(): Flow {
  const { dirPath, projectName } = yield* getOpenReference()
  const filePath = yield* askHostNow(IPC_MESSAGE_MAKE_FULL_PATH, dirPath, projectName)
  if (filePath) {
    yield effects.put(loadProjectListInWorkspace([{ filePath, action: 'ADD' }]))
  }
}

function* getOpenReference(): Flow<ProjectReference> {
  return { dirPath: yield* select(getSaveLocation), projectName: yield* select(getProjectName) }
}

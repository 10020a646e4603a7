import type { UnknownAction } from '@reduxjs/toolkit'
import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_GET_NEW_SAVE_LOCATION, IPC_MESSAGE_SEPARATE_PATH } from '../../../share/constant/ipcMessages'
import type { ProjectReference, SaveLocationReply } from '../../../share/types/project'
import { getFileName } from '../../../share/util/fileTypes'
import { isEqual } from '../../../share/util/objects'
import {
  askToOverwrite,
  EncryptContent,
  EncryptProjectFilePostfix,
  EncryptSampleContent,
  invalidCharacterErrMsg,
  invalidWorkspacePathMsg,
  longNameErrMsg,
  MaxProjectNameLength,
} from '../../../share/util/projectNames'
import { openDialog } from '../../store/dialogs'
import { setNotice } from '../../store/editor/editor'
import {
  removeProjectFromProjectListInWorkspace,
  saveFail,
  saveSuccess,
  setIsChoosingPlace,
  setIsMoving,
  setPassword,
  setProjectName,
  setSaveLocation,
} from '../../store/projects'
import { findProject, getCopyFolder, getIsMoving, getProjectName, isSampleOpen } from '../../store/select/projects'
import { askHost, askHostNow, type Flow, select } from '../effects'
import { followName, getFaceNames, setFaceNames } from './followName'
import { ask, warn } from './questions'
import { failToSave, finishSave, packProject, type SavedFile, saveLatest, saveProjectSaga } from './saveProject'
import { saveProjectJSON } from './writeDocument'

/** Puts the project into another file, which then is the open one. */
export const saveAsProjectSaga = () => saveElsewhere(saveSuccess())

/** The next version of the application replaces its samples, and with them whatever was saved there. */
export function* saveOpenProjectSaga(): Flow {
  if (yield* select(getIsMoving)) {
    return // it belongs into the new file, and whoever makes that saves once more
  }
  // A sample for which no place is chosen is not saved, and a designer who is about to leave stays with it.
  yield* (yield* select(isSampleOpen)) ? saveElsewhere(saveFail()) : saveProjectSaga()
}

function* saveElsewhere(withoutPlace: UnknownAction): Flow {
  try {
    // Calls, because what is left by "yield*" goes on where a "finally" has an effect.
    const chosen: SaveLocationReply | undefined = yield effects.call(choosePlace)
    if (!chosen) {
      yield effects.put(withoutPlace)
      return
    }
    yield effects.call(saveLatest, () => moveTo(chosen.saveLocation, chosen.projectName))
  } catch (error) {
    yield* failToSave(error)
  }
}

function* choosePlace(): Flow<SaveLocationReply | undefined> {
  yield effects.put(setIsChoosingPlace(true))
  try {
    const chosen = yield* askHost(IPC_MESSAGE_GET_NEW_SAVE_LOCATION)
    return chosen && (yield* isUsable(chosen)) ? chosen : undefined
  } finally {
    yield effects.put(setIsChoosingPlace(false))
  }
}

/** A locked copy stands beside the project's own file, and is the open one from now on. */
export function* exportEncryptedProjectSaga({ payload: { passwd } }: { payload: { passwd: string } }): Flow {
  const name = `${yield* select(getProjectName)}${EncryptProjectFilePostfix}`
  const content = (yield* select(isSampleOpen)) ? EncryptSampleContent : EncryptContent
  const folder = yield* select(getCopyFolder)
  let file = ''
  try {
    yield effects.call(saveLatest, function* (): Flow {
      file = getFileName(yield effects.call(moveTo, folder, name, passwd))
    })
    yield effects.put(openDialog('NoticeDialog', { msg: `${content}\n[${file}]`, size: 'medium' }))
    yield effects.put(setNotice(`The open project is now ${file}`))
  } catch (error) {
    yield* failToSave(error)
  }
}

/** Packs the project into another file, which becomes the project's own only when it is there. */
function* moveTo(folder: string, name: string, passwd?: string): Flow<string> {
  yield effects.put(setIsMoving(true))
  try {
    return yield* move(folder, name, passwd)
  } finally {
    yield effects.put(setIsMoving(false))
  }
}

function* move(folder: string, name: string, passwd?: string): Flow<string> {
  const saved = yield* packAs(folder, name, passwd)
  const place = yield* askHostNow(IPC_MESSAGE_SEPARATE_PATH, saved.path)
  yield* dropFromWorkspaceList({ dirPath: folder, projectName: name })
  yield effects.put(setProjectName({ projectName: place?.filename ?? name, isSaveAs: true }))
  yield effects.put(setSaveLocation({ workspacePath: place?.parentDir ?? folder }))
  if (passwd !== undefined) {
    yield effects.put(setPassword({ passwd }))
  }
  // The host notes beside the working copy where it belongs.
  yield* saveProjectJSON()
  yield* finishSave(saved)
  return saved.path
}

/** The new file holds the names that go with it. If it can't be written, the face keeps its old ones. */
function* packAs(folder: string, name: string, passwd?: string): Flow<SavedFile> {
  const oldNames = yield* select(getFaceNames)
  yield* followName(name, folder)
  const newNames = yield* select(getFaceNames)
  try {
    return yield* packProject(folder, name, passwd)
  } catch (error) {
    // What the designer has typed meanwhile stays.
    if (isEqual(yield* select(getFaceNames), newNames)) {
      yield* setFaceNames(oldNames)
    }
    throw error
  }
}

function* isUsable({ state, projectName }: SaveLocationReply): Flow<boolean> {
  switch (state) {
    case 'VALID':
      return true
    case 'DUPLICATE':
      return yield* ask(askToOverwrite(projectName))
    case 'INVALID':
      yield effects.put(warn(projectName.length > MaxProjectNameLength ? longNameErrMsg : invalidCharacterErrMsg))
      return false
    case 'NON_WRITABLE':
      yield effects.put(warn(invalidWorkspacePathMsg))
      return false
  }
}

/** The watcher of the folder brings the project back with its new preview. */
function* dropFromWorkspaceList(project: ProjectReference): Flow {
  const item = yield* select(findProject('workspace', project))
  if (item) {
    yield effects.put(removeProjectFromProjectListInWorkspace({ projectName: item.projectInfo }))
  }
}

import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_GET_PROJECT_FILEPATH,
  IPC_MESSAGE_SAVE_PROJECT,
  IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON,
} from '../../../share/constant/ipcMessages'
import type { ProjectDocument } from '../../../share/types/projectDocument'
import { openDialog } from '../../store/dialogs'
import { saveFail, savePresentState, saveSuccess } from '../../store/projects'
import { askHost, askHostNow, type Flow, select } from '../effects'
import { getProjectJSONHash, makeProjectData, writeDocument } from './projectDocument'

/** Puts the open project into its file. It counts as saved only when the host says where it lies. */
export function* saveProjectSaga(): Flow {
  const document = makeProjectData(yield* select(state => state))
  const message = yield* saveDocument(document)
  if (message) {
    console.error(`Save-fail: ${message}`)
    yield effects.put(saveFail())
    yield effects.put(openDialog('WarningDialog', { msg: `The project could not be saved: ${message}` }))
    return
  }
  // What was changed while the host was packing is not in the file.
  yield effects.put(savePresentState({ presentState: getProjectJSONHash(document) }))
  yield effects.put(saveSuccess())
}

/** Nothing when all went well, else the reason. */
function* saveDocument(document: ProjectDocument): Flow<string | undefined> {
  try {
    if (!(yield* saveProjectJSON(document))) {
      return 'the working copy can not be written'
    }
    const password = yield* select(state => state.projects.password)
    const reply = yield* askHost(IPC_MESSAGE_SAVE_PROJECT, password)
    return reply?.saveProjectPath ? undefined : (reply?.message ?? 'the application does not answer')
  } catch (error) {
    return String(error)
  }
}

/** Writes the document into the working copy, from which the host packs the file. False when that fails. */
export function* saveProjectJSON(document: ProjectDocument): Flow<boolean> {
  const folder = (yield* askHostNow(IPC_MESSAGE_GET_PROJECT_FILEPATH)) ?? ''
  const { text } = writeDocument(document, folder)
  return (yield* askHost(IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON, text)) ?? false
}

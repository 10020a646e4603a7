import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_CLEAN_UP_UNUSED_FILES,
  IPC_MESSAGE_COPY_FILES,
  IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG,
} from '../../../share/constant/ipcMessages'
import type { LegacyImportResult } from '../../../share/types/project'
import { refineResourceID } from '../../model/identifiers'
import { openDialog } from '../../store/dialogs'
import { addBitmapFonts } from '../../store/setting'
import { attachChild } from '../../store/watchface/newLayers'
import { NO_ROOM_MSG } from '../editing/importFiles'
import { askHost, askHostNow, type Flow, putUndoable, select } from '../effects'
import { importUntilClosed } from '../untilClosed'
import { listQVNImages, makeQVNSceneData } from './legacyFace'

type UnpackedFace = Extract<LegacyImportResult, { result: 'SUCCESS' }>

/** Adds a face of the earlier designer to the open one, as a group. */
export function* importQVNProjectSaga(): Flow {
  const reply = yield* askHostNow(IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG)
  if (reply?.result === 'FAILED') {
    yield effects.put(openDialog('WarningDialog', { msg: reply.errMessage }))
  } else if (reply?.result === 'SUCCESS') {
    yield* importUntilClosed(addFace(reply))
  }
}

function* addFace(face: UnpackedFace): Flow {
  let isFull = false
  try {
    const images = yield* copyImages(face)
    isFull = Object.values(images).includes('')
    if (isFull) {
      throw new Error('there is no room for its pictures')
    }
    const fontsInUse = yield* select(state => state.setting.bitmapFonts)
    const { group, bitmapFonts } = makeQVNSceneData(face.xmlData, face.qvnFileName, images, fontsInUse)
    // The step of the command that began the import has ended while the images were copied.
    yield* putUndoable(attachChild(group))
    yield effects.put(addBitmapFonts(bitmapFonts))
  } catch (error) {
    console.error('qvnDatas is corrupted!', error)
    const msg = isFull ? `The face can not be added. ${NO_ROOM_MSG}` : 'Not supported file.'
    yield effects.put(openDialog('WarningDialog', { msg }))
  }
  console.info('delete file count:', yield* askHostNow(IPC_MESSAGE_CLEAN_UP_UNUSED_FILES))
}

/** The project keeps the images under names of their own. Unreadable images are missing in the answer. */
function* copyImages({ projectPath, xmlData }: UnpackedFace): Flow<Record<string, string>> {
  const files = listQVNImages(xmlData).map(image => {
    const path = `${projectPath}/res/drawable-nodpi/${image}`
    return [image, { path, name: refineResourceID(image) }]
  })
  return (yield* askHost(IPC_MESSAGE_COPY_FILES, Object.fromEntries(files))) ?? {}
}

import * as effects from 'redux-saga/effects'
import { hasHost } from '../../desktop/hostMessages'
import { beginsWorkingCopy } from '../../store/projects'
import { addBitmapFont, addFont } from '../../store/setting'
import { initWatchfaceSlice } from '../../store/watchface/document'
import { importImage, importMultipleImage } from '../../store/watchface/imageImports'
import { setMultimediaDefaultThumbnail } from '../../store/watchface/media'
import { importMultipleMultimedia } from '../../store/watchface/multimediaImports'
import type { Flow } from '../effects'
import { takeEvery } from '../takeActions'
import { importBitmapFont, importFont } from './importFonts'
import { importImages, importOneImage } from './importImages'
import { drawFirstFrame, importMultimedia } from './importMultimedia'

/** Files that the designer brings into the project. Several imports can be at work. */
export function* watchResource(): Flow {
  if (!hasHost()) {
    console.log('resource features need the desktop host')
    return
  }
  yield takeEvery(importImage, untilOtherDocument(importOneImage))
  yield takeEvery(importMultipleImage, untilOtherDocument(importImages))
  yield takeEvery(importMultipleMultimedia, untilOtherDocument(importMultimedia))
  yield takeEvery(addFont, untilOtherDocument(importFont))
  yield takeEvery(addBitmapFont, untilOtherDocument(importBitmapFont))
  yield takeEvery(setMultimediaDefaultThumbnail, untilOtherDocument(drawFirstFrame))
}

/** The files go into the open project, so another document has no use for them. */
const untilOtherDocument = <Request>(handle: (request: Request) => Flow) =>
  function* ({ payload }: { payload: Request }): Flow {
    yield effects.race([effects.call(handle, payload), effects.take([initWatchfaceSlice.match, beginsWorkingCopy])])
  }

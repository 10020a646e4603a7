import { addBitmapFont, addFont } from '../../store/setting'
import { importImage, importMultipleImage } from '../../store/watchface/imageImports'
import { setMultimediaDefaultThumbnail } from '../../store/watchface/media'
import { importMultipleMultimedia } from '../../store/watchface/multimediaImports'
import type { Flow } from '../effects'
import { takeEvery } from '../takeActions'
import { importUntilClosed, untilClosed } from '../untilClosed'
import { importBitmapFont, importFont } from './importFonts'
import { importImages, importOneImage } from './importImages'
import { drawFirstFrame, importMultimedia } from './importMultimedia'

/** Files that the designer brings into the project. Several imports can be at work. */
export function* watchResource(): Flow {
  yield takeEvery(importImage, forOpenProject(importOneImage))
  yield takeEvery(importMultipleImage, forOpenProject(importImages))
  yield takeEvery(importMultipleMultimedia, forOpenProject(importMultimedia))
  yield takeEvery(addFont, forOpenProject(importFont))
  yield takeEvery(addBitmapFont, forOpenProject(importBitmapFont))
  yield takeEvery(setMultimediaDefaultThumbnail, ({ payload }) => untilClosed(drawFirstFrame(payload)))
}

const forOpenProject =
  <Request>(handle: (request: Request) => Flow) =>
  ({ payload }: { payload: Request }): Flow =>
    importUntilClosed(handle(payload))

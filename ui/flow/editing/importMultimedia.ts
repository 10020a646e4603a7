import { call, put } from 'redux-saga/effects'
import {
  IPC_MESSAGE_COPY_MULTIMEDIA_FILES,
  IPC_MESSAGE_LOAD_MULTIMEDIA_FILE,
} from '../../../share/constant/ipcMessages'
import { FILE_SCHEME } from '../../../share/util/text'
import { ipcInvoke } from '../../desktop/hostMessages'
import type { ImportedMultimedia, ImportRequests } from '../../model/creation/importRequests'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { createDefaultThumbnail } from '../../model/styles/thumbnails'
import { findElementById } from '../../store/select/face'
import { getLayerNaming } from '../../store/select/preferences'
import { getSelectedIds } from '../../store/select/selection'
import { type MultimediaThumbnailRequest, setMultimediaDefaultThumbnailDone } from '../../store/watchface/media'
import { importMultipleMultimediaDone } from '../../store/watchface/multimediaImports'
import { takePicture } from '../capture'
import { type Flow, select } from '../effects'
import { type Copied, type ImportSource, importFiles, toSource, warnOfFailed } from './importFiles'
import { isLatestChoice, noteChoices } from './latestChoices'
import { putArrivedFiles } from './putArrivedFiles'

/** Animated GIFs and WebPs, which the project keeps as they are. */
export function* importMultimedia({ requests, insertPosition }: ImportRequests): Flow {
  noteChoices(requests.map(({ param }) => param))
  const selected = yield* select(getSelectedIds)
  const sources = requests.map(toSource)
  const { contents, ...failures } = yield* importFiles(IPC_MESSAGE_COPY_MULTIMEDIA_FILES, sources, readAnimation)
  const multimediaFiles: ImportedMultimedia[] = []
  for (const file of contents.filter(({ param }) => isLatestChoice(param))) {
    multimediaFiles.push({ ...file, defaultThumbnail: yield* makeStyleThumbnail(file) })
  }
  const layerNaming = yield* select(getLayerNaming)
  yield* putArrivedFiles(importMultipleMultimediaDone({ multimediaFiles, layerNaming, insertPosition }), selected)
  yield* warnOfFailed(failures)
}

/** The animation has the size of its first frame. */
async function readAnimation({ address, name, request }: Copied<ImportSource>): Promise<ImportedMultimedia> {
  const { width, height } = (await ipcInvoke(IPC_MESSAGE_LOAD_MULTIMEDIA_FILE, address)) ?? {}
  if (!width || !height) {
    throw new Error(`failed to load animation (${address})`)
  }
  return { name: request.resourceId, path: address, param: request.param, image: name, width, height }
}

/** A style is shown by the picture of its first frame, in the size of its element. */
function* makeStyleThumbnail({ param, path }: ImportedMultimedia): Flow<string | undefined> {
  const element = param.type === 'style' && (yield* select(state => findElementById(state, param.value.id)))
  if (!element) {
    return undefined
  }
  const { width, height } = getPlacement(element)
  const [picture] = (yield call(createDefaultThumbnail, path, width, height)) ?? []
  // An address without the scheme would not count as a file of the project.
  return picture && FILE_SCHEME + picture
}

/** Asked for by a view that has found an animation without a picture of its first frame. */
export function* drawFirstFrame({ type, option, id, category }: MultimediaThumbnailRequest): Flow {
  const value = yield* takePicture(type, option)
  if (value) {
    yield put(setMultimediaDefaultThumbnailDone({ id, category, path: option.multimediaData.path, value }))
  }
}

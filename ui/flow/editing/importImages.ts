import { call, put } from 'redux-saga/effects'
import { IPC_MESSAGE_COPY_FILE, IPC_MESSAGE_COPY_FILES } from '../../../share/constant/ipcMessages'
import { getErrorMessage } from '../../../share/util/errors'
import { INVALID_TYPE_WARNING_MSG } from '../../../share/util/fileTypes'
import { readImageSize } from '../../desktop/images'
import type { ImportedImage, ImportRequest, ImportRequests } from '../../model/creation/importRequests'
import { refineResourceID } from '../../model/identifiers'
import { openDialog } from '../../store/dialogs'
import { getLayerNaming } from '../../store/select/preferences'
import { getSelectedIds } from '../../store/select/selection'
import { importImageDone, importImageFail, importMultipleImageDone } from '../../store/watchface/imageImports'
import { askHost, type Flow, select } from '../effects'
import { type Copied, type ImportSource, importFiles, NO_ROOM_MSG, toSource, warnOfFailed } from './importFiles'
import { isLatestChoice, noteChoices } from './latestChoices'
import { putArrivedFiles } from './putArrivedFiles'

const NOT_ADDED_MSG = `The pictures can not be added. ${NO_ROOM_MSG}`

/** Images are added in the order of the requests, however long each takes. */
export function* importImages({ requests, insertPosition }: ImportRequests): Flow {
  if (requests.length === 0) {
    return
  }
  noteChoices(requests.map(({ param }) => param))
  const selected = yield* select(getSelectedIds)
  try {
    const sources = requests.map(toSource)
    const { contents, ...failures } = yield* importFiles(IPC_MESSAGE_COPY_FILES, sources, readImage)
    if (contents.length === 0) {
      throw new Error(failures.isFull ? NOT_ADDED_MSG : 'Failed to import invalid images')
    }
    const imageFiles = contents.filter(({ param }) => isLatestChoice(param))
    const previewImage = imageFiles[0]?.image
    const layerNaming = yield* select(getLayerNaming)
    yield* putArrivedFiles(importMultipleImageDone({ imageFiles, layerNaming, insertPosition, previewImage }), selected)
    yield* warnOfFailed(failures)
  } catch (error) {
    console.error('failed to import images:', error)
    yield put(openDialog('WarningDialog', { msg: getErrorMessage(error) }))
  }
}

/** An image that can't be used changes nothing. */
export function* importOneImage(request: ImportRequest): Flow {
  const { resourceId: fileName, srcFile, load, param, onComplete } = request
  noteChoices([param])
  const selected = yield* select(getSelectedIds)
  let resourcePath: string | undefined
  try {
    resourcePath = yield* askHost(IPC_MESSAGE_COPY_FILE, srcFile, refineResourceID(fileName))
    if (!resourcePath) {
      throw new Error('Failed to copy image file')
    }
    const image = load ? yield call(readImageSize, resourcePath) : undefined
    if (!isLatestChoice(param)) {
      return
    }
    const layerNaming = yield* select(getLayerNaming)
    yield* putArrivedFiles(importImageDone({ fileName, resourcePath, param, layerNaming, image }), selected, onComplete)
  } catch (error) {
    console.error(`failed to import "${srcFile}":`, error)
    yield put(importImageFail({ fileName, param, error }))
    yield put(openDialog('WarningDialog', { msg: resourcePath === '' ? NOT_ADDED_MSG : INVALID_TYPE_WARNING_MSG }))
  }
}

const readImage = async ({ address, request }: Copied<ImportSource>): Promise<ImportedImage> => ({
  name: request.resourceId,
  path: address,
  param: request.param,
  image: await readImageSize(address),
})

import { MAX_ANIMAION_IMAGE_COUNT } from '../../share/constant/limits'
import { INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { openFileSelector } from '../desktop/fileSelector'
import { warn } from '../flow/project/questions'
import { type ImportRequest, requestImport } from '../model/creation/importRequests'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'
import { findElementById } from '../store/select/face'
import { getSelectedIds } from '../store/select/selection'
import { importImage, importMultipleImage } from '../store/watchface/imageImports'
import { importMultipleMultimedia } from '../store/watchface/multimediaImports'
import { chooseFiles } from './chooseMedia'

/** The files for which a sequence of `count` frames has room. The designer hears of it when some are left out. */
export function getAddableImages<File>({ dispatch }: AppStore, count: number, files: readonly File[]): readonly File[] {
  const room = Math.max(0, MAX_ANIMAION_IMAGE_COUNT - count)
  if (room === 0 || files.length > room) {
    dispatch(warn(`You can add up to ${MAX_ANIMAION_IMAGE_COUNT} image files.`))
  }
  return files.slice(0, room)
}

/** Has images chosen that become frames of the sequence, at its end when there is no place for them. */
export function importFrames(store: AppStore, id: string, insertPosition?: number): void {
  const files = chooseFiles(store, 'image', true, 'animation')
  const count = findElementById(store.getState(), id)?.categories.animation?.properties.images.value.length
  if (files.length === 0 || count === undefined) {
    return
  }
  const value = { category: 'image', property: 'image', imageType: 'animationAppend', ids: [id] } as const
  const added = getAddableImages(store, count, files)
  const requests = added.map(file => requestImport(file, { type: 'add', value }, { load: true }))
  if (requests.length > 0) {
    store.dispatch(importMultipleImage({ requests, insertPosition }))
  }
}

/** A sequence is one layer that shows images in turn. Files that move by themselves get a layer each. */
export type AnimationKind = 'animation' | 'multimedia'

/** Has the files chosen. An unusable one among them refuses them all. */
export function chooseAnimation(store: AppStore, kind: AnimationKind): ImportRequest[] {
  const media = kind === 'animation' ? 'image' : 'multimedia'
  const { files, state } = openFileSelector(media, true, kind)
  if (state === 'invalidType') {
    store.dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
  if (state) {
    return []
  }
  const target =
    media === 'image'
      ? ({ category: 'image', property: 'image' } as const)
      : ({ category: 'multimedia', property: 'multimedia' } as const)
  const added = kind === 'animation' ? getAddableImages(store, 0, files) : files
  return added.map(file => requestImport(file, { type: 'add', value: { ...target, imageType: kind } }, { load: true }))
}

export function importAnimation({ dispatch }: AppStore, kind: AnimationKind, requests: ImportRequest[]): void {
  if (requests.length > 0) {
    dispatch(kind === 'animation' ? importMultipleImage({ requests }) : importMultipleMultimedia({ requests }))
  }
}

/** Has a picture chosen that stands for the selected animations while they don't play, or for one of their styles. */
export function importPreview(store: AppStore, index: number): void {
  const ids = getSelectedIds(store.getState())
  const [file] = chooseFiles(store, 'image', false, 'image')
  if (file) {
    const value = { category: 'trigger', property: 'thumbnail', index, ids } as const
    store.dispatch(importImage(requestImport(file, { type: 'thumbnail', value })))
  }
}

import { MAX_ANIMAION_IMAGE_COUNT } from '../../share/constant/limits'
import type { ImportRequest } from '../model/creation/importRequests'
import { setEditorWarningDialogInfo } from '../store/editor/editor'
import type { AppStore } from '../store/rootReducer'
import { findElementById } from '../store/select/face'
import { importMultipleImage } from '../store/watchface/imageImports'
import { chooseFiles } from './media'

/** Those for which a sequence of so many frames has room. The designer hears of it when some have to go. */
export function getAddableImages<File>({ dispatch }: AppStore, count: number, files: readonly File[]): readonly File[] {
  const room = Math.max(0, MAX_ANIMAION_IMAGE_COUNT - count)
  if (room === 0 || files.length > room) {
    const content = `You can add up to ${MAX_ANIMAION_IMAGE_COUNT} image files.`
    dispatch(setEditorWarningDialogInfo({ open: true, content, cancelable: false }))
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
  const requests = getAddableImages(store, count, files).map(({ name, path }): ImportRequest => {
    return { resourceId: name, srcFile: path, load: true, param: { type: 'add', value } }
  })
  if (requests.length > 0) {
    store.dispatch(importMultipleImage({ requests, insertPosition }))
  }
}

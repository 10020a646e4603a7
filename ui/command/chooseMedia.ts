import type { NamedPath } from '../../share/types/propertyValues'
import type { DialogFolderKey } from '../../share/types/requests/dialog'
import { INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { getDefaultPathFromElementType, openFileSelector } from '../desktop/fileSelector'
import { requestImport } from '../model/creation/importRequests'
import { isAnalogHandElement } from '../model/elements/elementTypes'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'
import { getSingleElement } from '../store/select/selection'
import { importImage, importMultipleImage } from '../store/watchface/imageImports'
import { importMultipleMultimedia } from '../store/watchface/multimediaImports'

/** Files of another kind are left out, and the designer hears of it. */
export function chooseFiles(
  { dispatch }: AppStore,
  kind: 'image' | 'multimedia',
  isMultiple: boolean,
  folder: DialogFolderKey,
): NamedPath[] {
  const { files, state } = openFileSelector(kind, isMultiple, folder)
  if (state === 'invalidType') {
    dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
  return files
}

/** New layers for the pictures that the designer chooses. */
export function addChosenImages(store: AppStore, imageType: 'image' | 'index' | 'analogHandCustom'): void {
  const value = { category: 'image', property: 'image', imageType } as const
  const files = chooseFiles(store, 'image', true, imageType)
  const requests = files.map(file => requestImport(file, { type: 'add', value }, { load: true }))
  if (requests.length > 0) {
    store.dispatch(importMultipleImage({ requests }))
  }
}

/** Another file for the selected layer, which stays as it is. A clock has several, in a dialog of their own. */
export function swapMedia(store: AppStore): void {
  const element = getSingleElement(store.getState())
  if (!element) {
    return
  }
  const { id, type } = element
  if (type === 'analogClock') {
    store.dispatch(openDialog('AnalogClockAddImageDialog', { title: 'Image swap', type: 'imageSwap' }))
    return
  }
  const kind = type === 'multimedia' ? 'multimedia' : 'image'
  const [file] = chooseFiles(store, kind, false, getDefaultPathFromElementType(type))
  if (!file) {
    return
  }
  if (kind === 'multimedia') {
    const value = { category: 'multimedia', property: 'multimedia', id } as const
    store.dispatch(
      importMultipleMultimedia({ requests: [requestImport(file, { type: 'change', value }, { load: true })] }),
    )
  } else {
    const value = { category: 'image', property: 'image', id } as const
    // A clock's hand takes the size of its picture; other layers keep theirs.
    store.dispatch(importImage(requestImport(file, { type: 'change', value }, { load: isAnalogHandElement(element) })))
  }
}

/** The picture that a clock's hand will show, once the designer has agreed. */
export type HandSwap = { id: string; file: NamedPath }

/** Has another picture chosen for the hand. The answer takes the place of `swaps`. */
export function swapHandsInAnalogClock(store: AppStore, id: string, swaps: readonly HandSwap[]): readonly HandSwap[] {
  const [file] = chooseFiles(store, 'image', false, 'analogHandHour')
  return file ? [...swaps.filter(swap => swap.id !== id), { id, file }] : swaps
}

/** The hands show the chosen pictures, each in its picture's size. */
export function swapHands({ dispatch }: AppStore, swaps: readonly HandSwap[]): void {
  const requests = swaps.map(({ id, file }) =>
    requestImport(file, { type: 'changeRemote', value: { id, category: 'image', property: 'image' } }),
  )
  if (requests.length > 0) {
    dispatch(importMultipleImage({ requests }))
  }
}

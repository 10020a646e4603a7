import { IPC_MESSAGE_GET_MEDIA_TYPE, IPC_MESSAGE_OPEN_GENERAL_DIALOG } from '../../share/constant/ipcMessages'
import type { NamedPath } from '../../share/types/propertyValues'
import { getFileName, getFileTypes, INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { ipcSendSync } from '../desktop/hostMessages'
import type { ImportRequest, NewImageType } from '../model/creation/importRequests'
import { isAnalogHandElementType } from '../model/elements/elementKinds'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'
import { getSingleElement } from '../store/select/selection'
import { importImage, importMultipleImage } from '../store/watchface/imageImports'
import { importMultipleMultimedia } from '../store/watchface/multimediaImports'

type Kind = 'image' | 'multimedia'

/** Files of another kind are left out, and the designer hears of it. */
function chooseFiles({ dispatch }: AppStore, kind: Kind, allowsSeveral: boolean, folder: string): NamedPath[] {
  const paths =
    ipcSendSync(IPC_MESSAGE_OPEN_GENERAL_DIALOG, kind, getFileTypes(kind, true), allowsSeveral, folder) ?? []
  const fitting = paths.filter(path => ipcSendSync(IPC_MESSAGE_GET_MEDIA_TYPE, path) === kind)
  if (fitting.length < paths.length) {
    dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
  return fitting.map(path => ({ name: getFileName(path), path }))
}

/** New layers for the pictures that the designer chooses. */
export function chooseNewImages(store: AppStore, imageType: NewImageType & ('image' | 'index' | 'analogHandCustom')) {
  const requests = chooseFiles(store, 'image', true, imageType).map(
    ({ name, path }): ImportRequest => ({
      resourceId: name,
      srcFile: path,
      load: true,
      param: { type: 'add', value: { category: 'image', property: 'image', imageType } },
    }),
  )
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
  const [file] = chooseFiles(store, kind, false, type)
  if (!file) {
    return
  }
  const source = { resourceId: file.name, srcFile: file.path }
  if (kind === 'multimedia') {
    const value = { category: 'multimedia', property: 'multimedia', id } as const
    store.dispatch(
      importMultipleMultimedia({ requests: [{ ...source, load: true, param: { type: 'change', value } }] }),
    )
  } else {
    const value = { category: 'image', property: 'image', id } as const
    // Hands turn about a point that depends on the size of their picture.
    const load = isAnalogHandElementType(type)
    store.dispatch(importImage({ ...source, load, param: { type: 'change', value } }))
  }
}

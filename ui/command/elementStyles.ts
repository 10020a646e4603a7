import { MAX_STYLE_COUNT } from '../../share/constant/limits'
import type { Element } from '../../share/types/element'
import type { NamedPath } from '../../share/types/propertyValues'
import { INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { getDefaultPathFromElementType } from '../desktop/fileSelector'
import { requestImport } from '../model/creation/importRequests'
import { isFontStyleableElementType } from '../model/elements/elementTypes'
import { getStyleName } from '../model/styles/elementStyles'
import { openDialog } from '../store/dialogs'
import { dispatchUndoable } from '../store/dispatchUndoable'
import type { AppStore } from '../store/rootReducer'
import { getElementById } from '../store/select/face'
import { getOpening } from '../store/select/projects'
import { getStyleResource } from '../store/select/styles'
import { importMultipleImage } from '../store/watchface/imageImports'
import { importMultipleMultimedia } from '../store/watchface/multimediaImports'
import { removeImageReferenceInfo } from '../store/watchface/styleChoices'
import { chooseFiles, type HandSwap } from './chooseMedia'
import { sortDroppedFiles } from './droppedFiles'

// The looks of one layer, among which the wearer chooses.

/** Has pictures chosen for further looks. Pictures for which there is no room are left out. */
export function addStyles(store: AppStore, id: string): void {
  const element = getElementById(store.getState(), id)
  if (element.type === 'analogClock') {
    store.dispatch(openDialog('AnalogClockAddImageDialog', { title: 'Add Analog Clock Style', type: 'addStyle' }))
    return
  }
  const files = chooseFiles(store, getKind(element), true, getDefaultPathFromElementType(element.type))
  // The element's own look counts as one.
  const room = MAX_STYLE_COUNT - Math.max(1, getStyleResource(element).length)
  importStyles(store, element, files.slice(0, Math.max(0, room)))
}

/** Has another picture chosen for one of the looks, which keeps its place. */
export function swapStyle(store: AppStore, id: string, index: number): void {
  const element = getElementById(store.getState(), id)
  const replaced = getStyleResource(element)[index]?.path
  const files = chooseFiles(store, getKind(element), false, getDefaultPathFromElementType(element.type))
  importStyles(store, element, files.slice(0, 1), replaced)
}

export function deleteStyle({ dispatch }: AppStore, id: string, index: number): void {
  const handleClose = (isConfirmed: boolean) => {
    if (isConfirmed) {
      dispatchUndoable(dispatch, removeImageReferenceInfo({ id, type: 'style', value: index }))
    }
  }
  const content = { text: 'Delete this style?' }
  dispatch(openDialog('CustomDialog', { title: 'Delete', content, cancelable: true, handleClose }))
}

/** Images from the desktop become looks of the layer, unless it chooses among fonts or files that move. */
export async function dropStyles(store: AppStore, id: string, files: readonly File[]): Promise<void> {
  const element = getElementById(store.getState(), id)
  const takesImages = getKind(element) === 'image' && !isFontStyleableElementType(element.type)
  const opening = getOpening(store.getState())
  const { images, hasInvalid } = await sortDroppedFiles(files)
  if (getOpening(store.getState()) !== opening) {
    return
  }
  const requests = takesImages ? images.map((file, index) => makeStyleRequest(id, file, `Style ${index + 1}`)) : []
  if (requests.length > 0) {
    store.dispatch(importMultipleImage({ requests }))
  }
  if (hasInvalid || requests.length < images.length) {
    store.dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
}

/** One more look for each of a clock's hands that a picture was chosen for. */
export function addHandStyles({ dispatch }: AppStore, hands: readonly HandSwap[]): void {
  const requests = hands.map(({ id, file }) => makeStyleRequest(id, file, nameStyle(id)))
  if (requests.length > 0) {
    dispatch(importMultipleImage({ requests }))
  }
}

function importStyles({ dispatch }: AppStore, element: Element, files: readonly NamedPath[], replaced?: string): void {
  const requests = files.map(file => makeStyleRequest(element.id, file, nameStyle(element.id), replaced))
  if (requests.length > 0) {
    const importFiles = getKind(element) === 'image' ? importMultipleImage : importMultipleMultimedia
    dispatch(importFiles({ requests }))
  }
}

/** `replaced` is the file of the look that gets this one. */
const makeStyleRequest = (id: string, file: NamedPath, styleName: string, replaced?: string) =>
  requestImport(file, { type: 'style', value: { id, category: 'style', property: 'images', styleName, replaced } })

const getKind = ({ type }: Element) => (type === 'multimedia' ? 'multimedia' : 'image')

const counts = new Map<string, number>()

/** Numbers the looks that an element has got in this run, also those that are gone again. */
function nameStyle(id: string): string {
  const count = (counts.get(id) ?? 0) + 1
  counts.set(id, count)
  return getStyleName(count)
}

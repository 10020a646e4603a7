import { MAX_SUB_RESOURCE_COUNT } from '../../../share/constant/limits'
import type { NamedPath } from '../../../share/types/propertyValues'
import { INVALID_TYPE_WARNING_MSG } from '../../../share/util/fileTypes'
import { chooseFiles } from '../../command/chooseMedia'
import { checkFiles } from '../../desktop/fileSelector'
import { getPaths } from '../../desktop/files'
import { requestImport } from '../../model/creation/importRequests'
import { openDialog } from '../../store/dialogs'
import type { AppStore } from '../../store/rootReducer'
import { findElementById } from '../../store/select/face'
import { importImage, importMultipleImage } from '../../store/watchface/imageImports'
import { importMultipleMultimedia } from '../../store/watchface/multimediaImports'

type MediaKind = 'image' | 'multimedia'

/** The element's own picture counts as one. */
export const getRoom = (count: number): number => Math.max(0, MAX_SUB_RESOURCE_COUNT - 1 - count)

/** Has a picture chosen that a tap changes to, in place of another one or, at -1, behind all. */
export function chooseTapFile(store: AppStore, id: string, kind: MediaKind, index: number): void {
  const [file] = chooseFiles(store, kind, false, kind)
  if (!file) {
    return
  }
  const { value } = findElementById(store.getState(), id)?.categories.action?.properties.action.value ?? {}
  const request = makeRequest(id, file, index, Array.isArray(value) ? value[index]?.path : undefined)
  store.dispatch(kind === 'image' ? importImage(request) : importMultipleMultimedia({ requests: [request] }))
}

/** Adds files from the desktop, as many as there is room for. The designer hears of the others. */
export async function dropTapFiles(
  store: AppStore,
  id: string,
  kind: MediaKind,
  room: number,
  dropped: readonly File[],
): Promise<void> {
  const { files } = checkFiles(kind, await getPaths(dropped))
  const requests = files.slice(0, room).map(file => makeRequest(id, file, -1))
  if (requests.length > 0) {
    store.dispatch(kind === 'image' ? importMultipleImage({ requests }) : importMultipleMultimedia({ requests }))
  }
  const warnings = [
    ...(files.length > room ? [TOO_MANY_WARNING_MSG] : []),
    ...(files.length < dropped.length ? [INVALID_TYPE_WARNING_MSG] : []),
  ]
  if (warnings.length > 0) {
    store.dispatch(openDialog('WarningDialog', { msg: warnings.join('\n\n') }))
  }
}

const TOO_MANY_WARNING_MSG = `Unable to add more than ${MAX_SUB_RESOURCE_COUNT} images.`

/** The request names the element, because another one can be selected when the copy is there. */
const makeRequest = (id: string, file: NamedPath, index: number, replaced?: string) =>
  requestImport(file, { type: 'changeAction', value: { category: 'action', property: 'action', index, id, replaced } })

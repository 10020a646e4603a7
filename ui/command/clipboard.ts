import { IPC_MESSAGE_GET_CLIPBOARD_IMAGE } from '../../share/constant/ipcMessages'
import { clearClipboard } from '../desktop/clipboard'
import { ipcInvoke } from '../desktop/hostMessages'
import { copySelected, pasteSelected } from '../store/clipboard'
import { dispatchUndoable } from '../store/dispatchUndoable'
import type { AppStore } from '../store/rootReducer'
import { getExternalClipboardFormats } from '../store/select/clipboard'
import { canDoPasteLayers } from '../store/select/editRules'
import { getOpening } from '../store/select/projects'
import { deleteSelected } from '../store/watchface/layerTree'
import { addFiles, sortFiles } from './droppedFiles'

/** Copies the selection, and forgets what another program has copied before, or the next paste would bring that. */
export function copy({ dispatch }: AppStore): void {
  dispatch(copySelected())
  clearClipboard()
}

export function cut(store: AppStore): void {
  copy(store)
  dispatchUndoable(store.dispatch, deleteSelected())
}

let isAsking = false

/** Pictures of other programs come before layers. */
export async function paste(store: AppStore): Promise<void> {
  if (getExternalClipboardFormats().length === 0) {
    pasteLayers(store)
    return
  }
  if (isAsking) {
    return
  }
  isAsking = true
  const opening = getOpening(store.getState())
  const paths = await ipcInvoke(IPC_MESSAGE_GET_CLIPBOARD_IMAGE).catch(() => undefined)
  isAsking = false
  if (getOpening(store.getState()) !== opening) {
    return
  }
  // Files that have gone since they were copied are left out.
  const files = sortFiles(paths ?? [])
  if (files.images.length + files.animations.length > 0) {
    addFiles(store, files)
  } else {
    pasteLayers(store)
  }
}

/** The clipboard may hold files of which none is a picture, and these say nothing about layers. */
function pasteLayers({ dispatch, getState }: AppStore): void {
  if (canDoPasteLayers(getState())) {
    dispatch(pasteSelected())
  }
}

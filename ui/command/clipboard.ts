import { IPC_MESSAGE_GET_CLIPBOARD_IMAGE } from '../../share/constant/ipcMessages'
import type { NamedPath } from '../../share/types/propertyValues'
import { getFileName } from '../../share/util/fileTypes'
import { clearClipboard } from '../desktop/clipboard'
import { loadable } from '../desktop/files'
import { ipcInvoke } from '../desktop/hostMessages'
import { copySelected, pasteSelected } from '../store/clipboard'
import { openDialog } from '../store/dialogs'
import { dispatchUndoable } from '../store/dispatchUndoable'
import type { AppStore } from '../store/rootReducer'
import { getExternalClipboardFormats } from '../store/select/clipboard'
import { canDoPasteLayers } from '../store/select/editRules'
import { getOpenProject } from '../store/select/projects'
import { deleteSelected } from '../store/watchface/layerTree'

/** What another program has copied before is no longer wanted, or the next paste would bring it. */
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
  const project = getOpenProject(store.getState())
  const images = await readClipboardImages().finally(() => {
    isAsking = false
  })
  if (getOpenProject(store.getState()) !== project) {
    return
  }
  if (images) {
    store.dispatch(openDialog('ImportFileDialog', { files: images }))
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

/** Nothing when the clipboard offers no picture, or only such as have gone since they were copied. */
async function readClipboardImages(): Promise<NamedPath[] | undefined> {
  const paths = await ipcInvoke(IPC_MESSAGE_GET_CLIPBOARD_IMAGE).catch(() => undefined)
  if (!paths?.length) {
    return undefined
  }
  const areThere = await Promise.all(paths.map(isReadable))
  const left = paths.filter((_, at) => areThere[at])
  return left.length > 0 ? left.map(path => ({ name: getFileName(path), path })) : undefined
}

async function isReadable(path: string): Promise<boolean> {
  try {
    const { ok, body } = await fetch(loadable(`file://${path}`))
    await body?.cancel()
    return ok
  } catch {
    return false
  }
}

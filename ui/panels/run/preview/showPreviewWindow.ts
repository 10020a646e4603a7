import { IPC_MESSAGE_RUN_PREVIEW_WINDOW_SHOW_EVENT } from '../../../../share/constant/ipcMessages'
import { ipcSendSync } from '../../../desktop/hostMessages'
import { setRunPreviewWindowVisibility } from '../../../store/editor/editor'
import type { AppStore } from '../../../store/rootReducer'
import { getRunPreviewWindowVisibility } from '../../../store/select/editor'

/** Opens the window of the run preview, or brings the open one forward. */
export function showPreviewWindow({ dispatch, getState }: AppStore): void {
  if (getRunPreviewWindowVisibility(getState()) === 'open') {
    ipcSendSync(IPC_MESSAGE_RUN_PREVIEW_WINDOW_SHOW_EVENT)
  } else {
    dispatch(setRunPreviewWindowVisibility('open'))
  }
}

import type * as channel from '../../constant/ipcMessages'
import type { LegacyImportResult } from '../project'

/** Names the folder that a dialog starts in, until the designer has chosen a file from another one. */
export type DialogFolderKey =
  | 'workspacePath'
  | 'sample'
  | 'animation'
  | 'image'
  | 'index'
  | 'analogHandCustom'
  | 'analogHandHour'
  | 'analogHandMin'
  | 'analogHandSec'
  | 'font'
  | 'multimedia'

/** The system's dialogs. A dialog that the designer cancels gives nothing. */
export type DialogRequests = {
  waits: {
    [channel.IPC_MESSAGE_OPEN_WORKSPACE_DIALOG]: (
      folder?: string,
    ) => { fullPath: string; projectDir: string; projectName: string } | undefined
    [channel.IPC_MESSAGE_OPEN_KEYSTORE_DIALOG]: () => string[] | undefined
    [channel.IPC_MESSAGE_OPEN_PLUGIN_DIALOG]: () => string | undefined
    [channel.IPC_MESSAGE_OPEN_SAVE_DIALOG]: () => string | undefined
    [channel.IPC_MESSAGE_OPEN_PNG_DIALOG]: () => string[] | undefined
    [channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG]: () => LegacyImportResult | { result: 'NOT_SELECTED' }
    /** Takes extensions without their dots. Gives an empty list when the designer cancels. */
    [channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG]: (
      filterName: string,
      extensions: readonly string[],
      multiple: boolean,
      folderKey?: DialogFolderKey | (string & {}),
    ) => string[]
  }
}

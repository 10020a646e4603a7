import { IPC_MESSAGE_CONFIRM_APP_CLOSE } from '../../share/constant/ipcMessages'
import { ipcSendSync } from '../desktop/hostMessages'
import { isEditorShown } from '../flow/route'
import { checkSaveDialogOpen, openProject, saveProject } from '../store/projects'
import type { AppStore } from '../store/rootReducer'
import { OpenProjectShortcut, QuitShortcut, SaveProjectShortcut } from '../store/shortcutRecords'
import type { Command } from './command'

export const openCommand: Command = { shortcut: OpenProjectShortcut, run: ({ dispatch }) => dispatch(openProject()) }

export const saveCommand: Command = { shortcut: SaveProjectShortcut, run: ({ dispatch }) => dispatch(saveProject()) }

export const quitCommand: Command = { shortcut: QuitShortcut, run: store => quit(store, 'close') }

/** In the editor there may be work to save first. */
export function quit({ dispatch }: AppStore, name: 'close' | 'closeAll'): void {
  if (isEditorShown()) {
    dispatch(checkSaveDialogOpen({ name }))
  } else {
    ipcSendSync(IPC_MESSAGE_CONFIRM_APP_CLOSE)
  }
}

import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const DialogEventListener: HostListener = {
  name: 'DialogEventListener',
  addIpcEventListener: server => answerRequests<'dialog'>(server, answers),
}

const answers: Answers<'dialog'> = {
  waits: {
    [channel.IPC_MESSAGE_OPEN_WORKSPACE_DIALOG]: () => undefined,
    [channel.IPC_MESSAGE_OPEN_KEYSTORE_DIALOG]: () => undefined,
    [channel.IPC_MESSAGE_OPEN_PLUGIN_DIALOG]: () => undefined,
    [channel.IPC_MESSAGE_OPEN_SAVE_DIALOG]: () => undefined,
    [channel.IPC_MESSAGE_OPEN_PNG_DIALOG]: () => undefined,
    [channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG]: () => ({ result: 'NOT_SELECTED' }),
    [channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG]: () => [],
  },
}

import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const AdbEventListener: HostListener = {
  name: 'AdbEventListener',
  addIpcEventListener: server => answerRequests<'adb'>(server, answers),
}

const answers: Answers<'adb'> = {
  async: {
    [channel.IPC_MESSAGE_ADB_INSTALL]: () => undefined,
    [channel.IPC_MESSAGE_ADB_UNINSTALL]: () => undefined,
    [channel.IPC_MESSAGE_ADB_PUSH]: () => {},
    [channel.IPC_MESSAGE_ADB_PULL]: () => {},
    [channel.IPC_MESSAGE_ADB_SEND_KEY_EVENT]: () => {},
    [channel.IPC_MESSAGE_ADB_SEND_INTENT]: () => '',
    [channel.IPC_MESSAGE_ADB_SHELL]: () => '',
  },
}

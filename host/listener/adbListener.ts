import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests } from '../desktop/listenerUtil'
import { generateKeyevent, installAPK, pull, push, sendIntent, shell, uninstall } from '../runOnDevice/adb'
import type { HostListener } from './hostListener'

export const AdbEventListener: HostListener = {
  name: 'AdbEventListener',
  addIpcEventListener: server => answerRequests<'adb'>(server, answers),
}

const answers: Answers<'adb'> = {
  async: {
    [channel.IPC_MESSAGE_ADB_INSTALL]: installAPK,
    [channel.IPC_MESSAGE_ADB_UNINSTALL]: uninstall,
    [channel.IPC_MESSAGE_ADB_PUSH]: push,
    [channel.IPC_MESSAGE_ADB_PULL]: pull,
    [channel.IPC_MESSAGE_ADB_SEND_KEY_EVENT]: generateKeyevent,
    [channel.IPC_MESSAGE_ADB_SEND_INTENT]: sendIntent,
    [channel.IPC_MESSAGE_ADB_SHELL]: shell,
  },
}

import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const BuildEventListener: HostListener = {
  name: 'BuildEventListener',
  addIpcEventListener: server => answerRequests<'build'>(server, answers),
}

const answers: Answers<'build'> = {
  sync: {
    [channel.IPC_MESSAGE_GET_BUILD_RESULT]: () => ({ result: 'fail', message: '' }),
    [channel.IPC_MESSAGE_GET_PACKAGE_PREFIX]: () => '',
    [channel.IPC_MESSAGE_GET_KEYSTORE_PATH]: () => '',
    [channel.IPC_MESSAGE_CHECK_KEYSTORE_PATH]: () => false,
    [channel.IPC_MESSAGE_CHECK_VALID_DIRECTORY]: () => false,
  },
  waits: {
    [channel.IPC_MESSAGE_CREATE_NEW_KEYSTORE]: () => ({ result: 'fail', message: '' }),
  },
  async: {
    [channel.IPC_MESSAGE_START_BUILD]: () => false,
  },
}

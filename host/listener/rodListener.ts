import * as channel from '../../share/constant/ipcMessages'
import { left } from '../../share/util/either'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const RodEventListener: HostListener = {
  name: 'RodEventListener',
  addIpcEventListener: server => answerRequests<'rod'>(server, answers),
}

const answers: Answers<'rod'> = {
  sync: {
    [channel.IPC_MESSAGE_RUN_ON_PROJECT]: () => [],
    [channel.IPC_MESSAGE_SEARCH_DEVICES]: () => [],
    [channel.IPC_MESSAGE_GET_PROCESSING_STATE]: () => false,
    [channel.IPC_MESSAGE_GET_PROCESSING_RESULT]: () => '',
    [channel.IPC_MESSAGE_SELECT_DEVICE]: () => 'canceled',
    [channel.IPC_MESSAGE_CONNECT_DEVICE_IP]: () => true,
    [channel.IPC_MESSAGE_SHOW_NEW_WINDOW]: () => true,
    [channel.IPC_MESSAGE_GET_CURRENT_AAB_BUILD_DATA]: () => ({}),
  },
  async: {
    [channel.IPC_MESSAGE_START_MEMORY_FOOT_PRINT]: () => left(''),
    [channel.IPC_MESSAGE_END_MEMORY_FOOT_PRINT]: () => left(''),
    [channel.IPC_MESSAGE_SET_PROFILE]: () => true,
    [channel.IPC_MESSAGE_CANCEL_RUN_ON_PROJECT]: () => true,
  },
}

import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const CaptureEventListener: HostListener = {
  name: 'CaptureEventListener',
  addIpcEventListener: server => answerRequests<'capture'>(server, answers),
}

const answers: Answers<'capture'> = {
  sync: {
    [channel.IPC_MESSAGE_RUN_PREVIEW_WINDOW_SHOW_EVENT]: () => {},
  },
  async: {
    [channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA_TO_SCREENSHOT]: () => undefined,
    [channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA]: () => undefined,
    [channel.IPC_MESSAGE_GET_OPR]: () => undefined,
  },
}

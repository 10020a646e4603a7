import path from 'node:path'
import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const UtilEventListener: HostListener = {
  name: 'UtilEventListener',
  addIpcEventListener: server => answerRequests<'util'>(server, answers),
}

const answers: Answers<'util'> = {
  sync: {
    [channel.IPC_MESSAGE_SET_PROJECT_NAME]: () => {},
    [channel.IPC_MESSAGE_GET_PROJECT_FILEPATH]: () => '',
    [channel.IPC_MESSAGE_SET_SAVE_LOCATION]: () => {},
    [channel.IPC_MESSAGE_SET_WORKSPACE_PATH]: ({ workspacePath }) => workspacePath,
    [channel.IPC_MESSAGE_CHECK_FILE_EXISTENCE]: () => false,
    [channel.IPC_MESSAGE_READ_OPEN_SOURCE_FILE]: () => undefined,
    [channel.IPC_MESSAGE_READ_TERMS_OF_SERVICE_FILE]: () => undefined,
    [channel.IPC_MESSAGE_SEPARATE_PATH]: () => ({ parentDir: '', filename: '' }),
    [channel.IPC_MESSAGE_MAKE_FULL_PATH]: () => '',
    [channel.IPC_MESSAGE_GET_PATH_SEPARATER]: () => path.sep,
    [channel.IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH]: () => '',
    [channel.IPC_MESSAGE_SET_TITLE]: () => {},
    [channel.IPC_MESSAGE_SET_WATCHER]: () => 'Watcher-set',
    [channel.IPC_MESSAGE_UNSET_WATCHER]: () => 'Watcher-unset',
    [channel.IPC_MESSAGE_REMOVE_FILE]: () => '',
    [channel.IPC_MESSAGE_GET_SYSTEM_PATH]: () => undefined,
  },
  waits: {
    [channel.IPC_MESSAGE_GET_PREVIEW_FROM_ZIP]: () => undefined,
    [channel.IPC_MESSAGE_GET_MEDIA_TYPE]: () => undefined,
    [channel.IPC_MESSAGE_IS_FONT_TYPE]: () => false,
    [channel.IPC_MESSAGE_GET_MULTIMEDIA_TYPE]: () => false,
    [channel.IPC_MESSAGE_MAKE_DIRECTORY]: () => false,
  },
  async: {
    [channel.IPC_MESSAGE_OPEN_FOLDER]: () => {},
  },
}

import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const ProjectEventListener: HostListener = {
  name: 'ProjectEventListener',
  addIpcEventListener: server => answerRequests<'project'>(server, answers),
}

const answers: Answers<'project'> = {
  sync: {
    [channel.IPC_MESSAGE_REMOVE_PROJECT]: (_project, recentList) => recentList,
    [channel.IPC_MESSAGE_DUPLICATE_PROJECT]: (_project, recentList) => recentList,
    [channel.IPC_MESSAGE_RENAME_PROJECT]: (_old, _new, _folder, recentList, projectList) => ({
      recentList,
      projectList,
    }),
    [channel.IPC_MESSAGE_CHECK_VALID_WORKSPACE]: () => false,
    [channel.IPC_MESSAGE_SAVE_RECENT_LIST]: recentList => recentList,
    [channel.IPC_MESSAGE_SORT_PROJECT_LIST]: list => list,
    [channel.IPC_MESSAGE_CHECK_WRITABLE_FILE]: () => false,
    [channel.IPC_MESSAGE_GET_FILE_DATA]: () => undefined,
    [channel.IPC_MESSAGE_MOVE_TO_WORKSPACE]: (_project, recentList) => recentList,
  },
  waits: {
    [channel.IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE]: () => undefined,
    [channel.IPC_MESSAGE_CHECK_PROJECT_EXISTENCE]: () => false,
    [channel.IPC_MESSAGE_CHECK_PROJECT_DUPLICATION]: () => false,
    [channel.IPC_MESSAGE_FILTER_PROJECT_LIST_BY_PLUGIN]: list => list,
    [channel.IPC_MESSAGE_GET_PLUGIN_INFO]: () => undefined,
    [channel.IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_FILE]: () => false,
    [channel.IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_PASSWORD]: () => false,
    [channel.IPC_MESSAGE_CHECK_COMPATIBILITY]: () => false,
  },
  async: {
    [channel.IPC_MESSAGE_LOAD_SAMPLE_PROJECT_LIST]: () => [],
    [channel.IPC_MESSAGE_LOAD_PROJECT_LIST]: recentList => ({ projectList: [], recentList }),
    [channel.IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE]: list => list,
    [channel.IPC_MESSAGE_OPEN_PROJECT]: () => undefined,
    [channel.IPC_MESSAGE_GET_NEW_SAVE_LOCATION]: () => false,
    [channel.IPC_MESSAGE_SAVE_PROJECT]: () => ({ message: '' }),
    [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: () => {},
    [channel.IPC_MESSAGE_UPDATE_REFERENCE_RESOURCES]: () => {},
    [channel.IPC_MESSAGE_UPDATE_VALID_RESOURCE_LIST]: () => {},
    [channel.IPC_MESSAGE_CHECK_VALID_RESOURCE_LIST]: () => {},
  },
}

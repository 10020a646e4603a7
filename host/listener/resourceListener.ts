import * as channel from '../../share/constant/ipcMessages'
import { loadStringResources, zipResourceFile } from '../build/stringArchive'
import { type Answers, answerRequests, type HostListener } from './listenerUtil'

export const ResourceEventListener: HostListener = {
  name: 'ResourceEventListener',
  addIpcEventListener: server => answerRequests<'resource'>(server, answers),
}

const answers: Answers<'resource'> = {
  sync: {
    [channel.IPC_MESSAGE_CLEAN_UP_UNUSED_FILES]: () => 0,
    [channel.IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: () => '',
  },
  waits: {
    [channel.IPC_MESSAGE_RENAME_FILE]: () => null,
    [channel.IPC_MESSAGE_SAVE_FILE]: (_kind, name) => ['', name],
    [channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL]: name => ['', name],
  },
  async: {
    [channel.IPC_MESSAGE_RESIZE_STYLE_ICONS]: () => {},
    [channel.IPC_MESSAGE_COPY_FILE]: () => undefined,
    [channel.IPC_MESSAGE_COPY_FILES]: () => ({}),
    [channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES]: () => ({}),
    [channel.IPC_MESSAGE_COPY_FONT]: () => null,
    [channel.IPC_MESSAGE_COPY_SYSTEM_FONTS]: () => {},
    [channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW]: name => ['', name],
    [channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW_WITH_NAME]: () => ({}),
    [channel.IPC_MESSAGE_LOAD_MULTIMEDIA_FILE]: () => ({}),
    [channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA]: () => undefined,
    [channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA]: () => undefined,
    [channel.IPC_MESSAGE_LOAD_STRINGRESOURCES_DATA]: loadStringResources,
    [channel.IPC_MESSAGE_SAVE_STRINGRESOURCES_DATA]: zipResourceFile,
    [channel.IPC_MESSAGE_TRIM_IMAGE]: srcPath => ({ srcPath }),
  },
}

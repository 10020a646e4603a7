import type * as channel from '../../constant/ipcMessages'
import type { FileKind } from '../../util/fileTypes'
import type { MediaType } from '../media'
import type { ProjectReference, WorkspaceEvent } from '../project'

export type UtilRequests = {
  sync: {
    /** The address of the open project's folder, which ends in "/". */
    [channel.IPC_MESSAGE_GET_PROJECT_FILEPATH]: () => string
    [channel.IPC_MESSAGE_SET_SAVE_LOCATION]: (location: { workspacePath: string }) => void
    [channel.IPC_MESSAGE_READ_OPEN_SOURCE_FILE]: () => string | undefined
    [channel.IPC_MESSAGE_READ_TERMS_OF_SERVICE_FILE]: () => string | undefined
    [channel.IPC_MESSAGE_SEPARATE_PATH]: (path: string) => { parentDir: string; filename: string }
    /** Gives the path of a project file. */
    [channel.IPC_MESSAGE_MAKE_FULL_PATH]: (folder: string, name: string) => string
    [channel.IPC_MESSAGE_GET_PATH_SEPARATER]: () => string
    [channel.IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH]: () => string
    [channel.IPC_MESSAGE_SET_TITLE]: (title: string) => void
    [channel.IPC_MESSAGE_SET_WATCHER]: () => 'Watcher-set'
    [channel.IPC_MESSAGE_UNSET_WATCHER]: () => 'Watcher-unset'
    /** Gives the path of a folder that the system names, such as "home" or "temp". */
    [channel.IPC_MESSAGE_GET_SYSTEM_PATH]: (name: string) => string | undefined
  }
  waits: {
    /** Gives nothing when the file's disk doesn't answer. */
    [channel.IPC_MESSAGE_CHECK_FILE_EXISTENCE]: (path: string) => boolean
    /** Starts a new temporary project, unless the open one only gets another name (`isSaveAs`). */
    [channel.IPC_MESSAGE_SET_PROJECT_NAME]: (project: { projectName: string; isSaveAs: boolean }) => void
    [channel.IPC_MESSAGE_SET_WORKSPACE_PATH]: (workspace: { workspacePath: string }) => string
    /** Gives a report for the log. */
    [channel.IPC_MESSAGE_REMOVE_FILE]: (path: string) => string
    /** Answers false when the file can't be read. */
    [channel.IPC_MESSAGE_GET_MULTIMEDIA_TYPE]: (path: string) => 'frameAnimation' | 'none' | false
    [channel.IPC_MESSAGE_GET_PREVIEW_FROM_ZIP]: (project: ProjectReference) => string | undefined
    [channel.IPC_MESSAGE_GET_MEDIA_TYPE]: (path: string) => MediaType | undefined
    [channel.IPC_MESSAGE_IS_FONT_TYPE]: (path: string) => boolean
    /** Gives one answer for each file. */
    'util:are-files-of-kind': (kind: FileKind, files: readonly string[]) => boolean[]
    /** Answers true also for a folder that exists already. */
    [channel.IPC_MESSAGE_MAKE_DIRECTORY]: (path: string) => boolean
    /** Gives the text that the page has last sent by 'util:keep-state'. */
    'util:kept-state': () => string | undefined
  }
  async: {
    [channel.IPC_MESSAGE_OPEN_FOLDER]: (path: string) => void
    /** Gives the missing ones of the files, which are named by address or path. */
    'util:missing-files': (files: readonly string[]) => string[]
    /** Gives those of the files that are incomplete images. */
    'util:damaged-images': (files: readonly string[]) => string[]
    /** The text behind `WebAddresses.updateInformation`, where that has an address. */
    'util:update-information': () => string | undefined
    'util:log': (line: string) => void
    'util:keep-state': (text: string) => void
  }
  push: {
    [channel.IPC_MESSAGE_UPDATE_PROJECT_LIST]: (events: WorkspaceEvent[]) => void
  }
}

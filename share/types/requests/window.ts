import type * as channel from '../../constant/ipcMessages'
import type { KeyInput } from '../keyInput'

export type WindowRequests = {
  sync: {
    [channel.IPC_MESSAGE_MINIMIZE_EVENT]: () => void
    /** Maximises the window, or restores a maximised one. */
    [channel.IPC_MESSAGE_MAXIMIZE_EVENT]: () => void
  }
  push: {
    [channel.IPC_MESSAGE_IS_MAXIMIZED_EVENT]: () => void
    [channel.IPC_MESSAGE_IS_UNMAXIMIZED_EVENT]: () => void
    [channel.IPC_MESSAGE_OPEN_PROJECT_DIRECTLY]: (path: string) => void
    [channel.IPC_MESSAGE_OPEN_SECOND_INSTANCE_PROJECT]: (path: string) => void
    [channel.IPC_MESSAGE_OPEN_PLUGIN_DIRECTLY]: (path: string) => void
    [channel.IPC_MESSAGE_SEND_INPUT_EVENT]: (key: KeyInput) => void
  }
}

export type CloseRequests = {
  sync: {
    [channel.IPC_MESSAGE_CONFIRM_APP_CLOSE]: () => true
    /** Quits the application, for which the host first asks the page. */
    [channel.IPC_MESSAGE_CLOSE_EVENT]: () => void
  }
  async: {
    [channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE]: () => true
  }
  push: {
    [channel.IPC_MESSAGE_REQUEST_APP_CLOSE]: () => void
  }
}

type CommandPaths = { javaPath?: string }

export type CommandRequests = {
  sync: {
    /** Gives nothing for a single key that the host doesn't know. */
    [channel.IPC_MESSAGE_GET_COMMAND_PATH]: (keys: string | string[]) => CommandPaths | undefined
  }
}

export type Theme = 'dark' | 'light'

export type ThemeRequests = {
  sync: {
    [channel.IPC_MESSAGE_NATIVE_THEME_SHOULD_USE_DARK_COLORS]: () => Theme
  }
  push: {
    [channel.IPC_MESSAGE_NATIVE_THEME_UPDATED]: (theme: Theme) => void
  }
}

export type ClipboardRequests = {
  async: {
    /** The paths of the copied images, nothing where there are none. */
    [channel.IPC_MESSAGE_GET_CLIPBOARD_IMAGE]: () => string[] | undefined
  }
}

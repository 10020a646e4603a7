import type * as channel from '../../constant/ipcMessages'
import type { BuildRequest, BuildResult, NewKeyStoreRequest, NewKeyStoreResult } from '../build'

export type BuildRequests = {
  sync: {
    [channel.IPC_MESSAGE_GET_BUILD_RESULT]: () => BuildResult
    /** Such as "com.product.", for the names of new packages. */
    [channel.IPC_MESSAGE_GET_PACKAGE_PREFIX]: () => string
    [channel.IPC_MESSAGE_GET_KEYSTORE_PATH]: () => string
    [channel.IPC_MESSAGE_CHECK_KEYSTORE_PATH]: (path: string) => boolean
  }
  waits: {
    [channel.IPC_MESSAGE_CHECK_VALID_DIRECTORY]: (folder: string) => boolean
  }
  async: {
    /** Takes a second, for which the window would stand still. */
    [channel.IPC_MESSAGE_CREATE_NEW_KEYSTORE]: (request: NewKeyStoreRequest) => NewKeyStoreResult
    /** True once the build has ended, well or not; false while another one runs. */
    [channel.IPC_MESSAGE_START_BUILD]: (request: BuildRequest) => boolean
  }
  push: {
    [channel.IPC_MESSAGE_SET_BUILD_PROGRESS]: (percent: number) => void
  }
}

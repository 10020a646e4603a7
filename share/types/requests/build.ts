import type * as channel from '../../constant/ipcMessages'
import type { BuildRequest, BuildResult, NewKeyStoreRequest, NewKeyStoreResult } from '../build'

export type BuildRequests = {
  sync: {
    [channel.IPC_MESSAGE_GET_BUILD_RESULT]: () => BuildResult
    /** The beginning of new packages' names, such as "com.product.". */
    [channel.IPC_MESSAGE_GET_PACKAGE_PREFIX]: () => string
    [channel.IPC_MESSAGE_GET_KEYSTORE_PATH]: () => string
    [channel.IPC_MESSAGE_CHECK_KEYSTORE_PATH]: (path: string) => boolean
  }
  waits: {
    [channel.IPC_MESSAGE_CHECK_VALID_DIRECTORY]: (folder: string) => boolean
  }
  async: {
    /** Asynchronous, because making a key takes a second, for which the window would stand still. */
    [channel.IPC_MESSAGE_CREATE_NEW_KEYSTORE]: (request: NewKeyStoreRequest) => NewKeyStoreResult
    /** Answers true once the build has ended, well or not; false while another one runs. */
    [channel.IPC_MESSAGE_START_BUILD]: (request: BuildRequest) => boolean
  }
  push: {
    [channel.IPC_MESSAGE_SET_BUILD_PROGRESS]: (percent: number) => void
  }
}

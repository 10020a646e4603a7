import type * as channel from '../../constant/ipcMessages'
import type { BuildRequest } from '../build'

export type TestModeRequests = {
  sync: {
    [channel.IPC_MESSAGE_TEST_MODE_GET_TEST_MODE]: () => boolean
    /** The host then pushes the next project. */
    [channel.IPC_MESSAGE_TEST_MODE_READY]: () => true
    /** The paths of the captured images by what they show. */
    [channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT]: (output: {
      captureImages: Record<string, string>
      xml: string
    }) => true
  }
  async: {
    /** False while another build runs. */
    [channel.IPC_MESSAGE_TEST_MODE_START_BUILD]: (request: BuildRequest) => boolean
  }
  push: {
    [channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT]: (path: string) => void
    [channel.IPC_MESSAGE_TEST_MODE_END_BUILD]: (succeeded: boolean) => void
  }
}

import type * as channel from '../../constant/ipcMessages'
import type { BuildRequest, KeyStoreAccess } from '../build'

/** The host signs with its own debug key and delivers to the run's output folder. */
export type TestBuildRequest = Omit<BuildRequest, keyof KeyStoreAccess | 'locationPath'>

/** The outcome for the project that was opened last: after a failure, as much of it as there is. */
export type TestOutput = {
  /** The paths of the captured images by what they show, such as "preview". The host moves them. */
  captureImages: Record<string, string>
  /** The formatted document; empty when there is none. */
  xml: string
  /** The failures in words for the log. With any of them the run ends with exit code 1. */
  failures?: string[]
}

export type TestModeRequests = {
  sync: {
    [channel.IPC_MESSAGE_TEST_MODE_GET_TEST_MODE]: () => boolean
  }
}

/**
 * A run without a designer. The page says that it is ready, and for every project that the host then pushes it sends
 * exactly one output, which brings the next project. After the last one the host ends the application.
 */
export type TestRunRequests = {
  sync: {
    /** A page that has loaded anew gives up the project that was open. */
    [channel.IPC_MESSAGE_TEST_MODE_READY]: () => true
  }
  waits: {
    [channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT]: (output: TestOutput) => true
  }
  async: {
    /** Answers true after the end of the build, which is also pushed; false, without a push, while another one runs. */
    [channel.IPC_MESSAGE_TEST_MODE_START_BUILD]: (request: TestBuildRequest) => boolean
  }
  push: {
    /** The project that `IPC_MESSAGE_OPEN_PROJECT` opens next, too. */
    [channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT]: (path: string) => void
    /** Tells whether the build has succeeded; true at once in a run without builds. */
    [channel.IPC_MESSAGE_TEST_MODE_END_BUILD]: (succeeded: boolean) => void
  }
}

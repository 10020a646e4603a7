import type * as channel from '../../constant/ipcMessages'
import type { BuildRequest, KeyStoreAccess } from '../build'

/** The host signs with its own debug key and delivers to the run's output folder. */
export type TestBuildRequest = Omit<BuildRequest, keyof KeyStoreAccess | 'locationPath'>

/** What became of the project that was opened last; whatever there is, also after a failure. */
export type TestOutput = {
  /** The paths of the captured images by what they show, such as "preview". The host moves them. */
  captureImages: Record<string, string>
  /** The formatted document; empty when there is none. */
  xml: string
  /** What went wrong, each in words for the log. The run then ends with exit code 1. */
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
    /** From a page that has loaded anew, it gives up the project that was open. */
    [channel.IPC_MESSAGE_TEST_MODE_READY]: () => true
  }
  waits: {
    [channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT]: (output: TestOutput) => true
  }
  async: {
    /** False while another build runs, and then no end is pushed. Otherwise the answer comes after the end. */
    [channel.IPC_MESSAGE_TEST_MODE_START_BUILD]: (request: TestBuildRequest) => boolean
  }
  push: {
    /** It is also what `IPC_MESSAGE_OPEN_PROJECT` opens next. */
    [channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT]: (path: string) => void
    /** True at once in a run without builds. */
    [channel.IPC_MESSAGE_TEST_MODE_END_BUILD]: (succeeded: boolean) => void
  }
}

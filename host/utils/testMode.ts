import * as channel from '../../share/constant/ipcMessages'
import type { AppServer } from '../desktop/server'
import { answerRequests } from '../listener/listenerUtil'

/** Whether this run works through a set of projects without a user. */
export function isTestModeProcess(): boolean {
  return false
}

export function startTestMode(server: AppServer): void {
  answerRequests<'testMode'>(server, {
    sync: {
      [channel.IPC_MESSAGE_TEST_MODE_GET_TEST_MODE]: isTestModeProcess,
      [channel.IPC_MESSAGE_TEST_MODE_READY]: () => true,
      [channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT]: () => true,
    },
    async: { [channel.IPC_MESSAGE_TEST_MODE_START_BUILD]: () => false },
  })
}

import { IPC_MESSAGE_TEST_MODE_GET_TEST_MODE } from '../../share/constant/ipcMessages'
import { hasHost, ipcSendSync } from './hostMessages'

let answer: boolean | undefined

/** Whether the application works through a set of projects, without a designer. */
export function isTestModeProcess(): boolean {
  if (answer === undefined) {
    answer = hasHost() && ipcSendSync(IPC_MESSAGE_TEST_MODE_GET_TEST_MODE) === true
    if (answer) {
      console.log('isTestMode:', answer)
    }
  }
  return answer
}

import { IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_REQUEST } from '../../share/constant/ipcMessages'
import type { MainWindow } from '../desktop/mainWindow'

let answer: ((isAccepted: boolean) => void) | undefined

/** Has the page show a package's terms. One designer reads one text at a time. */
export async function askForTerms(
  window: Pick<MainWindow, 'push' | 'on' | 'off'>,
  packagePath: string,
): Promise<boolean> {
  if (answer) {
    throw new Error('The terms of another plugin are still to be accepted.')
  }
  return new Promise(resolve => {
    const refuse = () => answerTerms(false)
    answer = isAccepted => {
      window.off('loaded', refuse)
      resolve(isAccepted)
    }
    window.on('loaded', refuse) // the page that showed them is gone
    window.push(IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_REQUEST, packagePath)
  })
}

/** The designer's answer. Nothing happens where nobody has asked. */
export function answerTerms(isAccepted: boolean): void {
  const waiting = answer
  answer = undefined
  waiting?.(isAccepted)
}

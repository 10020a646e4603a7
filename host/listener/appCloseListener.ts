import { setTimeout as wait } from 'node:timers/promises'
import * as channel from '../../share/constant/ipcMessages'
import { clearBuildFolder } from '../build/buildPackage'
import { isTestModeProcess } from '../data/testRun'
import { windowData } from '../data/windowData'
import { deleteTemporaryRoot } from '../project/temporaryProject'
import { keepUnsavedWork } from '../project/unsavedWork'
import { endProcess } from '../utils/endProcess'
import { type Answers, answerRequests, type HostListener, pushToPage } from './listenerUtil'

/** How long the page may take to say that it has heard of the close. */
const PATIENCE = 1500
const STEP = 100
/** How long the end waits for a save. What one that hangs leaves behind is kept by the next start. */
const SAVE_PATIENCE = 60_000

type CloseServices = {
  askPage(): void
  /** Closes without another question. */
  closeWindow(): void
  /** The page waits for a synchronous reply and cannot say anything. */
  isPageBlocked(): boolean
}

/**
 * The window closes only when the page agrees, which may ask its user to save first, or when the page is silent. Time
 * in which it cannot speak does not count: its own file dialog must not cost it its work.
 */
export function createCloseHandshake(services: CloseServices) {
  let isClosing = false
  let isConfirmed = false
  let timer: NodeJS.Timeout | undefined

  const close = () => {
    clearInterval(timer)
    isClosing = true
    services.closeWindow()
  }
  return {
    attempt(): void {
      if (isClosing) {
        return
      }
      services.askPage()
      clearInterval(timer)
      let waited = 0
      timer = setInterval(() => {
        if (!services.isPageBlocked()) {
          waited += STEP
        }
        if (waited < PATIENCE) {
          return
        }
        console.error('[MainWin]', 'ACK_REQUEST_APP_CLOSE is not come from renderer')
        close()
      }, STEP)
    },
    acknowledge: () => clearInterval(timer),
    confirm(): void {
      isConfirmed = true
      close()
    },
    /** False when the window closes without the page's word, so that nobody has been asked to save. */
    isConfirmed: () => isConfirmed,
  }
}

const handshake = createCloseHandshake({
  askPage() {
    const window = windowData.getMainWindow()
    if (window) {
      pushToPage(window, channel.IPC_MESSAGE_REQUEST_APP_CLOSE)
    }
  },
  closeWindow: () => void windowData.getMainWindow()?.close(),
  isPageBlocked: () => windowData.getMainWindow()?.isBlocked() ?? false,
})

export const AppCloseListener: HostListener = {
  name: 'AppCloseListener',
  addWindowEventListener(window) {
    window.on('close-request', () => {
      console.log('[MainWin] close')
      // Without a designer nobody could answer, and there is nothing to save.
      if (isTestModeProcess()) {
        handshake.confirm()
      } else {
        handshake.attempt()
      }
    })
    window.on('closed', async () => {
      console.log('[MainWin] closed')
      await Promise.race([cleanUp(), wait(SAVE_PATIENCE)])
      console.log('[MainWin] window-all-closed')
      await endProcess()
    })
  },
  addIpcEventListener: server => answerRequests<'close'>(server, answers),
}

/** A save that is still at work ends first. */
async function cleanUp(): Promise<void> {
  if (!handshake.isConfirmed()) {
    await keepUnsavedWork()
  }
  await deleteTemporaryRoot()
  await clearBuildFolder()
}

const answers: Answers<'close'> = {
  sync: {
    [channel.IPC_MESSAGE_CONFIRM_APP_CLOSE]: () => {
      console.log(channel.IPC_MESSAGE_CONFIRM_APP_CLOSE)
      handshake.confirm()
      return true
    },
    [channel.IPC_MESSAGE_CLOSE_EVENT]: () => {
      windowData.getMainWindow()?.emit('close-request')
    },
  },
  async: {
    [channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE]: () => {
      console.log('[MainWin]', channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE)
      handshake.acknowledge()
      return true
    },
  },
}

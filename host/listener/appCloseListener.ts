import * as channel from '../../share/constant/ipcMessages'
import { windowData } from '../data/windowData'
import { deleteTemporaryRoot } from '../project/temporaryProject'
import { type Answers, answerRequests, type HostListener, pushToPage } from './listenerUtil'

/** How long the page may take to say that it has heard of the close. */
const PATIENCE = 1500
const STEP = 100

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
  let timer: NodeJS.Timeout | undefined

  const close = () => {
    clearInterval(timer)
    isClosing = true
    services.closeWindow()
  }
  return {
    attempt(): void {
      if (isClosing) return
      services.askPage()
      clearInterval(timer)
      let waited = 0
      timer = setInterval(() => {
        if (!services.isPageBlocked()) waited += STEP
        if (waited < PATIENCE) return
        console.error('[MainWin]', 'ACK_REQUEST_APP_CLOSE is not come from renderer')
        close()
      }, STEP)
    },
    acknowledge: () => clearInterval(timer),
    confirm: close,
  }
}

const handshake = createCloseHandshake({
  askPage() {
    const window = windowData.getMainWindow()
    if (window) pushToPage(window, channel.IPC_MESSAGE_REQUEST_APP_CLOSE)
  },
  closeWindow: () => void windowData.getMainWindow()?.close(),
  isPageBlocked: () => windowData.getMainWindow()?.isBlocked() ?? false,
})

export const AppCloseListener: HostListener = {
  name: 'AppCloseListener',
  addWindowEventListener(window) {
    window.on('close-request', () => {
      console.log('[MainWin] close')
      handshake.attempt()
    })
    window.on('closed', () => {
      console.log('[MainWin] closed')
      deleteTemporaryRoot()
    })
  },
  addIpcEventListener: server => answerRequests<'close'>(server, answers),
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

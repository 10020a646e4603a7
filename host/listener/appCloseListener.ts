import { setTimeout as wait } from 'node:timers/promises'
import * as channel from '../../share/constant/ipcMessages'
import { clearBuildFolder } from '../build/buildPackage'
import { isTestModeProcess } from '../data/testRun'
import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { deleteTemporaryRoot } from '../project/temporaryProject'
import { keepUnsavedWork } from '../project/unsavedWork'
import { endProcess } from '../utils/endProcess'
import { createCloseHandshake } from './closeHandshake'
import { answerRequests } from './listenerUtil'

/** How long the end waits for a save. What one that hangs leaves behind is kept by the next start. */
const SAVE_PATIENCE = 60_000

export function answerClose(server: AppServer, window: MainWindow): void {
  const handshake = createCloseHandshake({
    askPage: () => window.push(channel.IPC_MESSAGE_REQUEST_APP_CLOSE),
    closeWindow: () => void window.close(),
    isPageBlocked: () => window.isBlocked(),
  })
  // Without a designer nobody could answer, and there is nothing to save.
  window.on('close-request', isTestModeProcess() ? handshake.confirm : handshake.attempt)
  window.on('closed', async () => {
    await Promise.race([cleanUp(handshake.isConfirmed()), wait(SAVE_PATIENCE)])
    await endProcess()
  })
  answerRequests<'close'>(server, {
    sync: {
      [channel.IPC_MESSAGE_CONFIRM_APP_CLOSE]: () => {
        handshake.confirm()
        return true
      },
      [channel.IPC_MESSAGE_CLOSE_EVENT]: () => void window.emit('close-request'),
    },
    async: {
      [channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE]: () => {
        handshake.acknowledge()
        return true
      },
    },
  })
}

/** A save that is still at work ends first. */
async function cleanUp(isConfirmed: boolean): Promise<void> {
  if (!isConfirmed) {
    await keepUnsavedWork()
  }
  await deleteTemporaryRoot()
  await clearBuildFolder()
}

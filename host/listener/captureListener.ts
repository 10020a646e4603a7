import * as channel from '../../share/constant/ipcMessages'
import { captureParts } from '../capture/captureWindow'
import { getLitPixels } from '../capture/litPixels'
import { savePreviewImage, saveScreenshots } from '../capture/saveCapture'
import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { answerRequests } from './listenerUtil'
import { showPreviewWindow, watchPreviewWindow } from './previewWindow'

export function answerCaptures(server: AppServer, window: MainWindow): void {
  watchPreviewWindow(window)
  answerRequests<'capture'>(server, {
    sync: {
      [channel.IPC_MESSAGE_RUN_PREVIEW_WINDOW_SHOW_EVENT]: () => showPreviewWindow(window),
    },
    async: {
      [channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA_TO_SCREENSHOT]: saveScreenshots,
      [channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA]: savePreviewImage,
      [channel.IPC_MESSAGE_GET_OPR]: getLitPixels,
      'capture:parts': captureParts,
    },
  })
}

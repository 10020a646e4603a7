import type * as channel from '../../constant/ipcMessages'
import type { ScreenshotType } from '../../constant/screenshots'
import type { CaptureBounds, CaptureClip, LitPixelResult } from '../capture'

/** Captures of a window, named as the page has opened it. A failed capture gives nothing. */
export type CaptureRequests = {
  sync: {
    [channel.IPC_MESSAGE_RUN_PREVIEW_WINDOW_SHOW_EVENT]: () => void
  }
  async: {
    [channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA_TO_SCREENSHOT]: (
      frameName: string,
      bounds: CaptureBounds,
      clip: CaptureClip,
      types?: ScreenshotType[],
    ) => string[] | undefined
    [channel.IPC_MESSAGE_SEND_SCREENSHOT_DATA]: (
      frameName: string,
      bounds: CaptureBounds,
      clip: CaptureClip,
    ) => string | undefined
    [channel.IPC_MESSAGE_GET_OPR]: (
      frameName: string,
      bounds: CaptureBounds,
      clip: CaptureClip,
      withBurnInMap?: boolean,
    ) => LitPixelResult | undefined
    /** Pictures of several places of one window, in their order: PNG as base64 text, with transparency. */
    'capture:parts': (frameName: string, parts: CaptureBounds[]) => string[] | undefined
  }
  push: {
    [channel.IPC_MESSAGE_RUN_PREVIEW_WINDOW_CLOSED_EVENT]: () => void
  }
}

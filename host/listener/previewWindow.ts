import * as channel from '../../share/constant/ipcMessages'
import { RUN_PREVIEW_WINDOW_NAME } from '../../share/constant/windowNames'
import type { ChildWindow } from '../desktop/childWindow'
import type { MainWindow } from '../desktop/mainWindow'
import { windowData } from '../desktop/windowData'

let placed: Promise<void> | undefined

/** A close only hides the run preview, so that it opens at once and where it was. */
export function watchPreviewWindow(main: MainWindow): void {
  // A page that has loaded anew draws nothing in it.
  main.on('loaded', () => {
    const left = main.getChild(RUN_PREVIEW_WINDOW_NAME)
    if (left?.isVisible()) {
      left.hide()
    }
  })
  main.on('child', window => {
    if (window.name !== RUN_PREVIEW_WINDOW_NAME) {
      return
    }
    window.hidesOnClose = true
    const tellPage = () => main.push(channel.IPC_MESSAGE_RUN_PREVIEW_WINDOW_CLOSED_EVENT)
    window.on('hidden', tellPage).on('closed', tellPage)
    limitToDisplay(window)
    placed = placeAtCorner(window, main).catch(() => {}) // closed meanwhile
  })
}

/** The page is blocked until this returns, and may have opened the window only just now. */
export function showPreviewWindow(): void {
  const main = windowData.getMainWindow()
  void main?.findChild(RUN_PREVIEW_WINDOW_NAME).then(async window => {
    if (window) {
      await placed
      window.show()
      return
    }
    console.error('[childWin] previewWindow is invalid')
    main.push(channel.IPC_MESSAGE_RUN_PREVIEW_WINDOW_CLOSED_EVENT)
  })
}

async function placeAtCorner(window: ChildWindow, main: MainWindow): Promise<void> {
  const { x, y } = await main.getBounds()
  await window.setBounds({ x, y })
}

/** Makes the window no larger than the display to which it is moved. */
function limitToDisplay(window: ChildWindow): void {
  let last = ''
  const shrink = async () => {
    const [bounds, workArea] = await Promise.all([window.getBounds(), window.getWorkArea()])
    const display = JSON.stringify(workArea)
    if (display === last) {
      return
    }
    last = display
    const width = Math.min(bounds.width, workArea.width)
    const height = Math.min(bounds.height, workArea.height)
    if (width === bounds.width && height === bounds.height) {
      return
    }
    console.log('resize to', width, height)
    await window.resize(width, height)
  }
  window.on('moved', () => void shrink().catch(() => {})) // closed meanwhile
}

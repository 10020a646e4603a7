import { RUN_PREVIEW_WINDOW_NAME } from '../../share/constant/windowNames'
import { windowData } from '../data/windowData'
import type { DisplayInfo } from '../desktop/appWindow'
import type { ChildWindow } from '../desktop/childWindow'

/** The window that the page opened under this name. */
export function getMatchingWindow(frameName: string): ChildWindow | undefined {
  const id = windowData.getChildWebContentMap().get(frameName)
  const children = windowData.getMainWindow()?.getChildren() ?? []
  return children.find(child => child.id === id)
}

/** The display that holds this window, or the primary one when there is no such window. */
export async function getScreenInfo(frameName: string): Promise<Pick<DisplayInfo, 'workArea' | 'scaleFactor'>> {
  const window = getMatchingWindow(frameName)
  if (window) {
    return window.getDisplay()
  }
  const main = windowData.getMainWindow()
  if (!main) {
    throw new Error('No window is open')
  }
  return main.getPrimaryDisplay()
}

/** Keeps the run preview no larger than the display to which it is moved. */
export function initPreviewWindow(window: ChildWindow): void {
  let last = ''
  const keepInside = async () => {
    const [bounds, { workArea }] = await Promise.all([window.getBounds(), window.getDisplay()])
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
  window.on('moved', () => void keepInside().catch(() => {})) // closed meanwhile
}

/** Gets the run preview, which is always on top, out of the way of a file dialog, and back again. */
export function getRunPreviewStateController(): { moveDown(): void; moveTop(): void } {
  const window = getMatchingWindow(RUN_PREVIEW_WINDOW_NAME)
  const setOnTop = (on: boolean) => {
    if (process.platform === 'darwin' || !window) {
      return
    }
    window.setMouseThrough(!on)
    window.setAlwaysOnTop(on)
  }
  if (!window?.isVisible()) {
    return { moveDown() {}, moveTop() {} }
  }
  return { moveDown: () => setOnTop(false), moveTop: () => setOnTop(true) }
}

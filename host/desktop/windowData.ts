import type { MainWindow } from './mainWindow'

let mainWindow: MainWindow | undefined

/** The windows of this process. */
export const windowData = {
  getMainWindow: () => mainWindow,
  setMainWindow(window: MainWindow): void {
    mainWindow = window
  },
}

import type { MainWindow } from '../desktop/mainWindow'

let mainWindow: MainWindow | undefined
let childWebContentMap: ReadonlyMap<string, string> = new Map()

/** The windows of this process. */
export const windowData = {
  getMainWindow: () => mainWindow,
  setMainWindow(window: MainWindow): void {
    mainWindow = window
  },
  /** From the name under which the page opened a child window to the identifier of that window's page. */
  getChildWebContentMap: () => childWebContentMap,
  setChildWebContentMap(map: ReadonlyMap<string, string>): void {
    childWebContentMap = map
  },
}

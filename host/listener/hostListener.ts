import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'

/** One module that answers the page. All of them are registered before the page loads. */
export type HostListener = {
  name: string
  addWindowEventListener?(window: MainWindow): void
  addIpcEventListener?(server: AppServer): void
}

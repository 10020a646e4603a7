import { askSystem, type DialogOptions, type DialogProvider } from './dialogPrograms'
import type { MainWindow } from './mainWindow'
import { allowFiles } from './readableFiles'
import { windowData } from './windowData'

let provider: DialogProvider = askSystem

/** Tests answer the dialogs themselves. */
export function setDialogProvider(other: DialogProvider): void {
  provider = other
}

/** Shows the system's dialog, modal to the main window. The page may read what was chosen. */
export async function showDialog(options: DialogOptions): Promise<string[]> {
  const main = windowData.getMainWindow()
  const endDialog = main?.announceDialog()
  const preview = main && getRunPreviewStateController(main)
  preview?.moveDown()
  const paths = await provider(options).finally(() => {
    preview?.moveTop()
    endDialog?.()
  })
  allowFiles(paths)
  return paths
}

/** Gets the run preview, which stays on top and would cover the dialog, out of the way, and back again. */
function getRunPreviewStateController(main: Pick<MainWindow, 'getChildren'>): { moveDown(): void; moveTop(): void } {
  const shown = main.getChildren().filter(child => child.isVisible())
  const setOnTop = (on: boolean) => {
    for (const child of shown) {
      child.setMouseThrough(!on)
      child.setAlwaysOnTop(on)
    }
  }
  return { moveDown: () => setOnTop(false), moveTop: () => setOnTop(true) }
}

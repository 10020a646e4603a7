import type { MainWindow } from './desktop/mainWindow'
import { allowFolder } from './desktop/readableFiles'
import type { AppServer } from './desktop/server'
import { registerListeners } from './listener/listeners'
import { initializePluginManager } from './pluggableCore/pluginManager'
import { restoreArchives } from './project/archiveBackup'
import { getPreviewFolder } from './project/previews'
import { removeUnfinishedSaves } from './project/unfinishedSaves'
import { keepUnsavedWork } from './project/unsavedWork'
import { startTestMode } from './testMode/testMode'

/** Brings last time's work into order, and gives the page what it asks the host for. */
export async function prepareHost(server: AppServer, window: MainWindow): Promise<void> {
  window.on('crashed', keepUnsavedWork)
  allowFolder(getPreviewFolder)
  await removeUnfinishedSaves()
  await restoreArchives()
  await keepUnsavedWork() // after them, because it compares the work with its archive
  registerListeners(server, window)
  startTestMode(server, window)
  await initializePluginManager(server, window)
}

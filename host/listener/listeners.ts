import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { answerAdb } from './adbListener'
import { answerClose } from './appCloseListener'
import { answerCommands } from './appCommandListener'
import { answerBuilds } from './buildListener'
import { answerCaptures } from './captureListener'
import { answerDialogs } from './dialogListener'
import { answerClipboard } from './externalClipboardListener'
import { answerTheme } from './nativeThemeListener'
import { answerProjects } from './projectListener'
import { answerResources } from './resourceListener'
import { answerRuns } from './rodListener'
import { answerUtil } from './utilListener'

const ANSWERS = [
  answerCaptures,
  answerProjects,
  answerRuns,
  answerBuilds,
  answerUtil,
  answerDialogs,
  answerResources,
  answerTheme,
  answerClose,
  answerAdb,
  answerCommands,
  answerClipboard,
]

/** Called before the page loads, so that its first request already finds everybody. */
export function registerListeners(server: AppServer, window: MainWindow): void {
  for (const answer of ANSWERS) {
    answer(server, window)
  }
}

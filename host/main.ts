import path from 'node:path'
import {
  IPC_MESSAGE_CLOSE_EVENT,
  IPC_MESSAGE_MAXIMIZE_EVENT,
  IPC_MESSAGE_MINIMIZE_EVENT,
} from '../share/constant/ipcMessages'
import { windowData } from './data/windowData'
import { openMainWindow, StartError } from './desktop/desktop'
import { lockInstance } from './desktop/instanceLock'
import { getUserDataFolder } from './desktop/systemFolders'

const userData = getUserDataFolder()
const lock = await lockInstance(userData, { argv: process.argv, folder: process.cwd() }, () => {})
if (!lock) process.exit(0)
try {
  const window = await openMainWindow(
    {
      name: 'olzara',
      userData,
      page: path.join(import.meta.dirname, '..', 'ui'),
      width: 1280,
      height: 1024,
      minimum: { width: 1200, height: 800 },
      headless: process.env.DESKTOP_TEST === 'headless',
      debuggingPort: process.env.DESKTOP_TEST !== undefined,
    },
    (server, main) => {
      windowData.setMainWindow(main)
      server.onSync(IPC_MESSAGE_MINIMIZE_EVENT, () => void main.getFocused().minimize())
      server.onSync(IPC_MESSAGE_MAXIMIZE_EVENT, () => void main.toggleMaximized())
      server.onSync(IPC_MESSAGE_CLOSE_EVENT, () => void main.close())
      main.on('close-request', () => void main.close())
      main.on('closed', () => process.exit(0))
    },
  )
  console.log('open', window.isOpen())
} catch (error) {
  if (!(error instanceof StartError)) throw error
  console.error(error.message)
  process.exit(1)
}

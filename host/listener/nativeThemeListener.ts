import * as channel from '../../share/constant/ipcMessages'
import type { Theme } from '../../share/types/requests/window'
import type { MainWindow } from '../desktop/mainWindow'
import type { AppServer } from '../desktop/server'
import { answerRequests } from './listenerUtil'

export function answerTheme(server: AppServer, window: MainWindow): void {
  const getTheme = (): Theme => (window.isDark() ? 'dark' : 'light')
  window.on('theme-changed', () => window.push(channel.IPC_MESSAGE_NATIVE_THEME_UPDATED, getTheme()))
  answerRequests<'theme'>(server, {
    sync: { [channel.IPC_MESSAGE_NATIVE_THEME_SHOULD_USE_DARK_COLORS]: getTheme },
  })
}

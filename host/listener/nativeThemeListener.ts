import * as channel from '../../share/constant/ipcMessages'
import type { Theme } from '../../share/types/requests/window'
import { answerRequests } from '../desktop/listenerUtil'
import { windowData } from '../desktop/windowData'
import type { HostListener } from './hostListener'

export const NativeThemeListener: HostListener = {
  name: 'NativeThemeListener',
  addWindowEventListener(window) {
    window.on('theme-changed', () => {
      console.log('The system asks for dark colours:', window.isDark())
      window.push(channel.IPC_MESSAGE_NATIVE_THEME_UPDATED, getTheme())
    })
  },
  addIpcEventListener(server) {
    answerRequests<'theme'>(server, {
      sync: { [channel.IPC_MESSAGE_NATIVE_THEME_SHOULD_USE_DARK_COLORS]: getTheme },
    })
  },
}

function getTheme(): Theme {
  return windowData.getMainWindow()?.isDark() ? 'dark' : 'light'
}

import * as channel from '../../share/constant/ipcMessages'
import { Commands } from '../build/commands'
import { answerRequests } from '../desktop/listenerUtil'
import type { HostListener } from './hostListener'

export const AppCommandListener: HostListener = {
  name: 'AppCommandListener',
  addIpcEventListener(server) {
    answerRequests<'command'>(server, { sync: { [channel.IPC_MESSAGE_GET_COMMAND_PATH]: getCommandPaths } })
  },
}

/** Plug-ins start tools of their own with these paths. */
function getCommandPaths(keys: string | string[]): { javaPath?: string } | undefined {
  const isKnown = [keys].flat().includes('javaPath')
  if (isKnown) {
    return { javaPath: Commands.javaPath }
  }
  return Array.isArray(keys) ? {} : undefined
}

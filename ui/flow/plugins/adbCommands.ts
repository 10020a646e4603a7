import * as channel from '../../../share/constant/ipcMessages'
import type { AdbCommand } from '../../../share/types/pluginCode'
import { getErrorMessage } from '../../../share/util/errors'
import { ipcInvoke } from '../../desktop/hostMessages'

/** Sends a plug-in's command to a device. Plug-ins expect a text for a failure. */
export async function sendAdbCommand(command: AdbCommand): Promise<unknown> {
  try {
    return await send(command)
  } catch (error) {
    return Promise.reject(getErrorMessage(error))
  }
}

function send(command: AdbCommand): Promise<unknown> {
  const { deviceId } = command
  switch (command.command) {
    case 'install':
      return ipcInvoke(channel.IPC_MESSAGE_ADB_INSTALL, deviceId, command.apkPath)
    case 'uninstall':
      return ipcInvoke(channel.IPC_MESSAGE_ADB_UNINSTALL, deviceId, command.pkgName)
    case 'push':
      return ipcInvoke(channel.IPC_MESSAGE_ADB_PUSH, deviceId, command.src, command.dst)
    case 'pull':
      return ipcInvoke(channel.IPC_MESSAGE_ADB_PULL, deviceId, command.dst)
    case 'sendKeyEvent':
      return ipcInvoke(channel.IPC_MESSAGE_ADB_SEND_KEY_EVENT, deviceId, command.keyCode)
    case 'sendIntent': {
      const { action, targetPkg, options } = command
      return ipcInvoke(channel.IPC_MESSAGE_ADB_SEND_INTENT, deviceId, action, targetPkg, options)
    }
    case 'sendShell':
      return ipcInvoke(channel.IPC_MESSAGE_ADB_SHELL, deviceId, command.options)
    default:
      throw new Error('Not supported type')
  }
}

import type { PluginInstallOptions } from '../../../share/types/plugin'
import { type Either, isLeft } from '../../../share/util/either'
import { ipcInvoke } from '../../desktop/hostMessages'

/** The value that the host has answered. Fails with the host's message, which the designer can read. */
export function expectAnswer<Value>(answer: Either<Value> | undefined): Value {
  if (!answer || isLeft(answer)) {
    throw new Error(answer?.left ?? 'Plug-ins need the application')
  }
  return answer.right
}

export const install = (packagePath: string, options?: PluginInstallOptions, active = true) =>
  ipcInvoke('pluggable:install', packagePath, options, active)
/** The plug-in goes at the next start. */
export const uninstall = (name: string) => ipcInvoke('pluggable:uninstall', name)
export const getAll = () => ipcInvoke('pluggable:getAllPlugins')
export const getActive = () => ipcInvoke('pluggable:getActivePlugins')
export const update = (packagePath: string, installedName: string) =>
  ipcInvoke('pluggable:update', packagePath, installedName)
export const getTermsOfService = (packagePath: string) => ipcInvoke('pluggable:getTermsOfService', packagePath)
export const getManifestInfo = (packagePath: string) => ipcInvoke('pluggable:getManifestInfo', packagePath)
/** Takes the file that the designer chose, and gives the package inside it. */
export const checkPluginCompatibility = (file: string) => ipcInvoke('pluggable:checkPluginCompatibility', file)
export const deleteJunkFiles = () => ipcInvoke('pluggable:deleteJunkFiles')
export const migratePlugin = () => ipcInvoke('pluggable:migratePlugin')

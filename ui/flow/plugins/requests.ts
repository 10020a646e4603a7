import type { PluginInstallOptions } from '../../../share/types/plugin'
import { ipcInvoke } from '../../desktop/hostMessages'

// The host's answers come back as they are.

export const install = (packagePath: string, options?: PluginInstallOptions, active = true) =>
  ipcInvoke('pluggable:install', packagePath, options, active)
/** It goes at the next start. */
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

import type * as channel from '../../constant/ipcMessages'
import type { Either } from '../../util/either'
import type { Plugin, PluginInstallOptions, PluginManifest } from '../plugin'

export type PluginRequests = {
  async: {
    'pluggable:install': (packagePath: string, options?: PluginInstallOptions, active?: boolean) => Either<Plugin>
    'pluggable:uninstall': (name: string) => Either<true>
    'pluggable:update': (packagePath: string, installedName: string) => Either<Plugin>
    'pluggable:getAllPlugins': () => Either<Plugin[]>
    'pluggable:getActivePlugins': () => Either<Plugin[]>
    'pluggable:togglePluginActive': (name: string, active: boolean) => Either<Plugin>
    'pluggable:getTermsOfService': (packagePath: string) => Either<string>
    /** Takes the file that the designer chose, gives the package inside it. */
    'pluggable:checkPluginCompatibility': (containerPath: string) => Either<string>
    'pluggable:getManifestInfo': (packagePath: string) => Either<PluginManifest>
    'pluggable:deleteJunkFiles': () => void
    'pluggable:migratePlugin': () => void
    /** Tells whether the designer accepts the terms. The host listens only while it waits for the answer. */
    [channel.IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_RESPONSE]: (accepted: boolean) => void
  }
  push: {
    /** Asks the designer to accept the package's terms. */
    [channel.IPC_MESSAGE_INSTALL_PLUGIN_DIALOG_REQUEST]: (packagePath: string) => void
  }
}

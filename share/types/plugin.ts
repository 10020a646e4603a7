/** The facts that a plug-in's package tells of itself. */
export type PluginManifest = {
  name: string
  version: string
  dependencies?: Record<string, string>
  /** Names of the points at which the editor starts the plug-in's code. */
  activationPoints?: string[]
  /** The entry file, relative to the plug-in's folder. */
  main: string
  apiVersion?: number
}

export type PluginInstallOptions = { version?: string | false; fullMetadata?: boolean; [option: string]: unknown }

/** An installed plug-in. The host stores it as it stands. */
export type Plugin = {
  /** The path that it was installed from. */
  origin: string
  name: string
  version: string
  main: string
  installOptions: PluginInstallOptions
  dependencies?: Record<string, string>
  apiVersion: number
  _active: boolean
  /** The plug-in goes at the next start. */
  _toUninstall: boolean
  /** The address from which the page loads the plug-in's code. */
  url: string
  activationPoints?: string[]
}

import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { Plugin, PluginInstallOptions, PluginManifest } from '../../share/types/plugin'
import { convertToPluginInfo } from '../../share/util/plugins'
import { getPassedIntegrity } from './checkContainer'
import { getPlugin, markForRemoval, putPlugins } from './installedPlugins'
import { readManifest, unpackPackage } from './pluginPackage'
import { placeFiles, removeWorkFolder } from './workFolder'

type Installation = {
  packagePath: string
  options?: PluginInstallOptions
  isActive?: boolean
  /** The installed plug-in that this one replaces, should it have another name. */
  replaced?: string
}

/** Installs a package that has passed the check. If that fails, what was installed before stays as it was. */
export async function installPlugin(installation: Installation): Promise<Plugin> {
  const { packagePath, replaced } = installation
  const integrity = getPassedIntegrity(packagePath)
  const workFolder = path.dirname(packagePath)
  try {
    const manifest = await readManifest(packagePath)
    if (manifest._integrity !== integrity) {
      throw new Error('The integrity of plugin is broken')
    }
    const plugin = createRecord(manifest, installation)
    const old = replaced === undefined ? [] : [markForRemoval(getPlugin(replaced))]
    const files = path.join(workFolder, 'files')
    await mkdir(files)
    await unpackPackage(packagePath, files)
    await placeFiles(files, plugin.name, workFolder, () => putPlugins(...old, plugin))
    return plugin
  } finally {
    await removeWorkFolder(workFolder)
  }
}

function createRecord(manifest: PluginManifest, { packagePath, options, isActive = true }: Installation): Plugin {
  const { activationPoints } = manifest
  if (typeof activationPoints !== 'object' || activationPoints === null) {
    throw new Error('The plugin does not contain any activation points')
  }
  const plugin = convertToPluginInfo(manifest)
  return {
    ...plugin,
    origin: packagePath,
    installOptions: { version: false, fullMetadata: false, ...options },
    _active: isActive,
    url: `plugin://${plugin.name}/${plugin.main}`,
  }
}

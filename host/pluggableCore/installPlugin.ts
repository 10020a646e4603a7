/*
 * Turns a checked package into an installed plug-in: the digest kept by the check is compared with
 * that of the file as it is now, the content is unpacked beside it, a record is made from its
 * manifest, and files and list then change together in placeFiles. All of this happens in the
 * folder that the check has made, which goes whatever the outcome, so a failed installation needs
 * a new check.
 */
import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { Plugin, PluginInstallOptions, PluginManifest } from '../../share/types/plugin'
import { convertToPluginInfo } from '../../share/util/plugins'
import { getPassedDigest } from './checkContainer'
import { getPlugin, markForRemoval, putPlugins } from './installedPlugins'
import { getDigest, unpackPackage } from './pluginPackage'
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
  // This stays outside the try block: a path that was never checked fails here, before the finally
  // block could remove the folder around it.
  const digest = getPassedDigest(packagePath)
  const workFolder = path.dirname(packagePath)
  try {
    if ((await getDigest(packagePath)) !== digest) {
      throw new Error('The integrity of plugin is broken') // it has changed since it was checked
    }
    const files = path.join(workFolder, 'files')
    await mkdir(files)
    const plugin = createRecord(await unpackPackage(packagePath, files), installation)
    // The old record goes before the new one. Where both have the same name, the later one wins in
    // putPlugins, so the mark for removal does not hit the update.
    const old = replaced === undefined ? [] : [markForRemoval(getPlugin(replaced))]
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

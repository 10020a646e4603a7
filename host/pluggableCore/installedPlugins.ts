import type { Plugin } from '../../share/types/plugin'
import { isCompatibleApiVersion } from '../../share/util/plugins'
import { removeFolder } from '../utils/fileSystem'
import { readTextFile, writeTextFile } from '../utils/textFile'
import { getPluginsFile, getPluginsPath, isPluginName, staysBelow } from './pluginPaths'

type PluginsByName = ReadonlyMap<string, Plugin>

/** The content of "plugins.json"; every change makes a new map. */
let installed: PluginsByName = new Map()

export const getInstalledPlugins = () => [...installed.values()]
export const getActivePlugins = () => getInstalledPlugins().filter(({ _active }) => _active)

export function getPlugin(name: string): Plugin {
  const plugin = installed.get(name)
  if (!plugin) {
    throw new Error(`Plugin ${name} does not exist`)
  }
  return plugin
}

/** The plug-in works until the page loads anew, and its files go with the next start. */
export const markForRemoval = (plugin: Plugin): Plugin => ({ ...plugin, _active: false, _toUninstall: true })

/** Adds plug-ins, or replaces those of the same names. */
export async function putPlugins(...plugins: Plugin[]): Promise<void> {
  const changed = new Map([...installed, ...plugins.map(plugin => [plugin.name, plugin] as const)])
  await writePlugins(changed)
  installed = changed
}

/** Reads the list anew and removes what is marked for it. The old list is in force until the new one is whole. */
export async function rebuildPlugins(): Promise<void> {
  try {
    installed = await readPlugins()
    await writePlugins(installed)
  } catch (error) {
    const hint = 'Please check the plugins.json file in the plugins folder'
    throw new Error(`Could not successfully rebuild list of installed plugins. ${hint}`, { cause: error })
  }
}

async function writePlugins(plugins: PluginsByName): Promise<void> {
  const records = [...plugins].map(([name, { dependencies, ...stored }]) => [name, stored])
  await writeTextFile(getPluginsFile(), JSON.stringify(Object.fromEntries(records)))
}

async function readPlugins(): Promise<PluginsByName> {
  const text = (await readTextFile(getPluginsFile())) || '{}'
  const plugins = new Map<string, Plugin>()
  for (const stored of Object.values<Plugin>(JSON.parse(text))) {
    if (!isPluginName(stored?.name) || !staysBelow(stored.main || '.')) {
      console.error('No plug-in is like this:', stored)
    } else if (!stored._toUninstall || !(await removeFiles(stored.name))) {
      const _active = !stored._toUninstall && isCompatibleApiVersion(stored.apiVersion)
      plugins.set(stored.name, { ...stored, _active })
    }
  }
  return plugins
}

/** False where that fails; the next start tries again. */
async function removeFiles(name: string): Promise<boolean> {
  try {
    await removeFolder(getPluginsPath(name))
    return true
  } catch (error) {
    console.error(error)
    return false
  }
}

import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import { getUserDataFolder } from '../utils/systemFolders'

let pluginsPath = ''

/** The entries in the folder of all plug-ins that belong to none. */
const RESERVED = ['temp', '.tos', 'plugins.json']

/** Creates the folder of all plug-ins, in which each has its own. Without it there are none. */
export async function setUpPluginsPath(): Promise<void> {
  const folder = path.join(getUserDataFolder(), 'plugins')
  await mkdir(folder, { recursive: true })
  pluginsPath = folder
}

export function getPluginsPath(...steps: string[]): string {
  if (!pluginsPath) {
    throw new Error('Path to plugins folder has not yet been set up.')
  }
  return path.join(pluginsPath, ...steps)
}

export const getPluginsFile = () => getPluginsPath('plugins.json')

/** A plug-in's folder is named after it. */
export const isPluginName = (name: unknown): name is string =>
  typeof name === 'string' && /^[^\\/:\0]+$/.test(name) && !/^\.+$/.test(name) && !RESERVED.includes(name.toLowerCase())

/** Whether a path leads to something below the folder that it starts from, on every system. */
export const staysBelow = (file: string): boolean =>
  file !== '' && path.win32.parse(file).root === '' && !file.split(/[\\/]/).includes('..')

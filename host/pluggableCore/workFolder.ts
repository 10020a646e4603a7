import { existsSync, renameSync } from 'node:fs'
import { mkdir, rmdir } from 'node:fs/promises'
import path from 'node:path'
import { isTaken, listFolder, removeFolder } from '../utils/fileSystem'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { getInstalledPlugins } from './installedPlugins'
import { getPluginsPath } from './pluginPaths'

const getWorkPath = () => getPluginsPath('temp')
/** Holds the files of an installed plug-in while those of its update take their place. */
const ASIDE = 'replaced'

/** A folder in which one package is checked and unpacked. */
export async function createWorkFolder(): Promise<string> {
  const folder = path.join(getWorkPath(), String(getUniqueMilliseconds()))
  await mkdir(folder, { recursive: true })
  return folder
}

/** Removes a work folder, and with the last one the folder of them all. */
export async function removeWorkFolder(folder: string): Promise<void> {
  await removeFolder(folder).catch(console.error)
  await rmdir(getWorkPath()).catch(() => {}) // there are others
}

/** Puts a plug-in's files in their place. Should that or the `next` step fail, the old files come back. */
export async function placeFiles(
  files: string,
  name: string,
  workFolder: string,
  next: () => Promise<void>,
): Promise<void> {
  const target = getPluginsPath(name)
  const aside = path.join(workFolder, ASIDE, name)
  await mkdir(path.dirname(aside))
  const isUpdate = await isTaken(target)
  // In one breath, so that the page finds either the old files or the new ones.
  if (isUpdate) {
    renameSync(target, aside)
  }
  try {
    renameSync(files, target)
    await next()
  } catch (error) {
    await removeFolder(target)
    if (existsSync(aside)) {
      renameSync(aside, target)
    }
    throw error
  }
}

/** Removes all work folders. Where an installation was cut off, what it had set aside comes back. */
export async function clearWorkFolders(): Promise<void> {
  for (const folder of await listFolder(getWorkPath())) {
    const aside = path.join(getWorkPath(), folder, ASIDE)
    for (const name of await listFolder(aside)) {
      const target = getPluginsPath(name)
      if (!existsSync(target) || isFromElsewhere(name, folder)) {
        await removeFolder(target)
        renameSync(path.join(aside, name), target)
      }
    }
  }
  await removeFolder(getWorkPath())
}

/** The list still has the plug-in of before, so the files that came from this folder are not its own. */
function isFromElsewhere(name: string, folder: string): boolean {
  const plugin = getInstalledPlugins().find(installed => installed.name === name)
  return plugin !== undefined && path.basename(path.dirname(plugin.origin)) !== folder
}

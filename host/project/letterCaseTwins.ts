import { readdir, rename, rm } from 'node:fs/promises'
import path from 'node:path'
import { printError } from '../../share/util/errors'
import { getUniqueMilliseconds } from '../utils/uniqueTime'

/** The folder's files that differ from a name in letter case alone. */
export async function findTwins(folder: string, fileName: string): Promise<string[]> {
  const entries = await readdir(folder, { withFileTypes: true })
  return entries
    .filter(entry => !entry.isDirectory() && entry.name !== fileName && isSameIgnoringCase(entry.name, fileName))
    .map(entry => entry.name)
}

export const isSameIgnoringCase = (name: string, other: string) => name.toLowerCase() === other.toLowerCase()

/**
 * Puts a file into the place of others. They leave their names first, because a file system that ignores letter case
 * would take one of them for the new file, and come back when the placing fails.
 */
export async function replaceTwins(
  folder: string,
  names: readonly string[],
  place: () => Promise<void>,
): Promise<void> {
  const aside: { file: string; keptAs: string }[] = []
  try {
    for (const name of names) {
      // Not the project's extension: launcher and watcher pass over it.
      const keptAs = path.join(folder, `.replaced_${getUniqueMilliseconds()}`)
      await rename(path.join(folder, name), keptAs)
      aside.push({ file: path.join(folder, name), keptAs })
    }
    await place()
  } catch (error) {
    for (const { file, keptAs } of aside) {
      await rename(keptAs, file)
    }
    throw error
  }
  for (const { keptAs } of aside) {
    await rm(keptAs).catch(printError) // the new file is in its place all the same
  }
}

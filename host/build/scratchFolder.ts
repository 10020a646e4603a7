import { createHash } from 'node:crypto'
import { statSync } from 'node:fs'
import { readdir, rmdir, stat } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { ProjectData } from '../data/projectData'
import { removeFolder } from '../utils/fileSystem'
import { getUserDataFolder } from '../utils/systemFolders'

const DAY = 86_400_000
let owner: string | undefined

/**
 * Each designer's own folder for what a build needs only while it runs. Colleagues may share the workspace, and none
 * must get the package of another on the watch, or lose a folder in which a build is at work. The next run has the same
 * folder, and clears what a crash has left in it.
 */
export function getScratchFolder(name: '.build' | '.tempROD'): string {
  owner ??= nameOwner()
  return path.join(ProjectData.getWorkspacePath(), name, owner)
}

/** The folder of the application's data tells a designer from all others, and only one run at a time uses it. */
function nameOwner(): string {
  const { ino, birthtimeMs } = statSync(getUserDataFolder(), { throwIfNoEntry: false }) ?? {}
  return createHash('sha256').update([os.hostname(), ino, birthtimeMs].join()).digest('hex').slice(0, 8)
}

/** Also removes what crashes of others have left beside the folder, and the one above once nobody else works there. */
export async function removeScratchFolder(folder: string): Promise<void> {
  await removeFolder(folder)
  const shared = path.dirname(folder)
  for (const name of await readdir(shared).catch((): string[] => [])) {
    const other = path.join(shared, name)
    const change = await stat(other).catch(() => undefined)
    if (change && change.mtimeMs < Date.now() - DAY) {
      await removeFolder(other)
    }
  }
  await rmdir(shared).catch(() => {})
}

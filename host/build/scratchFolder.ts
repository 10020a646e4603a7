import { randomBytes } from 'node:crypto'
import { readdir, rmdir, stat } from 'node:fs/promises'
import path from 'node:path'
import { ProjectData } from '../data/projectData'
import { removeFolder } from '../utils/fileSystem'

const DAY = 86_400_000
const run = randomBytes(4).toString('hex')

/**
 * For what a build needs only while it runs. Colleagues may share the workspace, and none must get the package of
 * another on the watch, or lose a folder in which a build is at work. So each run of the application has its own.
 */
export const getScratchFolder = (name: '.build' | '.tempROD'): string =>
  path.join(ProjectData.getWorkspacePath(), name, run)

/** With what a crash has left beside it, and with the folder above once nobody else is at work there. */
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

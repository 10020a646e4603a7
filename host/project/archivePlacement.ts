import type { Stats } from 'node:fs'
import { chmod, chown, type FileHandle, open, readdir, rm, stat } from 'node:fs/promises'
import path from 'node:path'
import { hasFailedWith } from '../utils/fileSystem'
import { appendContent, flushFolder, writeFlushed } from '../utils/flushedFile'
import { renameFile } from '../utils/renameFile'
import { overwriteArchive } from './archiveBackup'
import { createArchiveCipher, TAG_POSITION } from './archiveCipher'
import { ENCRYPTED_TRAILER, PLAIN_TRAILER } from './archiveFormat'
import { passCreationTime } from './creationTimes'
import { createUnfinishedName, UNFINISHED, withNote } from './unfinishedSaves'

/** The steps that touch the designer's folder. Tests hand in some that fail. */
export type Disk = Pick<typeof import('node:fs/promises'), 'access' | 'chown' | 'open' | 'rename'>

/**
 * Called right before the old archive is replaced, which can be long after the save began. Gets the path of the new
 * one, unless that is written in place.
 */
export type BeforeReplace = (written?: string) => Promise<void>
const nothing: BeforeReplace = async () => {}

const DAY = 86_400_000
/** The permission of a file's group to read and to write it. */
const GROUP_ACCESS = 0o060

export const isReadOnlyError = (error: unknown): boolean => hasFailedWith(error, 'EACCES', 'EPERM')

/** Makes an archive of a ZIP. */
export function placeArchive(
  steps: Disk,
  zipPath: string,
  target: string,
  password: string,
  beforeReplace?: BeforeReplace,
): Promise<void> {
  return place(steps, zipPath, target, handle => writeArchive(handle, zipPath, password), beforeReplace)
}

export function copyArchive(source: string, target: string): Promise<void> {
  return place({ chown, open, rename: renameFile }, source, target, handle => appendContent(handle, source))
}

/** Writes beside the target and renames it when every byte has reached the disk: until then the old archive stays. */
async function place(
  steps: Omit<Disk, 'access'>,
  source: string,
  target: string,
  write: (handle: FileHandle) => Promise<void>,
  beforeReplace = nothing,
): Promise<void> {
  const folder = path.dirname(target)
  const sibling = path.join(folder, createUnfinishedName())
  const old = await stat(target).catch(() => undefined)
  try {
    await withNote(sibling, async () => {
      await writeFlushed(steps, sibling, 'wx', write)
      if (old) {
        await passOwner(steps, old, sibling)
      }
      const { mode } = old ?? (await stat(source))
      await chmod(sibling, mode).catch(() => {}) // not every file system has modes
      await beforeReplace(sibling)
      await steps.rename(sibling, target)
    })
  } catch (error) {
    await rm(sibling, { force: true })
    // Some folders let a file be changed but not replaced, and one that belongs to somebody else has to stay so.
    if (!old || !isReadOnlyError(error)) {
      throw error
    }
    return overwriteArchive(steps, target, write, beforeReplace)
  }
  await flushFolder(folder)
  if (old) {
    await passCreationTime(old, target)
  }
  await removeLeftovers(folder)
}

/**
 * Gives the new file to the owner of the old one: others who share the folder could not open a file that belongs to
 * whoever has saved last. A colleague, who can't give it away, passes on the group at least, if that may write the
 * file. Otherwise the old file is written in place, which two who save at once would mix up.
 */
async function passOwner({ chown }: Pick<Disk, 'chown'>, { uid, gid, mode }: Stats, file: string): Promise<void> {
  const own = await stat(file)
  if (own.uid === uid && own.gid === gid) {
    return
  }
  await chown(file, uid, gid).catch(async error => {
    if ((mode & GROUP_ACCESS) !== GROUP_ACCESS) {
      throw error
    }
    await chown(file, own.uid, gid)
  })
}

/**
 * Removes the files that crashes have left of earlier saves. Another computer may be saving here right now, so only old
 * ones go.
 */
async function removeLeftovers(folder: string): Promise<void> {
  for (const name of await readdir(folder).catch(() => [])) {
    const time = Number(UNFINISHED.exec(name)?.[1])
    if (time < Date.now() - DAY) {
      await rm(path.join(folder, name)).catch(() => {})
    }
  }
}

async function writeArchive(handle: FileHandle, zipPath: string, password: string): Promise<void> {
  if (!password) {
    await appendContent(handle, zipPath)
    await handle.appendFile(PLAIN_TRAILER)
    return
  }
  const { header, cipher } = await createArchiveCipher(password)
  await handle.appendFile(header)
  await appendContent(handle, zipPath, part => cipher.update(part))
  cipher.final()
  await handle.write(cipher.getAuthTag(), 0, undefined, TAG_POSITION)
  await handle.appendFile(ENCRYPTED_TRAILER)
}

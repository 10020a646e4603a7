import { chmod, copyFile, type FileHandle, mkdir, open, rm, stat } from 'node:fs/promises'
import path from 'node:path'
import { log } from '../../share/util/log'
import { getUserDataFolder } from '../desktop/systemFolders'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { createArchiveCipher, TAG_POSITION } from './archiveCipher'
import { ENCRYPTED_TRAILER, PLAIN_TRAILER } from './archiveFormat'

/** What touches the designer's folder. Tests hand in steps that fail. */
export type Disk = Pick<typeof import('node:fs/promises'), 'access' | 'open' | 'rename'>

export function isReadOnlyError(error: unknown): boolean {
  const { code } = error as NodeJS.ErrnoException
  return code === 'EACCES' || code === 'EPERM'
}

/** Makes an archive of a ZIP, beside the old one, and renames it when every byte has reached the disk. */
export async function placeArchive(steps: Disk, zipPath: string, target: string, password: string): Promise<void> {
  const sibling = path.join(path.dirname(target), `.saving_${getUniqueMilliseconds()}`)
  const old = await stat(target).catch(() => undefined)
  try {
    await writeFile(steps, sibling, 'wx', handle => writeArchive(handle, zipPath, password))
    if (old) await chmod(sibling, old.mode).catch(() => {}) // not every file system has modes
    await steps.rename(sibling, target)
  } catch (error) {
    await rm(sibling, { force: true })
    // Some folders let a file be changed but not replaced.
    if (!old || !isReadOnlyError(error)) throw error
    await overwriteArchive(steps, zipPath, target, password)
  }
}

/** A failure brings the old bytes back. Should even that fail, they stay in the user's data. */
async function overwriteArchive(steps: Disk, zipPath: string, target: string, password: string): Promise<void> {
  await (await steps.open(target, 'r+')).close()
  const backup = path.join(getUserDataFolder(), `backup_${getUniqueMilliseconds()}.olz`)
  await mkdir(getUserDataFolder(), { recursive: true })
  await copyFile(target, backup)
  try {
    await writeFile(steps, target, 'r+', handle => writeArchive(handle, zipPath, password))
  } catch (error) {
    log.error(`${target} can't be written. Until it is back in place, its last state lies in ${backup}`)
    await writeFile(steps, target, 'r+', handle => appendContent(handle, backup))
    await rm(backup)
    throw error
  }
  await rm(backup)
}

/** Writes a file from its start, cuts off what an older one has behind the end, and waits for the disk. */
async function writeFile(
  { open }: Disk,
  file: string,
  flags: string,
  write: (handle: FileHandle) => Promise<number>,
): Promise<void> {
  const handle = await open(file, flags)
  try {
    await handle.truncate(await write(handle))
    await handle.sync()
  } finally {
    await handle.close()
  }
}

/** Gives the number of bytes. */
async function writeArchive(handle: FileHandle, zipPath: string, password: string): Promise<number> {
  if (!password) {
    const size = await appendContent(handle, zipPath)
    await handle.appendFile(PLAIN_TRAILER)
    return size + PLAIN_TRAILER.length
  }
  const { header, cipher } = await createArchiveCipher(password)
  await handle.appendFile(header)
  const size = await appendContent(handle, zipPath, part => cipher.update(part))
  cipher.final()
  await handle.write(cipher.getAuthTag(), 0, undefined, TAG_POSITION)
  await handle.appendFile(ENCRYPTED_TRAILER)
  return header.length + size + ENCRYPTED_TRAILER.length
}

async function appendContent(
  handle: FileHandle,
  file: string,
  change = (part: Buffer): Buffer => part,
): Promise<number> {
  const source = await open(file)
  const buffer = Buffer.allocUnsafe(1 << 20)
  let size = 0
  try {
    for (;;) {
      const { bytesRead } = await source.read(buffer, 0, buffer.length, null)
      if (bytesRead === 0) return size
      await handle.appendFile(change(buffer.subarray(0, bytesRead)))
      size += bytesRead
    }
  } finally {
    await source.close()
  }
}

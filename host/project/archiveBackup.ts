import { type FileHandle, mkdir, open, readdir, readFile, rm } from 'node:fs/promises'
import path from 'node:path'
import { getError } from '../../share/util/errors'
import { appendContent, flushFolder, writeFlushed } from '../utils/flushedFile'
import { expectAnswer } from '../utils/silentDisks'
import { getUserDataFolder } from '../utils/systemFolders'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { getProjectFileType, getReplacedFileType } from './archiveFormat'

// Where a folder lets its files be changed but not replaced, an archive is written in place. Meanwhile a folder in the
// user's data keeps a copy of it and tells where it belongs, so that even after a crash the old bytes come back.
export const getBackupFolder = () => path.join(getUserDataFolder(), 'backup')
const ARCHIVE = 'archive.olz'
const PLACE = 'place.txt'

type Opener = { open: typeof open }

export async function overwriteArchive(
  steps: Opener,
  target: string,
  write: (handle: FileHandle) => Promise<void>,
  beforeReplace: () => Promise<void>,
): Promise<void> {
  await (await steps.open(target, 'r+')).close() // fails where the file is read only as well
  const backup = path.join(getBackupFolder(), String(getUniqueMilliseconds()))
  await mkdir(backup, { recursive: true })
  await writeFlushed({ open }, path.join(backup, PLACE), 'wx', handle => handle.writeFile(target))
  await writeFlushed({ open }, path.join(backup, ARCHIVE), 'wx', handle => appendContent(handle, target))
  await flushFolder(backup)
  await beforeReplace().catch(async error => {
    await rm(backup, { recursive: true })
    throw error
  })
  try {
    await writeFlushed(steps, target, 'w', write)
  } catch (error) {
    console.error(`${target} can't be written. Until it is back in place, its last state lies in ${backup}`)
    await restore(steps, backup, target)
    throw error
  }
  await rm(backup, { recursive: true })
}

/** For the start of a run: brings back what the last one was overwriting when it crashed. */
export async function restoreArchives(): Promise<void> {
  for (const name of await readdir(getBackupFolder()).catch(() => [])) {
    const backup = path.join(getBackupFolder(), name)
    try {
      const target = await readFile(path.join(backup, PLACE), 'utf8')
      await expectAnswer(path.dirname(target))
      // The end of an archive tells whether it is whole. A whole one in place is the new one, or somebody has saved it
      // since.
      const isNeeded = (await getReplacedFileType(target)) === 'abnormal'
      const isWhole = async () => (await getProjectFileType(path.join(backup, ARCHIVE))) !== 'abnormal'
      if (isNeeded && (await isWhole())) {
        await restore({ open }, backup, target)
      } else {
        await rm(backup, { recursive: true })
      }
    } catch (error) {
      console.error(`${backup} stays for the next start`, getError(error))
    }
  }
}

async function restore(steps: Opener, backup: string, target: string): Promise<void> {
  await writeFlushed(steps, target, 'w', handle => appendContent(handle, path.join(backup, ARCHIVE)))
  await rm(backup, { recursive: true })
}

import { createHash } from 'node:crypto'
import { constants } from 'node:fs'
import { access, type FileHandle, open } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference } from '../../share/types/project'
import { getError } from '../../share/util/errors'
import { whileAnswering } from '../utils/silentDisks'
import { getArchivePath, getReplacedFileType } from './archiveFormat'
import { type BeforeReplace, copyArchive } from './archivePlacement'
import { findFreeName, makeRoom } from './projectLookup'

// Another program, or another computer that shares the folder, can write into the open project's file, and a damaged
// file may hold more than could be read of it. The next save would replace what nobody has seen here.

/** By its path, the mark of each archive as it was when the open project was last read from it or saved there. */
const known = new Map<string, string>()
const UNSEEN = 'unseen'
/** By its path, the latest save of each archive. */
const latest = new Map<string, symbol>()

export async function noteArchive(archive: ProjectReference): Promise<void> {
  const file = getArchivePath(archive)
  // On a disk that does not answer there may be a version that nobody has seen here.
  known.set(file, await whileAnswering(archive.dirPath, () => identify(file)).catch(() => UNSEEN))
}

/** A damaged archive may hold more than could be read of it, so the next save keeps it, too. */
export const noteDamagedArchive = (archive: ProjectReference) => void known.set(getArchivePath(archive), UNSEEN)

/** For an archive in whose place the designer has put another project: a save over that one is meant. */
export const forgetArchive = (file: string) => void known.delete(file)

/**
 * Has a save write the archive. One that is damaged, or written by another program since, gets a name of its own before
 * it is replaced, and the save tells it.
 */
export async function keepOtherVersion(
  archive: ProjectReference,
  save: (beforeReplace: BeforeReplace) => Promise<unknown>,
): Promise<string | undefined> {
  const file = getArchivePath(archive)
  let kept: string | undefined
  let own: string | undefined
  const turn = Symbol(file)
  latest.set(file, turn)
  await save(async written => {
    own = written && (await identify(written))
    // While a large version is copied, another one can be written.
    for (let name = await copyOtherVersion(archive); name; name = await copyOtherVersion(archive)) {
      kept = name
    }
    if (latest.get(file) !== turn) {
      throw new Error('LEFT_BEHIND: the designer has gone on, and has saved the next project there')
    }
  })
  if (own) {
    known.set(file, own) // another computer may have replaced it by now
  } else {
    await noteArchive(archive)
  }
  return kept
}

async function copyOtherVersion(archive: ProjectReference): Promise<string | undefined> {
  const file = getArchivePath(archive)
  const mark = known.get(file)
  if (mark === undefined || mark === (await identify(file)) || (await getReplacedFileType(file)) === 'abnormal') {
    return undefined
  }
  if (!(await isWritable(file))) {
    return undefined // the save will not replace it
  }
  const { dirPath, projectName } = archive
  try {
    const name = await findFreeName(dirPath, `${makeRoom(projectName)}_Copy`)
    const copy = getArchivePath({ dirPath, projectName: name })
    await copyArchive(file, copy)
    known.set(file, await identify(copy)) // a save that fails now is tried again
    return name
  } catch (error) {
    const reason = 'is damaged, or another program has changed it'
    throw new Error(`${path.basename(file)} ${reason}, and that version can't be kept: ${getError(error)}`)
  }
}

const isWritable = (file: string) =>
  access(file, constants.W_OK).then(
    () => true,
    () => false,
  )

const END = 65_536

/**
 * The end of an archive lists what it holds, or is encrypted anew with each save. Times tell less: a look changes them.
 * Nothing for a file that can't be read.
 */
async function identify(file: string): Promise<string> {
  let handle: FileHandle | undefined
  try {
    handle = await open(file)
    const { size } = await handle.stat()
    const { buffer, bytesRead } = await handle.read(Buffer.alloc(END), 0, END, Math.max(size - END, 0))
    return createHash('sha256').update(buffer.subarray(0, bytesRead)).digest('hex')
  } catch {
    return ''
  } finally {
    await handle?.close()
  }
}

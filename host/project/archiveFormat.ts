import { type FileHandle, open } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference } from '../../share/types/project'
import { getErrorMessage } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { hasFailedWith, readBytes } from '../utils/fileSystem'
import { whileAnswering } from '../utils/silentDisks'

// A project archive is a ZIP of the temporary project, in the clear or encrypted, and a short text that says which.
export const PLAIN_TRAILER = 'normal_watchface'
export const ENCRYPTED_TRAILER = 'encrypt_watchface'
/** Earlier versions wrote the second trailers. */
const PLAIN_TRAILERS = [PLAIN_TRAILER, 'normal_tansyrel']
const ENCRYPTED_TRAILERS = [ENCRYPTED_TRAILER, 'encrypt_tansyrel']
const LONGEST_TRAILER = 17

export type ProjectFileType = 'normal' | 'encrypt' | 'abnormal'

export const getArchivePath = ({ dirPath, projectName }: ProjectReference) =>
  path.join(dirPath, `${projectName}${OLZ_EXTENSION}`)

/** The kind of a file by its last bytes alone. Fails when they can't be read. */
export const getProjectFileType = (file: string): Promise<ProjectFileType> =>
  whileAnswering(path.dirname(file), () => readFileType(file))

/** For whoever would write over the file: one that is cut off is no project. */
export const getReplacedFileType = (file: string): Promise<ProjectFileType> =>
  getProjectFileType(file).catch(error => {
    if (getErrorMessage(error).endsWith(TOO_SHORT)) {
      return 'abnormal'
    }
    throw error
  })

const TOO_SHORT = '(the file is too short)'

async function readFileType(file: string): Promise<ProjectFileType> {
  let handle: FileHandle
  try {
    handle = await open(file)
  } catch (error) {
    if (hasFailedWith(error, 'ENOENT')) {
      return 'abnormal'
    }
    throw describeReadError(error)
  }
  try {
    const { size } = await handle.stat()
    if (size < LONGEST_TRAILER) {
      throw new Error(`failed to create read stream for ${file}. ${TOO_SHORT}`)
    }
    const trailer = await readTail(handle, size).catch(error => {
      throw describeReadError(error)
    })
    if (findTrailer(trailer, PLAIN_TRAILERS)) {
      return 'normal'
    }
    return findTrailer(trailer, ENCRYPTED_TRAILERS) ? 'encrypt' : 'abnormal'
  } finally {
    await handle.close()
  }
}

/** Whether a file is protected by a password. Fails when its kind can't be told. */
export const isEncryptedAsync = async (file: string) => (await getProjectFileType(file)) === 'encrypt'

/** For the scan of a folder: the extension, and any trailer's last word. */
export const isProjectFile = (file: string) => hasOlzTrailer(file, ['watchface', 'tansyrel'])
export const isEncrypted = (file: string) => hasOlzTrailer(file, ENCRYPTED_TRAILERS)

/** The number of bytes at the end of a file that are not part of its ZIP. */
export async function getTrailerLength(handle: FileHandle, size: number, encrypted: boolean): Promise<number> {
  const trailer = findTrailer(await readTail(handle, size), encrypted ? ENCRYPTED_TRAILERS : PLAIN_TRAILERS)
  if (encrypted && !trailer) {
    throw new Error('there is nothing to decrypt')
  }
  return trailer?.length ?? 0
}

async function hasOlzTrailer(file: string, trailers: readonly string[]): Promise<boolean> {
  if (path.extname(file) !== OLZ_EXTENSION) {
    return false
  }
  try {
    const tail = await readBytes(file, -LONGEST_TRAILER, LONGEST_TRAILER)
    if (tail.length > 0) {
      return findTrailer(tail.toString('latin1'), trailers) !== undefined
    }
  } catch {}
  console.error(`failed to read ${file}.`)
  return false
}

async function readTail(handle: FileHandle, size: number): Promise<string> {
  const length = Math.min(size, LONGEST_TRAILER)
  const { buffer, bytesRead } = await handle.read(Buffer.alloc(length), 0, length, size - length)
  return buffer.toString('latin1', 0, bytesRead)
}

const findTrailer = (text: string, trailers: readonly string[]) => trailers.find(trailer => text.endsWith(trailer))

function describeReadError(error: unknown): Error {
  console.error(String(error))
  return new Error(String(error))
}

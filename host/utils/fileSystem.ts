import { constants } from 'node:fs'
import { access, open, readdir, rm, stat } from 'node:fs/promises'
import { getErrorMessage } from '../../share/util/errors'

export const exists = (file: string) =>
  stat(file).then(
    () => true,
    () => false,
  )

/** For whoever would write over the file: a disk that fails has not said that nothing is there. */
export const isTaken = (file: string) =>
  stat(file).then(
    () => true,
    error => !hasFailedWith(error, 'ENOENT', 'ENOTDIR'),
  )

/** Nothing for a folder that is not there. Fails for one that can't be listed: whether it has a file is no "no". */
export const listFolder = (folder: string): Promise<string[]> =>
  readdir(folder).catch(error => (hasFailedWith(error, 'ENOENT', 'ENOTDIR') ? [] : Promise.reject(error)))

/** A negative position counts from the end of the file. */
export async function readBytes(file: string, position: number, length: number): Promise<Buffer> {
  const handle = await open(file)
  try {
    const start = position < 0 ? Math.max((await handle.stat()).size + position, 0) : position
    const { buffer, bytesRead } = await handle.read(Buffer.alloc(length), 0, length, start)
    return buffer.subarray(0, bytesRead)
  } finally {
    await handle.close()
  }
}

/** Removes a folder where there is one. On Windows a tool that has just ended may still hold a file for a moment. */
export const removeFolder = (folder: string) => rm(folder, { recursive: true, force: true, maxRetries: 5 })

/** Whether two paths lead to one file, also by way of a link or in another letter case. */
export async function isSameFile(file: string, other: string): Promise<boolean> {
  if (!(await isTaken(other))) {
    return false
  }
  const [one, two] = await Promise.all([stat(file, { bigint: true }), stat(other, { bigint: true })])
  return one.dev === two.dev && one.ino === two.ino
}

/** Tells a file that may not be read from one that a tool can't understand. One that is missing passes. */
export async function expectReadable(file: string): Promise<void> {
  try {
    await access(file, constants.R_OK)
  } catch (error) {
    if (!hasFailedWith(error, 'ENOENT')) {
      throw error
    }
  }
}

/** Whether a file operation has failed with one of these codes, such as "ENOENT". */
export function hasFailedWith(error: unknown, ...codes: readonly string[]): boolean {
  return codes.includes((error as NodeJS.ErrnoException).code ?? '')
}

/** Whether the disk takes nothing more. The tools that write images say so in their text alone. */
export const isDiskFull = (error: unknown): boolean =>
  /no space left on device|disk quota exceeded|read-only file system/i.test(getErrorMessage(error))

/** The code with which a disk has refused a file, such as "EACCES", also within the text of another failure. */
export const findDiskFault = (error: unknown): string | undefined =>
  /\b(?!ENOENT|ENOTDIR|EISDIR)(E[A-Z\d]+|NO_ANSWER): /.exec(getErrorMessage(error))?.[1]

/** A failure as the designer reads it: of a file operation the reason and the place, without their code. */
export function describeFailure(error: unknown): string {
  const message = getErrorMessage(error)
  const [, image, fault] = /^(.+): write error\nsystem error: (.+)/.exec(message) ?? []
  if (fault) {
    return `${fault}: ${image}`
  }
  const reason = /^E[A-Z\d]+: (\w)([^,]+), /.exec(message)
  if (!reason) {
    return message
  }
  const [, first = '', rest = ''] = reason
  const { path, dest = path } = error as NodeJS.ErrnoException & { dest?: string }
  return first.toUpperCase() + rest + (dest ? `: ${dest}` : '')
}

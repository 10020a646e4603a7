import { rm } from 'node:fs/promises'
import path from 'node:path'
import { renameFile } from './renameFile'
import { getUniqueMilliseconds } from './uniqueTime'

const PART = '.part_'

/** Whether a name is that of a file which is still being written. */
export const isPart = (name: string) => name.startsWith(PART)

/** The path under which a file is written before it takes its place. Encoders choose the format by the extension. */
export const getPartFile = (target: string, name: string | number = getUniqueMilliseconds()): string =>
  path.join(path.dirname(target), `${PART}${name}${path.extname(target)}`)

/**
 * Has a file written beside its place and moves it there when it is whole. So a failure leaves what was there before,
 * and a file may be made from its own former content. Gives what the writer gives.
 */
export async function replaceFile<Result>(
  target: string,
  write: (file: string) => Promise<Result>,
  part = getPartFile(target),
): Promise<Result> {
  try {
    const result = await write(part)
    await renameFile(part, target)
    return result
  } catch (error) {
    await rm(part, { force: true })
    throw error
  }
}

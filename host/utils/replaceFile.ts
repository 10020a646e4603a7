import { rm } from 'node:fs/promises'
import path from 'node:path'
import { renameFile } from './renameFile'
import { getUniqueMilliseconds } from './uniqueTime'

const PART = '.part_'

/** Whether a name is that of a file which is still being written. */
export const isPart = (name: string) => name.startsWith(PART)

/**
 * Has a file written beside its place and moves it there when it is whole. So a failure leaves what was there before,
 * and a file may be made from its own former content. Gives what the writer gives. `guard` does the work, and may keep
 * an eye on the file that is being written.
 */
export async function replaceFile<Result>(
  target: string,
  write: (file: string) => Promise<Result>,
  guard: (file: string, work: () => Promise<Result>) => Promise<Result> = (_file, work) => work(),
): Promise<Result> {
  // Encoders choose the format by the extension.
  const part = path.join(path.dirname(target), `${PART}${getUniqueMilliseconds()}${path.extname(target)}`)
  return guard(part, async () => {
    try {
      const result = await write(part)
      await renameFile(part, target)
      return result
    } catch (error) {
      await rm(part, { force: true })
      throw error
    }
  })
}

import { readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { getError, printError } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'
import { flushFile } from '../utils/flushedFile'
import { getPartFile, isPart, replaceFile } from '../utils/replaceFile'
import { expectAnswer } from '../utils/silentDisks'
import { getUniqueMilliseconds } from '../utils/uniqueTime'

// A file is written beside its place. A crash would leave that part in the designer's folder, where another computer
// may be saving as well, so a note in the temporary root tells the next start which one is ours.
const NOTE = 'saving_'

/** The name of an archive that is being written. Not the project's extension: launcher and watcher pass over it. */
export const UNFINISHED = /^\.saving_(\d+)$/
export const createUnfinishedName = () => `.saving_${getUniqueMilliseconds()}`

export async function withNote<Result>(file: string, write: () => Promise<Result>): Promise<Result> {
  const note = path.join(ProjectData.getProjectTempPath(), `${NOTE}${getUniqueMilliseconds()}`)
  await writeFile(note, file).catch(error => console.info(getError(error))) // no reason for a save to fail
  try {
    return await write()
  } finally {
    await rm(note, { force: true }).catch(printError)
  }
}

/**
 * `replaceFile` for the designer's folders. All of it has reached the disk when it takes its place, or a power cut
 * could leave an empty file there: a keystore without its key.
 */
export function replaceWithNote(target: string, write: (file: string) => Promise<void>): Promise<void> {
  const part = getPartFile(target)
  const writeWhole = () => write(part).then(() => flushFile(part))
  return withNote(part, () => replaceFile(target, writeWhole, part))
}

/** Removes, at the start of a run, what crashes have left half written. */
export async function removeUnfinishedSaves(): Promise<void> {
  const root = ProjectData.getProjectTempPath()
  const names = await readdir(root).catch((): string[] => [])
  for (const note of names.filter(name => name.startsWith(NOTE)).map(name => path.join(root, name))) {
    try {
      const file = await readFile(note, 'utf8')
      if (UNFINISHED.test(path.basename(file)) || isPart(path.basename(file))) {
        await expectAnswer(path.dirname(file))
        await rm(file, { force: true })
      }
      await rm(note)
    } catch (error) {
      printError(error)
    }
  }
}

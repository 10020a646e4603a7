import type { Stats } from 'node:fs'
import { stat } from 'node:fs/promises'
import path from 'node:path'
import { printError } from '../../share/util/errors'
import { getUserDataFolder } from '../utils/systemFolders'
import { readTextFile, writeTextFile } from '../utils/textFile'

// A save puts a new file into the place of the old one, and hardly any system lets a file's time of creation be set.
// So the time at which a project came to be is kept among the user's data, by what tells its file from all others.
type Times = Record<string, number>
const getTimesFile = () => path.join(getUserDataFolder(), 'creationTimes.json')
const identify = ({ ino, birthtimeMs }: Stats) => `${ino} ${birthtimeMs}`

/**
 * Gives the function that tells when a project came to be, in milliseconds. Some disks, such as those of another
 * computer, don't know it: there it is the last change.
 */
export async function readCreationTimes(): Promise<(file: Stats) => number> {
  const times = await readTimes().catch((): Times => ({}))
  return file => (file.birthtimeMs ? (times[identify(file)] ?? file.birthtimeMs) : file.mtimeMs)
}

/** The file counts as old as the one that it has replaced. A failure is no reason for a save to fail. */
export async function passCreationTime(old: Stats, file: string): Promise<void> {
  if (!old.birthtimeMs) {
    return
  }
  try {
    const { [identify(old)]: time = old.birthtimeMs, ...others } = await readTimes()
    const times: Times = { ...others, [identify(await stat(file))]: time }
    await writeTextFile(getTimesFile(), JSON.stringify(times))
  } catch (error) {
    printError(error)
  }
}

async function readTimes(): Promise<Times> {
  const text = await readTextFile(getTimesFile())
  try {
    return { ...JSON.parse(text) }
  } catch {
    return {} // nothing has been replaced yet, or the file is damaged
  }
}

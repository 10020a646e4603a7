import { open, rm } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { hasNonASCII } from '../../share/util/text'
import { exists } from '../utils/fileSystem'
import { expectAnswer } from '../utils/silentDisks'
import { getApplicationPath } from './projectPaths'
import { createUnfinishedName, withNote } from './unfinishedSaves'

/** Whether projects may be kept in a folder. One that does not exist yet has to be made in the one above. */
export async function isSavePathValid(folder: string): Promise<boolean> {
  try {
    if (
      !isAbsolutePath(folder) ||
      isInstallationPath(folder) ||
      hasForeignLetters(folder) ||
      hasRestrictionCharacter(folder)
    ) {
      return false
    }
    await expectAnswer(folder)
    // Nobody may write above a home folder or a plugged-in drive.
    const place = (await exists(folder)) ? folder : path.dirname(folder)
    await tryToWrite(place)
    return true
  } catch (error) {
    console.error(String(error))
    return false
  }
}

/** Permission bits don't tell the whole truth on every system, so a file is made and taken away. */
export async function tryToWrite(folder: string): Promise<void> {
  if (!path.isAbsolute(folder)) {
    // An empty path would be the folder in which the application was started.
    throw new Error(`"${folder}" is not a whole path`)
  }
  const file = path.join(folder, createUnfinishedName())
  await withNote(file, async () => {
    const handle = await open(file, 'wx')
    await handle.close().finally(() => rm(file))
  })
}

/** True for an absolute path without "." or ".." steps, doubled separators and characters that the system forbids. */
export function isAbsolutePath(file: string, separator: string = path.sep): boolean {
  if (separator !== '/' && separator !== '\\') {
    throw new Error(`'${separator}' is not allowed as directory separator.`)
  }
  if (typeof file !== 'string' || !file) {
    return false
  }
  const system = separator === '/' ? path.posix : path.win32
  const getInner = (text: string) => {
    const inner = text.slice(system.parse(text).root.length)
    return inner.endsWith(separator) ? inner.slice(0, -1) : inner
  }
  if (getInner(system.resolve(file)) !== getInner(file)) {
    return false
  }
  return separator === '/' ? /^\/[^\\:]*$/.test(file) : /^[A-Za-z]:\\[^/:*?"<>|]*$/.test(file)
}

/** The separators count, because a folder beside the installation may begin with its name. */
function isInstallationPath(file: string): boolean {
  const withEnd = (folder: string) => path.join(folder, path.sep)
  return withEnd(file).startsWith(withEnd(getApplicationPath()))
}

/** The name of the home folder may have any letters: nobody has chosen it, and the tools get along with it. */
function hasForeignLetters(file: string): boolean {
  const fromHome = path.relative(os.homedir(), file)
  const isInHome = fromHome.split(path.sep)[0] !== '..' && !path.isAbsolute(fromHome)
  return hasNonASCII(isInHome ? fromHome : file)
}

/** The tools that build packages stumble over these characters. */
function hasRestrictionCharacter(file: string): boolean {
  return /[%^,&]|\.$/.test(file)
}

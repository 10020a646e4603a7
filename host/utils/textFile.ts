import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { hasFailedWith } from './fileSystem'
import { getPartFile, replaceFile } from './replaceFile'
import { createTurns } from './turns'

// Small texts that the host notes for later, such as the page's preferences or the place of an open project.

/** Empty for a file that is not there yet. One that the disk can't read may hold something, so that fails. */
export const readTextFile = (file: string): Promise<string> =>
  readFile(file, 'utf8').catch(error => (hasFailedWith(error, 'ENOENT') ? '' : Promise.reject(error)))

const inTurn = createTurns()

/**
 * The old text stays until all of the new one has reached the disk, or a power cut could leave an empty file. What a crash
 * leaves unfinished has the same name each time, so that the next text writes over it.
 */
export const writeTextFile = (file: string, text: string): Promise<void> =>
  inTurn(() =>
    replaceFile(file, part => writeFile(part, text, { flush: true }), getPartFile(file, path.parse(file).name)),
  )

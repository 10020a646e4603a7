import { readdirSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import path from 'node:path'
import { printError } from '../../share/util/errors'
import { getTempProjectResPath } from './projectPaths'
import { inProjectTurn } from './temporaryProject'

/** A part of the names of all files that the application itself brings into a project. */
const OWN_PREFIX = 'olz_'
export const isOwnFile = (name: string) => name.includes(OWN_PREFIX)
const PREVIEWS = ['preview.png', 'preview_circular.png']

/** Deletes what a legacy project has brought and nothing uses. Gives how many entries; they go in the background. */
export function cleanUpUnusedFiles(): number {
  const folder = path.join(getTempProjectResPath(), 'drawable-nodpi')
  const unused = listFolder(folder).filter(name => {
    if (PREVIEWS.includes(name)) {
      console.info('stays:', name)
    }
    return !isOwnFile(name) && !PREVIEWS.includes(name)
  })
  for (const name of unused) {
    inProjectTurn(() => rm(path.join(folder, name), { recursive: true })).then(
      () => console.info('deleted:', name),
      printError,
    )
  }
  return unused.length
}

function listFolder(folder: string): string[] {
  try {
    return readdirSync(folder)
  } catch {
    return [] // no resources yet
  }
}

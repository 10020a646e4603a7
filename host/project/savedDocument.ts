import { createHash } from 'node:crypto'
import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { getArchivePath } from './archiveFormat'
import { filePickers } from './archiveReader'

/**
 * Beside a temporary project stands the fingerprint of the document that its archive holds: after a crash nobody knows
 * the password with which the archive itself could be read.
 */
export const getFingerprintFile = (folder: string) => `${folder}.saved`

export const readDocumentText = (folder: string): Promise<string> =>
  readFile(path.join(folder, filePickers.PROJECT_JSON), 'utf8')

/** After a load or a save. A failure must not spoil either; the document then counts as unsaved. */
export async function noteSavedDocument(folder: string, document: string, archive: ProjectReference): Promise<void> {
  try {
    await writeFile(getFingerprintFile(folder), getFingerprint(document, archive))
  } catch (error) {
    printError(error)
  }
}

export async function isDocumentSaved(folder: string, document: string, archive: ProjectReference): Promise<boolean> {
  const saved = await readFile(getFingerprintFile(folder), 'utf8').catch(() => undefined)
  return saved === getFingerprint(document, archive)
}

/** A copy under another name does not count for the open project. */
const getFingerprint = (document: string, archive: ProjectReference) =>
  createHash('sha256').update(getArchivePath(archive)).update(document).digest('hex')

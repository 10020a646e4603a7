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

/** Marks the fingerprint of a protected project: the archive, which would tell the same, may be gone by then. */
const PROTECTED = ' protected'

/** After a load or a save. A failure must not spoil either; the document then counts as unsaved. */
export async function noteSavedDocument(
  folder: string,
  document: string,
  archive: ProjectReference,
  password: string,
): Promise<void> {
  try {
    await writeFile(getFingerprintFile(folder), getFingerprint(document, archive) + (password && PROTECTED))
  } catch (error) {
    printError(error)
  }
}

export async function isDocumentSaved(folder: string, document: string, archive: ProjectReference): Promise<boolean> {
  return (await readNote(folder)).startsWith(getFingerprint(document, archive))
}

export const wasProtected = async (folder: string): Promise<boolean> => (await readNote(folder)).endsWith(PROTECTED)

const readNote = (folder: string) => readFile(getFingerprintFile(folder), 'utf8').catch(() => '')

/** Stands for the document and the archive's path: a copy under another name does not make the open project saved. */
const getFingerprint = (document: string, archive: ProjectReference) =>
  createHash('sha256').update(getArchivePath(archive)).update(document).digest('hex')

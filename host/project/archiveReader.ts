import { type FileHandle, mkdir, open, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference, UsedPluginInfo } from '../../share/types/project'
import { getError, getErrorMessage } from '../../share/util/errors'
import { findDiskFault } from '../utils/fileSystem'
import { whileAnswering } from '../utils/silentDisks'
import { decryptArchive, UNKNOWN_CIPHER } from './archiveCipher'
import { getArchivePath, getTrailerLength } from './archiveFormat'
import { extractZip, openZip, readEntry, readFromFile, type Zip } from './zipReader'

/** Files of a project that the host looks up by themselves. */
export const filePickers = {
  PREVIEW_IMAGE: 'latest_preview.png',
  USED_PLUGIN: '.usedPlugin',
  PROJECT_JSON: 'tansyrel.json',
} as const
type FilePicker = keyof typeof filePickers

/**
 * The most bytes of each file. The launcher reads these of every project in a folder, and a small archive can hold so
 * much that the application stands still. A document may have any size, because it can be somebody's work.
 */
const MOST_BYTES = { PREVIEW_IMAGE: 32 << 20, USED_PLUGIN: 1 << 20, PROJECT_JSON: Number.POSITIVE_INFINITY }

/** Without a password the archive is read as a plain one. */
export type ReadOptions = { password?: string }

/** The texts of the files that the archive holds and that are not empty. */
export function getEntriesOfProject(
  reference: ProjectReference,
  keys: readonly FilePicker[],
  options: ReadOptions = {},
): Promise<Partial<Record<FilePicker, string>>> {
  return withArchive(reference, options.password, async zip => {
    const texts: Partial<Record<FilePicker, string>> = {}
    for (const key of keys) {
      const text = (await readPicked(zip, key))?.toString('utf8')
      if (text) {
        texts[key] = text
      }
    }
    return texts
  })
}

export async function getProjectVersion(reference: ProjectReference, options?: ReadOptions): Promise<string> {
  const { PROJECT_JSON } = await getEntriesOfProject(reference, ['PROJECT_JSON'], options)
  if (!PROJECT_JSON) {
    throw new Error(`failed to get project data of ${reference.projectName}`)
  }
  const { projectFileVersion } = JSON.parse(PROJECT_JSON)
  if (!projectFileVersion) {
    throw new Error(`failed to get project version of ${reference.projectName}`)
  }
  return projectFileVersion
}

export async function getUsedPlugin(reference: ProjectReference, options?: ReadOptions): Promise<UsedPluginInfo> {
  const { USED_PLUGIN } = await getEntriesOfProject(reference, ['USED_PLUGIN'], options)
  if (!USED_PLUGIN) {
    throw new Error(`failed to get plug-in data from ${reference.projectName}`)
  }
  const used: UsedPluginInfo = JSON.parse(USED_PLUGIN)
  if (used?.plugins?.some(plugin => typeof plugin?.name !== 'string')) {
    throw new Error(`the plug-in data of ${reference.projectName} is damaged`)
  }
  return used
}

/** Takes the preview out of a plain archive. */
export function extractPreview(reference: ProjectReference, target: string): Promise<void> {
  return withArchive(reference, undefined, async zip => {
    try {
      const content = await readPicked(zip, 'PREVIEW_IMAGE')
      if (!content) {
        throw new Error(`there is no ${filePickers.PREVIEW_IMAGE}`)
      }
      await mkdir(path.dirname(target), { recursive: true })
      await writeFile(target, content)
    } catch (error) {
      throw new Error(`failed to extract PREVIEW_IMAGE of ${reference.projectName}. ${getError(error)}`)
    }
  })
}

/**
 * Unpacks the whole project, or what is not damaged of it. Files of the folder that the archive doesn't hold stay. A
 * protected archive is also named itself, because someone can have changed it on purpose.
 */
export async function importProjectFileTo(
  reference: ProjectReference,
  folder: string,
  password = '',
  onDamaged?: (name: string) => void,
): Promise<void> {
  await withArchive(reference, password, async (zip, isWhole) => {
    if (!isWhole) {
      onDamaged?.(path.basename(getArchivePath(reference)))
    }
    await extractZip(zip, folder, onDamaged)
  })
  console.info(`project(${reference.projectName}) is extracted to ${folder}`)
}

/** Unpacks these files alone, as far as the archive holds them whole. */
export const importFilesTo = (
  reference: ProjectReference,
  folder: string,
  names: ReadonlySet<string>,
  password: string,
): Promise<void> =>
  withArchive(reference, password, zip => {
    const entries = new Map([...zip.entries].filter(([name]) => names.has(name)))
    return extractZip({ ...zip, entries }, folder, name => console.error(`${name} is lost`))
  })

/**
 * Whether the password opens an archive. Also true for one that is damaged or can't be read, as the designer reads when
 * it is opened. "unknown" for one that no password opens here.
 */
export async function checkEncryptedPassword(
  reference: ProjectReference,
  password: string,
): Promise<boolean | 'unknown'> {
  try {
    if (!password) {
      throw new Error('there is no password')
    }
    await whileAnswering(reference.dirPath, async () => {
      const handle = await open(getArchivePath(reference))
      await decryptFile(handle, password).finally(() => handle.close())
    })
    return true
  } catch (error) {
    console.error(`failed to decrypt of ${reference.projectName}. (${getError(error)})`)
    return getErrorMessage(error) === UNKNOWN_CIPHER ? 'unknown' : findDiskFault(error) !== undefined
  }
}

async function readPicked(zip: Zip, key: FilePicker): Promise<Buffer | undefined> {
  const entry = zip.entries.get(filePickers[key])
  if (entry && entry.uncompressedSize > MOST_BYTES[key]) {
    throw new Error(`${filePickers[key]} would grow to ${entry.uncompressedSize} bytes`)
  }
  return entry && readEntry(zip, entry)
}

/** An archive that is not encrypted counts as whole: each of its files has a checksum. */
type Work<Result> = (zip: Zip, isWhole: boolean) => Promise<Result>

/** Gives up where a share goes away: the page may be waiting, and would for ever. */
const withArchive = <Result>(
  reference: ProjectReference,
  password: string | undefined,
  work: Work<Result>,
): Promise<Result> => whileAnswering(reference.dirPath, () => readArchive(reference, password, work))

async function readArchive<Result>(
  reference: ProjectReference,
  password: string | undefined,
  work: Work<Result>,
): Promise<Result> {
  const describe = (error: unknown) =>
    new Error(`failed to get zip instance of ${reference.projectName}. (${getError(error)})`)
  const handle = await open(getArchivePath(reference)).catch(error => {
    throw describe(error)
  })
  try {
    const { zip, isWhole } = await openArchive(handle, password).catch(error => {
      throw describe(error)
    })
    return await work(zip, isWhole)
  } finally {
    await handle.close()
  }
}

async function openArchive(handle: FileHandle, password = ''): Promise<{ zip: Zip; isWhole: boolean }> {
  if (!password) {
    const zipSize = await getZipSize(handle, false)
    return { zip: await openZip(readFromFile(handle), zipSize), isWhole: true }
  }
  const { content, isWhole } = await decryptFile(handle, password)
  const zip = await openZip(async (start, length) => content.subarray(start, start + length), content.length)
  return { zip, isWhole }
}

/** An encrypted project is unpacked in memory; its plain bytes never reach the disk. */
async function decryptFile(handle: FileHandle, password: string): ReturnType<typeof decryptArchive> {
  const zipSize = await getZipSize(handle, true)
  const bytes = Buffer.allocUnsafe(zipSize)
  const { bytesRead } = await handle.read(bytes, 0, zipSize, 0)
  if (bytesRead < zipSize) {
    throw new Error('the archive is cut off')
  }
  return decryptArchive(bytes, password)
}

async function getZipSize(handle: FileHandle, isEncrypted: boolean): Promise<number> {
  const { size } = await handle.stat()
  return size - (await getTrailerLength(handle, size, isEncrypted))
}

import { copyFile, mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import type { CopySource } from '../../share/types/media'
import { getErrorMessage } from '../../share/util/errors'
import { getFileTypes } from '../../share/util/fileTypes'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { FILE_SCHEME } from '../../share/util/text'
import { getSystemFontPath, getTempProjectPath, getTempProjectResPath, toForwardSlashes } from '../project/projectPaths'
import { exists, isDiskFull } from '../utils/fileSystem'
import { replaceFile } from '../utils/replaceFile'
import { isWholeGif } from './animation'
import { copyImageFile } from './copyImage'
import type { ResourceFolder } from './resourceData'

/** The place of a resource in the open project. Its folder is there afterwards. */
export async function getResourceFile(folder: ResourceFolder, name: string): Promise<string> {
  // Names come with the document, and that may come from anywhere.
  if (!/^[^/\\\0]+$/.test(name) || name === '.' || name === '..') {
    throw new Error(`"${name}" is not a file name`)
  }
  const place = path.join(getTempProjectResPath(), folder)
  await mkdir(place, { recursive: true })
  return path.join(place, name)
}

/** The address of a file, as documents hold it. */
export const toAddress = (file: string) => FILE_SCHEME + toForwardSlashes(file)
/** The address by which the page knows the open project's folder. */
export const getTempProjectAddress = () => `${toAddress(getTempProjectPath())}/`

/** Gives the copy's address, or nothing when the image can't be used. */
export async function importImage({ path: source, name }: CopySource): Promise<string | undefined> {
  const copy = await copyImageFile(source, await getResourceFile('drawable-nodpi', name))
  return copy && toAddress(copy)
}

/** Copies a font or an animation byte for byte. */
export async function importFile(folder: 'font' | 'raw', { path: source, name }: CopySource): Promise<string> {
  const target = await getResourceFile(folder, name)
  await replaceFile(target, part => copyFile(source, part))
  return toAddress(target)
}

/** The extension of an animation tells the watch how to read it, so the copy gets the right one. */
export async function importAnimation({ path: source, name }: CopySource): Promise<string> {
  const { format } = await sharp(source).metadata()
  if (!getFileTypes('multimedia', true).includes(format)) {
    throw new Error(`no watch plays a ${format}, such as ${source}`)
  }
  if (format === 'gif' && !isWholeGif(await readFile(source))) {
    throw new Error(`the end of ${source} is missing`)
  }
  const { dir, name: base } = path.parse(name)
  return importFile('raw', { path: source, name: path.format({ dir, name: base, ext: `.${format}` }) })
}

/** Gives the address of the copy: nothing for a file that can't be used, and an empty one where the disk is full. */
export async function tryToImport(
  channel: string,
  importOne: () => Promise<string | undefined>,
): Promise<string | undefined> {
  return attempt(channel, () => importOne().catch(error => (isDiskFull(error) ? '' : Promise.reject(error))))
}

/** Gives the addresses of the copies in the order of the files. `channel` stands in the log. */
export async function importAll(
  channel: string,
  files: Record<string, CopySource>,
  importOne: (file: CopySource) => Promise<string | undefined>,
): Promise<Record<string, string>> {
  const copies = await runSomeAtOnce(Object.entries(files), async ([key, file]) => {
    const address = await tryToImport(channel, () => importOne(file))
    return address === undefined ? [] : [[key, address]]
  })
  return Object.fromEntries(copies.flat())
}

/** Fonts that the project has already stay as they are. */
export async function importSystemFonts(channel: string, names: readonly string[]): Promise<void> {
  await runSomeAtOnce(new Set(names), async name => {
    await attempt(channel, async () => {
      const target = await getResourceFile('font', name)
      if (!(await exists(target))) {
        await importFile('font', { path: path.join(getSystemFontPath(), name), name })
      }
    })
  })
}

/** The content is base64 text. Gives the file's path. */
export async function writeResource(folder: ResourceFolder, name: string, content: string): Promise<string> {
  const target = await getResourceFile(folder, name)
  await replaceFile(target, part => writeFile(part, content, 'base64'))
  return target
}

/** Logs a failure, which then counts as an entry that is missing in the reply. */
export async function attempt<Result>(channel: string, work: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await work()
  } catch (error) {
    console.error(`${channel} failed: ${getErrorMessage(error)}`)
    return undefined
  }
}

import { createWriteStream } from 'node:fs'
import path from 'node:path'
import { pipeline } from 'node:stream/promises'
import { ZipFile } from 'yazl'
import type { StringResourceTable } from '../../share/types/projectDocument'
import { printError } from '../../share/util/errors'
import { ZIP_EXTENSION } from '../../share/util/fileTypes'
import { replaceWithNote } from '../project/unfinishedSaves'
import { readEntry, withZipFile } from '../project/zipReader'
import { describeFailure, findDiskFault } from '../utils/fileSystem'
import { convertJsonToStringResources, getLanguageKey, parseTexts } from './stringResources'

/** Writes the texts as an archive of Android's string files. */
export async function zipResourceFile(file: string, table: StringResourceTable): Promise<void> {
  const archive = new ZipFile()
  for (const [entryPath, text] of convertJsonToStringResources(table)) {
    archive.addBuffer(Buffer.from(text), entryPath)
  }
  archive.end()
  const target = file.endsWith(ZIP_EXTENSION) ? file : file + ZIP_EXTENSION
  await replaceWithNote(target, part => pipeline(archive.outputStream, createWriteStream(part)))
}

/** The answer to the page: the texts, or why there are none. */
export async function loadStringResources(
  file: string,
): Promise<{ result: StringResourceTable } | { err: { message: string } }> {
  try {
    return { result: await unzipResourceFile(file) }
  } catch (error) {
    return {
      err: { message: error instanceof Error ? describeFailure(error) : `Something went wrong. Fail to load ${file}.` },
    }
  }
}

export async function unzipResourceFile(file: string): Promise<StringResourceTable> {
  const table = await convertStringResourcesToJson(file)
  const isEmpty = Object.keys(table).length === 1 && Object.keys(table.default).length === 0
  if (isEmpty) {
    throw new Error('There are no data to import in the file.')
  }
  return table
}

/** Bytes of text: a small archive can hold so much that reading it takes all memory, and ends the application. */
const MOST_TEXT = 32 << 20

/** The texts of all languages in an archive; an empty table for any other file. Fails when the disk can't read it. */
export async function convertStringResourcesToJson(file: string): Promise<StringResourceTable> {
  const table: StringResourceTable = { default: {} }
  try {
    await withZipFile(file, async zip => {
      const files = [...zip.entries.values()].flatMap(entry => {
        const key = getLanguageKey(entry.fileName.split(/[/\\]/).at(-2) ?? '')
        return key && /\.xml/i.test(path.basename(entry.fileName)) ? [{ key, entry }] : []
      })
      if (files.reduce((size, { entry }) => size + entry.uncompressedSize, 0) > MOST_TEXT) {
        throw new Error(`${file} holds more texts than anybody translates`)
      }
      for (const { key, entry } of files) {
        const texts = await readTexts(async () => (await readEntry(zip, entry)).toString('utf8'))
        if (Object.keys(texts).length > 0) {
          table[key] = texts
        }
      }
    })
  } catch (error) {
    expectDisk(error)
  }
  return table
}

async function readTexts(read: () => Promise<string>): Promise<Record<string, string>> {
  try {
    return parseTexts(await read())
  } catch (error) {
    expectDisk(error)
    return {}
  }
}

/** Passes over a damaged text, but not over one that the disk has refused to read: that may be whole. */
function expectDisk(error: unknown): void {
  if (findDiskFault(error)) {
    throw error
  }
  printError(error)
}

import { isUtf8 } from 'node:buffer'
import { type FileHandle, mkdir, open, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { promisify } from 'node:util'
import { crc32, inflateRaw } from 'node:zlib'
import { type Entry, fromRandomAccessReaderPromise, getFileNameLowLevel, RandomAccessReader, type ZipFile } from 'yauzl'
import { printError } from '../../share/util/errors'
import { runSomeAtOnce } from '../../share/util/someAtOnce'

export type Zip = { zipFile: ZipFile; entries: Map<string, Entry>; readBytes: ReadBytes }
type ReadBytes = (start: number, length: number) => Promise<Buffer>

const inflate = promisify(inflateRaw) as (data: Buffer, options: { maxOutputLength: number }) => Promise<Buffer>

/** The first bytes of each entry in an archive's list. */
const LISTED = Buffer.from('PK\x01\x02')

/** Bytes that an archive may always hold. Whatever is larger consists of pictures, which a ZIP hardly makes smaller. */
const HARMLESS = 1 << 30
const MOST_GROWTH = 100
/** Bytes of a single file. No face has such a picture, and no document can be as long. */
const LARGEST = 1 << 29

/** The flag of a name in UTF-8. */
const UTF8 = 0x800

/**
 * Reads the list of entries. Fails when one of them is absolute or climbs out of the folder, when there are more than
 * the list says, and when they would fill memory and disk.
 */
export async function openZip(readBytes: ReadBytes, size: number): Promise<Zip> {
  const reader = new ByteReader(readAhead(readBytes))
  const zipFile = await fromRandomAccessReaderPromise(reader, size, { autoClose: false })
  const entries = new Map<string, Entry>()
  let unpackedSize = 0
  for await (const entry of zipFile.eachEntry()) {
    // Many packers write UTF-8 without the flag that says so.
    const flags = isUtf8(entry.fileNameRaw) ? UTF8 : 0
    entry.fileName = getFileNameLowLevel(flags, entry.fileNameRaw, entry.extraFields, false)
    entries.set(entry.fileName, entry)
    unpackedSize += entry.uncompressedSize
  }
  if (unpackedSize > Math.max(HARMLESS, size * MOST_GROWTH)) {
    throw new Error(`the archive would grow from ${size} to ${unpackedSize} bytes`)
  }
  const next = await reader.readBytes(Number(zipFile.readEntryCursor), LISTED.length)
  if (next.equals(LISTED)) {
    throw new Error('the archive holds more files than it says')
  }
  reader.readBytes = readBytes // the entries themselves are read in any order
  return { zipFile, entries, readBytes }
}

export async function withZipFile<Result>(file: string, work: (zip: Zip) => Promise<Result>): Promise<Result> {
  const handle = await open(file)
  try {
    const { size } = await handle.stat()
    return await work(await openZip(readFromFile(handle), size))
  } finally {
    await handle.close()
  }
}

export const readFromFile =
  (handle: FileHandle): ReadBytes =>
  async (start, length) => {
    const { buffer, bytesRead } = await handle.read(Buffer.allocUnsafe(length), 0, length, start)
    return buffer.subarray(0, bytesRead)
  }

/** Reads ahead in the list of entries, which is asked for from start to end in many small pieces. */
function readAhead(readBytes: ReadBytes): ReadBytes {
  let first = 0
  let bytes: Buffer = Buffer.alloc(0)
  return async (start, length) => {
    if (start < first || start + length > first + bytes.length) {
      bytes = await readBytes(start, Math.max(length, 1 << 17))
      first = start
    }
    return bytes.subarray(start - first, start - first + length)
  }
}

/** The content of an entry, unpacked and compared with its checksum. */
export async function readEntry({ zipFile, readBytes }: Zip, entry: Entry): Promise<Buffer> {
  const { fileName, compressedSize, uncompressedSize, compressionMethod } = entry
  if (!entry.canDecodeFileData()) {
    throw new Error(`${fileName} is packed in an unknown way`)
  }
  if (uncompressedSize > LARGEST) {
    throw new Error(`${fileName} would grow to ${uncompressedSize} bytes`)
  }
  const { fileDataStart, fileName: ownName } = await zipFile.readLocalFileHeaderPromise(entry)
  // No checksum covers a name. Under another one the document would not find its file, and the next save would drop it.
  if (!ownName.equals(entry.fileNameRaw)) {
    throw new Error(`${fileName} is called ${ownName} elsewhere in the archive`)
  }
  const packed = await readBytes(fileDataStart, compressedSize)
  const isDeflated = compressionMethod === 8 && compressedSize > 0
  const content = isDeflated ? await inflate(packed, { maxOutputLength: Math.max(uncompressedSize, 1) }) : packed
  if (content.length !== uncompressedSize || (await getChecksum(content)) !== entry.crc32) {
    throw new Error(`${fileName} is damaged`)
  }
  return content
}

/**
 * Unpacks every entry under its path. Replaces files that are there. With `onDamaged` an entry that is damaged is left
 * out; one that the disk refuses to read is not, since it may be whole.
 */
export async function extractZip(zip: Zip, folder: string, onDamaged?: (name: string) => void): Promise<void> {
  const entries = [...zip.entries.values()]
  const folders = new Set(entries.map(({ fileName }) => path.join(folder, path.dirname(`${fileName}.`))))
  for (const needed of folders) {
    await mkdir(needed, { recursive: true })
  }
  await runSomeAtOnce(entries, async entry => {
    if (entry.fileName.endsWith('/')) {
      return
    }
    const content = await readEntry(zip, entry).catch(error => {
      if (!onDamaged || (error as NodeJS.ErrnoException).syscall) {
        throw error
      }
      printError(error)
      onDamaged(entry.fileName)
    })
    if (content) {
      await writeFile(path.join(folder, entry.fileName), content)
    }
  })
}

/** Step by step, so that a large entry doesn't hold up the host. */
async function getChecksum(content: Buffer): Promise<number> {
  const step = 4 << 20
  let checksum = 0
  for (let position = 0; position < content.length; position += step) {
    if (position) {
      await new Promise(setImmediate)
    }
    checksum = crc32(content.subarray(position, position + step), checksum)
  }
  return checksum
}

class ByteReader extends RandomAccessReader {
  constructor(public readBytes: ReadBytes) {
    super()
  }

  override read(buffer: Buffer, offset: number, length: number, position: number, done: (error: Error | null) => void) {
    this.readBytes(position, length).then(bytes => {
      bytes.copy(buffer, offset)
      done(bytes.length < length ? new Error('the archive is cut off') : null)
    }, done)
  }
}

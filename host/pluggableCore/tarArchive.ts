import { createReadStream } from 'node:fs'
import { Parser, type ReadEntry, UnpackSync } from 'tar'
import { staysBelow } from './pluginPaths'

const FILES = ['File', 'OldFile', 'ContiguousFile']

type UnpackOptions = {
  /** This many folders are left out at the start of each name. */
  strip?: number
  /** Takes the name as the archive has it. */
  filter: (name: string) => boolean
  /** The unpacked files may take so many times the room of the archive, lest a hostile one fills the disk. */
  mostGrowth?: number
}

/**
 * Unpacks files and folders into an empty folder. Names that lead out of it are skipped, and so are links, by which
 * later names could.
 */
export async function unpackArchive(file: string, folder: string, options: UnpackOptions): Promise<void> {
  const { strip = 0, filter, mostGrowth } = options
  const isWanted = (name: string, { type }: ReadEntry) =>
    filter(name) && staysBelow(name.split('/').slice(strip).join('/')) && (type === 'Directory' || FILES.includes(type))
  const unpacker = new UnpackSync({
    cwd: folder,
    strip,
    filter: (name, entry) => isWanted(name, entry as ReadEntry),
    strict: true, // else a file that cannot be written is merely a warning
    preserveOwner: false,
    noMtime: true, // archives may give all files one time, by which a browser would miss a change
    maxDecompressionRatio: mostGrowth,
  })
  await readArchive(file, unpacker)
}

/** The text of one file; the archive is read no further than to its end. */
export async function readArchivedText(file: string, name: string): Promise<string | undefined> {
  const parts: Buffer[] = []
  let isWhole = false
  const parser = new Parser({
    strict: true,
    filter: entryName => entryName === name,
    onReadEntry(entry) {
      entry.on('data', part => parts.push(part))
      entry.on('end', () => {
        isWhole = true
      })
    },
  })
  await readArchive(file, parser, () => isWhole)
  return isWhole ? Buffer.concat(parts).toString() : undefined
}

/** Larger parts would be quicker, but one that grows beyond measure is unpacked before that is seen. */
export const readParts = (file: string): AsyncIterable<Buffer> => createReadStream(file, { highWaterMark: 256 * 1024 })

/** Nobody listens to the parser's failures, so they are thrown here, and nothing goes on after them. */
async function readArchive(file: string, parser: Parser, isDone = () => false): Promise<void> {
  for await (const part of readParts(file)) {
    parser.write(part)
    if (isDone()) {
      return
    }
  }
  parser.end()
}

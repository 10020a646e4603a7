import { createReadStream } from 'node:fs'
import { Parser, type ReadEntry, UnpackSync } from 'tar'
import { staysBelow } from './pluginPaths'

/** Archives of files hardly shrink further; one that unpacks without end does. */
const MOST_GROWTH = 100
const FILES = ['File', 'OldFile', 'ContiguousFile']

type UnpackOptions = {
  /** This many folders are left out at the start of each name. */
  strip?: number
  /** Takes the name as the archive has it. */
  filter: (name: string) => boolean
}

/**
 * Unpacks files and folders into an empty folder. Names that lead out of it are skipped, and so are links, by which
 * later names could.
 */
export async function unpackArchive(file: string, folder: string, { strip = 0, filter }: UnpackOptions): Promise<void> {
  const isWanted = (name: string, { type }: ReadEntry) =>
    filter(name) && staysBelow(name.split('/').slice(strip).join('/')) && (type === 'Directory' || FILES.includes(type))
  const unpacker = new UnpackSync({
    cwd: folder,
    strip,
    filter: (name, entry) => isWanted(name, entry as ReadEntry),
    strict: true, // else a file that cannot be written is merely a warning
    preserveOwner: false,
    noMtime: true, // archives may give all files one time, by which a browser would miss a change
    maxDecompressionRatio: MOST_GROWTH,
  })
  await readArchive(file, unpacker)
}

/** The text of one file; the archive is read no further than to its end. */
export async function readArchivedText(file: string, name: string): Promise<string | undefined> {
  const parts: Buffer[] = []
  let isWhole = false
  const parser = new Parser({
    strict: true,
    maxDecompressionRatio: MOST_GROWTH,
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

/** Nobody listens to the parser's failures, so they are thrown here, and nothing goes on after them. */
async function readArchive(file: string, parser: Parser, isDone = () => false): Promise<void> {
  for await (const chunk of createReadStream(file)) {
    parser.write(chunk)
    if (isDone()) {
      return
    }
  }
  parser.end()
}

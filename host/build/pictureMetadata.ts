import { readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { printError } from '../../share/util/errors'
import { runSomeAtOnce } from '../../share/util/someAtOnce'

/**
 * Takes place, time and camera out of the photos below a folder, and leaves their pixels as they are encoded. Whoever
 * installs the face could else find the designer's home. A photo that can't be understood stays whole.
 */
export async function removeMetadata(folder: string): Promise<void> {
  const names = await readdir(folder, { recursive: true })
  // The compiler of resources does the same for each PNG.
  const photos = names.filter(name => /\.(jpe?g|webp)$/i.test(name))
  await runSomeAtOnce(photos, async name => {
    const file = path.join(folder, name)
    const plain = await readWithoutMetadata(file).catch(printError)
    if (plain) {
      await rm(file) // the copy of a file that is read-only can't be written over
      await writeFile(file, plain)
    }
  })
}

async function readWithoutMetadata(file: string): Promise<Buffer | undefined> {
  const photo = await readFile(file)
  const { format, orientation = 1 } = await sharp(photo).metadata()
  if (format === 'jpeg') {
    return stripJpeg(photo, orientation)
  }
  return format === 'webp' ? stripWebp(photo) : undefined
}

/** Begins a segment. Among the pixels, 0xff stands before a zero or the number of a restart. */
const MARKER = /\xff[^\0\xd0-\xd7\xff]/g
const END = 0xd9
/** Comments, and all that programs add, but for what the colours depend on. */
const JPEG_METADATA = /^\xff(\xfe|[\xe0-\xef]..(?!(JFIF|ICC_PROFILE|Adobe)\0))/s

function stripJpeg(photo: Buffer, orientation: number): Buffer {
  const text = photo.toString('latin1')
  const findMarker = (from: number) => {
    MARKER.lastIndex = from
    return MARKER.exec(text)?.index ?? photo.length
  }
  const segments = [photo.subarray(0, 2), ...(orientation > 1 ? [makeTurn(orientation)] : [])]
  let start = findMarker(2)
  // One that is cut off has no end, maybe not even a whole marker, and is shown all the same.
  while (start + 3 < photo.length && photo[start + 1] !== END) {
    const end = findMarker(start + 2 + photo.readUInt16BE(start + 2))
    if (!JPEG_METADATA.test(text.slice(start, end))) {
      segments.push(photo.subarray(start, end))
    }
    start = end
  }
  // Behind the end, phones write further photos and films, each with a place of its own.
  return Buffer.concat([...segments, photo.subarray(start, start + 2)])
}

/** An Exif segment with nothing but the turn, which photos of older projects may still need. */
const makeTurn = (orientation: number) =>
  Buffer.from(`ffe100224578696600004d4d002a0000000800010112000300000001000${orientation}000000000000`, 'hex')

/** The flags by which a WebP announces what is left out. */
const WEBP_METADATA_FLAGS = 0b1100

function stripWebp(photo: Buffer): Buffer {
  const chunks = [photo.subarray(0, 12)]
  const fileEnd = 8 + photo.readUInt32LE(4)
  for (let start = 12, end = 0; start < fileEnd; start = end) {
    const size = photo.readUInt32LE(start + 4)
    end = start + 8 + size + (size % 2)
    const name = photo.toString('latin1', start, start + 4)
    if (name === 'VP8X') {
      photo.writeUInt8(photo.readUInt8(start + 8) & ~WEBP_METADATA_FLAGS, start + 8)
    }
    if (name !== 'EXIF' && name !== 'XMP ') {
      chunks.push(photo.subarray(start, end))
    }
  }
  const plain = Buffer.concat(chunks)
  plain.writeUInt32LE(plain.length - 8, 4)
  return plain
}

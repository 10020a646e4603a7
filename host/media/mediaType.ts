import sharp from 'sharp'
import type { MediaType } from '../../share/types/media'
import { printError } from '../../share/util/errors'
import {
  ALL_MEDIA_EXTENSIONS,
  type FileKind,
  getExtension,
  getFileTypes,
  isFontTypeExtension,
} from '../../share/util/fileTypes'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { readBytes } from '../utils/fileSystem'
import { isAnimatedImage } from './animation'
import { isBmp } from './openImage'

/** Says of each file whether it is one of this kind: by its extension, and where it matters by its content. */
export function areFilesOfKind(kind: FileKind, files: readonly string[]): Promise<boolean[]> {
  return runSomeAtOnce(files, async file => {
    if (!getFileTypes(kind).includes(getExtension(file))) {
      return false
    }
    if (kind === 'qvn') {
      return true
    }
    return kind === 'font' ? isFontType(file) : (await getMediaType(file)) === kind
  })
}

/** Nothing for a file that can't be imported as an image. */
export async function getMediaType(file: string): Promise<MediaType | undefined> {
  if (!ALL_MEDIA_EXTENSIONS.includes(getExtension(file))) {
    return undefined
  }
  try {
    const metadata = await sharp(file).metadata()
    if (await isAnimatedImage(file, metadata)) {
      return 'multimedia'
    }
    return getFileTypes('image', true).includes(metadata.format) ? 'image' : undefined
  } catch (error) {
    // BMP is the one kind of image that sharp can't read.
    if (await isBmp(file).catch(() => false)) {
      return 'image'
    }
    printError(error)
    return undefined
  }
}

/** False when the file can't be read. */
export async function getMultimediaType(file: string): Promise<'frameAnimation' | 'none' | false> {
  try {
    await readBytes(file, 0, 1)
  } catch {
    return false
  }
  return (await isAnimatedImage(file).catch(() => false)) ? 'frameAnimation' : 'none'
}

/** OpenType, and the two kinds of TrueType. */
const FONT_SIGNATURES = ['OTTO', '\x00\x01\x00\x00', 'true']

export async function isFontType(file: string): Promise<boolean> {
  if (!isFontTypeExtension(file)) {
    return false
  }
  try {
    const signature = await readBytes(file, 0, 4)
    if (signature.length < 4) {
      throw new Error(`${file} is too short for a font`)
    }
    return FONT_SIGNATURES.includes(signature.toString('latin1'))
  } catch (error) {
    printError(error)
    return false
  }
}

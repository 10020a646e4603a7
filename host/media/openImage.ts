import { readFile } from 'node:fs/promises'
import sharp, { type Sharp, type SharpInput } from 'sharp'
import { readBytes } from '../utils/fileSystem'
import { runPixelJob, shareBytes } from './pixelWorker'

// No files are cached: they may be replaced under their names, and Windows can't delete an open one.
sharp.cache({ memory: 200, files: 0, items: 0 })

type OpenedImage = {
  /** Turns the image upright; nothing is decoded yet, except for a BMP. */
  image: Sharp
  /** "raw" for a BMP, which sharp doesn't know. */
  format: string
  /** Pixels of the upright image. */
  width: number
  height: number
  hasAlpha: boolean
  /** Every program shows it alike: its pixels stand upright, and they are not made for a printer. */
  isPlain: boolean
}

const BMP_SIGNATURE = 'BM'

/** Takes a path or an encoded image. Fails when it isn't an image; cut-off data fails when the image is decoded. */
export async function openImage(source: string | Uint8Array): Promise<OpenedImage> {
  if (await isBmp(source)) {
    const bytes = typeof source === 'string' ? await readFile(source) : source
    const { data, width, height } = await runPixelJob('decodeBmp', await shareBytes(bytes))
    const image = sharp(data, { raw: { width, height, channels: 4 } })
    return { image, format: 'raw', width, height, hasAlpha: true, isPlain: true }
  }
  const image = sharp(source as SharpInput, { failOn: 'truncated', autoOrient: true })
  const { format, hasAlpha, autoOrient, orientation = 1, space } = await image.metadata()
  const isPlain = orientation === 1 && space !== 'cmyk'
  return { image, format, hasAlpha, isPlain, width: autoOrient.width, height: autoOrient.height }
}

export async function isBmp(source: string | Uint8Array): Promise<boolean> {
  const start = typeof source === 'string' ? await readBytes(source, 0, 2) : source.subarray(0, 2)
  return Buffer.from(start).toString('latin1') === BMP_SIGNATURE
}

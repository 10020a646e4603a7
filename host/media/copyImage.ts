import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import { Environment } from '../../share/constant/environment'
import { getError } from '../../share/util/errors'
import { isDiskFull } from '../utils/fileSystem'
import { replaceFile } from '../utils/replaceFile'
import { openImage } from './openImage'
import { assertWhole } from './wholeImage'

type Size = { width: number; height: number }

/** Photos are encoded a second time, so the encoder's own 80 would show. */
const JPEG_QUALITY = 92

/**
 * Copies an image as watch faces can use it: a plain PNG or JPEG that bears the right extension and is no larger than
 * the limit. The copy may so get another extension than asked for; gives its path, or nothing when the image is
 * damaged. Fails when the disk is full.
 */
export async function copyImageFile(
  source: string,
  destination: string,
  limit = Environment.MAX_IMAGE_SIZE,
): Promise<string | undefined> {
  try {
    const { image, format, isPlain, ...original } = await openImage(source)
    const extension = path.extname(source)
    const isConverted = needsPngConversion(extension.slice(1), format)
    const size = limitSize(original, limit)
    const { dir, name } = path.parse(destination)
    const target = path.join(dir, name + (isConverted ? '.png' : extension))
    if (isPlain && !isConverted && size.width === original.width && size.height === original.height) {
      await assertWhole(source, format)
      await replaceFile(target, part => copyFile(source, part))
    } else {
      if (isConverted) {
        image.png()
      } else if (format === 'jpeg') {
        image.jpeg({ quality: JPEG_QUALITY })
      }
      await replaceFile(target, part => image.resize({ ...size, fit: 'fill' }).toFile(part))
    }
    return target
  } catch (error) {
    console.error(`Failed to copy ${source} to ${destination}`, getError(error))
    if (isDiskFull(error)) {
      throw error
    }
    return undefined
  }
}

/** Stretches an image to exactly this size. The extension names the format. */
export async function resizeImageFile(
  source: string | Uint8Array,
  destination: string,
  width: number,
  height: number,
): Promise<void> {
  const { image } = await openImage(source)
  await replaceFile(destination, part => image.resize({ width, height, fit: 'fill' }).toFile(part))
}

/** Pixels; enough for a row of a list on any screen. */
const SMALL = 96

/** Gives the address of a picture that fits into a row. */
export async function drawSmall(source: string): Promise<string> {
  const { image } = await openImage(source)
  const small = image.resize({ width: SMALL, height: SMALL, fit: 'inside', withoutEnlargement: true })
  return `data:image/png;base64,${(await small.png().toBuffer()).toString('base64')}`
}

/** Makes a size no larger than the limit, in the same proportions. */
export function limitSize({ width, height }: Size, limit: number): Size {
  if (width <= limit && height <= limit) {
    return { width, height }
  }
  const scale = (side: number, longerSide: number) => Math.max(Math.round((limit / longerSide) * side), 1)
  return width > height
    ? { width: limit, height: scale(height, width) }
    : { width: scale(width, height), height: limit }
}

/** Takes the extension as it is written: tools that build packages mind its letter case. */
function needsPngConversion(extension: string, format: string): boolean {
  if (['gif', 'raw', 'webp'].includes(format)) {
    return true
  }
  if (format === 'jpeg') {
    return extension !== 'jpg' && extension !== 'jpeg'
  }
  return extension !== format
}

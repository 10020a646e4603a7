import sharp from 'sharp'
import { Environment } from '../../share/constant/environment'
import type { AdjustmentColor } from '../../share/types/color'
import { DefaultAdjustmentColor, isEqualHsla } from '../../share/util/colors'
import { limitSize } from './copyImage'
import { openImage } from './openImage'
import type { HsvaImageData } from './pixels'
import { runPixelJob, shareBytes } from './pixelWorker'
import { ResourceData } from './resourceData'
import { getVersionKey } from './versionKey'

/** Several views may show the same image in the same colours and ask for it at once. */
const atWork = new Map<string, Promise<string>>()

/** Takes a path or an encoded image. Gives a PNG as base64 text, or nothing when nothing would change. */
export async function adjustColors(
  image: string | Uint8Array,
  adjustment: AdjustmentColor,
): Promise<string | undefined> {
  if (isEqualHsla(adjustment, DefaultAdjustmentColor)) {
    return undefined
  }
  if (typeof image !== 'string') {
    return drawAdjusted(await preparePixels(image), adjustment)
  }
  const version = await getVersionKey(image)
  const { h, s, l, a } = adjustment
  const key = [version, h, s, l, a].join()
  const work =
    atWork.get(key) ??
    getPreparedPixels(image, version)
      .then(pixels => drawAdjusted(pixels, adjustment))
      .finally(() => atWork.delete(key))
  atWork.set(key, work)
  return work
}

async function drawAdjusted(pixels: HsvaImageData, adjustment: AdjustmentColor): Promise<string> {
  const { data, width, height } = await runPixelJob('adjustHsva', pixels, adjustment)
  const png = await sharp(data, { raw: { width, height, channels: 4 } })
    .png({ compressionLevel: 3 })
    .toBuffer()
  return png.toString('base64')
}

/** A designer who drags a slider asks for the same image again and again. */
async function getPreparedPixels(file: string, version: string): Promise<HsvaImageData> {
  const cache = ResourceData.getHsvaImageDataMap()
  const known = cache.get(version)
  if (known) {
    return known
  }
  const pixels = await preparePixels(file)
  cache.set(version, pixels)
  return pixels
}

async function preparePixels(source: string | Uint8Array): Promise<HsvaImageData> {
  const { image, ...size } = await openImage(source)
  const limited = limitSize(size, Environment.MAX_IMAGE_SIZE)
  if (limited.width < size.width || limited.height < size.height) {
    // No imported image is so large, but somebody else's project can hold one whose pixels fill the memory.
    image.resize({ ...limited, fit: 'fill' })
  }
  const { data, info } = await image.toColourspace('srgb').ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  return runPixelJob('convertToHsva', { data: await shareBytes(data), width: info.width, height: info.height })
}

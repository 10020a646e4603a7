import sharp from 'sharp'
import type { AdjustmentColor } from '../../share/types/color'
import { DefaultAdjustmentColor, isEqualHsla } from '../../share/util/colors'
import { ResourceData } from '../data/resourceData'
import { openImage } from './openImage'
import type { HsvaImageData } from './pixels'
import { runPixelJob, shareBytes } from './pixelWorker'
import { getVersionKey } from './versionKey'

/** Takes a path or an encoded image. Gives a PNG as base64 text, or nothing when nothing would change. */
export async function adjustColors(
  image: string | Uint8Array,
  adjustment: AdjustmentColor,
): Promise<string | undefined> {
  if (isEqualHsla(adjustment, DefaultAdjustmentColor)) {
    return undefined
  }
  const hsva = typeof image === 'string' ? await getPreparedPixels(image) : await preparePixels(image)
  const { data, width, height } = await runPixelJob('adjustHsva', hsva, adjustment)
  const png = await sharp(data, { raw: { width, height, channels: 4 } })
    .png({ compressionLevel: 3 })
    .toBuffer()
  return png.toString('base64')
}

/** A designer who drags a slider asks for the same image again and again. */
async function getPreparedPixels(file: string): Promise<HsvaImageData> {
  const cache = ResourceData.getHsvaImageDataMap()
  const key = await getVersionKey(file)
  const known = cache.get(key)
  if (known) {
    return known
  }
  const pixels = await preparePixels(file)
  cache.set(key, pixels)
  return pixels
}

async function preparePixels(source: string | Uint8Array): Promise<HsvaImageData> {
  const { image } = await openImage(source)
  const { data, info } = await image.toColourspace('srgb').ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  return runPixelJob('convertToHsva', { data: await shareBytes(data), width: info.width, height: info.height })
}

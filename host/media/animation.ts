import { open } from 'node:fs/promises'
import sharp from 'sharp'
import { Environment } from '../../share/constant/environment'
import type { AnimationFrame } from '../../share/types/media'
import { limitSize } from './copyImage'

/** Browsers and watches show a frame for so long when a GIF says 0. */
const DEFAULT_DELAY = 100

/** Nothing for an image that has no frames. Fails for a frame beyond the last one. */
export async function getAnimationFrame(
  file: string,
  frameIndex = 0,
  limit = Environment.MAX_IMAGE_SIZE,
): Promise<AnimationFrame | undefined> {
  const image = sharp(file, { page: frameIndex, failOn: 'truncated' })
  const { format, width, height, pages: frameCount, delay, channels } = await image.metadata()
  if (!delay || !frameCount) return undefined
  const size = limitSize({ width, height }, limit)
  if (size.width !== width || size.height !== height) image.resize({ ...size, fit: 'fill' })
  const raw = await image.png().toBuffer()
  const ownDelay = delay[frameIndex] ?? 0
  return {
    frameIndex,
    frameCount,
    delay: format === 'gif' && ownDelay === 0 ? DEFAULT_DELAY : ownDelay,
    ...size,
    raw,
    channels,
  }
}

/** Whether it holds more than one frame. Fails for what is no image. */
export async function isAnimatedImage(file: string): Promise<boolean> {
  const { format, pages = 1 } = await sharp(file).metadata()
  if (format === 'png') return isAnimatedPng(file)
  return (format === 'gif' || format === 'webp') && pages > 1
}

/** The chunk that announces the frames stands somewhere before the first pixels. */
async function isAnimatedPng(file: string): Promise<boolean> {
  const handle = await open(file)
  try {
    const header = Buffer.alloc(12)
    let position = 8
    while ((await handle.read(header, 0, header.length, position)).bytesRead === header.length) {
      const type = header.toString('latin1', 4, 8)
      if (type === 'acTL') return header.readUInt32BE(8) > 1
      if (type === 'IDAT') return false
      position += header.readUInt32BE(0) + 12
    }
    return false
  } finally {
    await handle.close()
  }
}

import { open } from 'node:fs/promises'
import sharp, { type Metadata } from 'sharp'
import { Environment } from '../../share/constant/environment'
import type { AnimationFrame } from '../../share/types/media'
import { clamp } from '../../share/util/math'
import { limitSize } from './copyImage'

/** Milliseconds for which browsers and watches show a frame when a GIF says 0. */
const DEFAULT_DELAY = 100

/**
 * One frame, and as many behind it as take no more than `ahead` bytes of pixels: the decoder has to start at the first
 * frame each time. None for an image that has no frames. Fails for a frame beyond the last one.
 */
export async function getAnimationFrames(
  file: string,
  frameIndex = 0,
  ahead = 0,
  limit = Environment.MAX_IMAGE_SIZE,
): Promise<AnimationFrame[]> {
  const options = { page: frameIndex, failOn: 'truncated' } as const
  const { format, width, height, pages: frameCount, delay, channels } = await sharp(file, options).metadata()
  if (!delay || !frameCount) {
    return []
  }
  const pages = clamp(Math.floor(ahead / (width * height * 4)), 1, frameCount - frameIndex)
  const { data, info } = await sharp(file, { ...options, pages })
    .raw()
    .toBuffer({ resolveWithObject: true })
  const size = limitSize({ width, height }, limit)
  const length = data.length / pages
  return Promise.all(
    Array.from({ length: pages }, async (_, step) => {
      const pixels = data.subarray(step * length, (step + 1) * length)
      const frame = sharp(pixels, { raw: { width, height, channels: info.channels } })
      if (size.width !== width || size.height !== height) {
        frame.resize({ ...size, fit: 'fill' })
      }
      const raw = await frame.png().toBuffer()
      const ownDelay = delay[frameIndex + step] ?? 0
      return {
        frameIndex: frameIndex + step,
        frameCount,
        delay: format === 'gif' && ownDelay === 0 ? DEFAULT_DELAY : ownDelay,
        ...size,
        raw,
        channels,
      }
    }),
  )
}

/** Whether an image holds more than one frame. Fails for any other file. */
export async function isAnimatedImage(file: string, metadata?: Metadata): Promise<boolean> {
  const { format, pages = 1 } = metadata ?? (await sharp(file).metadata())
  if (format === 'png') {
    return isAnimatedPng(file)
  }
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
      if (type === 'acTL') {
        return header.readUInt32BE(8) > 1
      }
      if (type === 'IDAT') {
        return false
      }
      position += header.readUInt32BE(0) + 12
    }
    return false
  } finally {
    await handle.close()
  }
}

const GIF_HEADER = 13
const [EXTENSION, IMAGE] = [0x21, 0x2c]

/** False for a GIF that ends amid a frame, as while it is still being written: decoders leave out what is missing. */
export function isWholeGif(bytes: Uint8Array): boolean {
  const getColorTableSize = (flags = 0) => (flags & 0x80 ? 3 << ((flags & 7) + 1) : 0)
  let position = GIF_HEADER + getColorTableSize(bytes[10])
  for (let kind = bytes[position]; kind === EXTENSION || kind === IMAGE; kind = bytes[position]) {
    position += kind === EXTENSION ? 2 : 11 + getColorTableSize(bytes[position + 9])
    for (let length = bytes[position]; length; length = bytes[position]) {
      position += length + 1
    }
    position++
  }
  return position <= bytes.length
}

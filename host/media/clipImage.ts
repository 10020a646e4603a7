import sharp, { type Sharp } from 'sharp'
import { RUN_PREVIEW_BORDER_RADIUS } from '../../share/constant/screenshots'

type Size = { width: number; height: number }
/** A mask as a PNG and as its pixels, four bytes each. */
type ShapeMask = { buffer: Buffer; raw: Buffer }
type Clip = { shape: string; bound: Size }

const masks = new Map<string, Promise<ShapeMask>>()

/** Opaque where the watch's screen shows something. Nothing for a shape that has no mask. */
export function getShapeMask({ shape, bound }: Clip): Promise<ShapeMask> | undefined {
  const drawing = DRAWINGS[shape]?.(bound)
  if (!drawing) {
    return undefined
  }
  const mask = masks.get(drawing) ?? renderMask(drawing)
  masks.set(drawing, mask)
  return mask
}

/** Cuts an image to the watch's shape. */
export async function clipImage(image: Sharp, clip: Clip): Promise<Sharp> {
  const mask = await getShapeMask(clip)
  return mask ? image.composite([{ input: mask.buffer, blend: 'dest-in' }]) : image
}

const DRAWINGS: Partial<Record<string, (bound: Size) => string>> = {
  circle({ width, height }) {
    const side = Math.min(width, height)
    const radius = Math.floor(side / 2)
    return draw({ width: side, height: side }, `circle cx="${radius}" cy="${radius}" r="${radius - 1.4}"`)
  },
  rectangle: bound =>
    draw(bound, `rect width="${bound.width}" height="${bound.height}" rx="${RUN_PREVIEW_BORDER_RADIUS}"`),
}

function draw({ width, height }: Size, shape: string): string {
  const size = `width="${width}" height="${height}"`
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size}><${shape} shape-rendering="geometricPrecision"/></svg>`
}

async function renderMask(drawing: string): Promise<ShapeMask> {
  const image = sharp(Buffer.from(drawing))
  const [buffer, raw] = await Promise.all([
    image.clone().png().toBuffer(),
    image.clone().ensureAlpha().raw().toBuffer(),
  ])
  return { buffer, raw }
}

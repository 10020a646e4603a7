import type { CaptureBounds, CaptureClip, LitPixelResult } from '../../share/types/capture'
import { getShapeMask } from '../media/clipImage'
import { captureWindow, readPixels } from './captureWindow'

/** Below it, a pixel at the mask's edge counts as part of the face and adds no light. */
const LIGHT_EDGE = 160
const WHITE = 3 * 255

/** Measures the always-on face that a window of the page shows. Nothing comes back when it gives no picture. */
export async function getLitPixels(
  frameName: string,
  bounds: CaptureBounds,
  clip: CaptureClip,
  withMap?: boolean,
): Promise<LitPixelResult | undefined> {
  const picture = await captureWindow(frameName, bounds)
  if (!picture) {
    return undefined
  }
  const [{ data }, mask] = await Promise.all([readPixels(picture), getShapeMask(clip)])
  return measureLitPixels(data, mask?.raw, withMap)
}

/**
 * How much light a picture gives, of all that its face could give. Picture and mask have four bytes a pixel, and only
 * what the mask covers belongs to the face. A mask that is shorter than the picture is read as one long row.
 */
export function measureLitPixels(picture: Uint8Array, mask: Uint8Array | undefined, withMap = false): LitPixelResult {
  const burnInMap = withMap ? new Float32Array(picture.length / 4).fill(Number.NaN) : undefined
  let counted = 0
  let total = 0
  for (let at = 0; at < picture.length; at += 4) {
    const cover = mask?.[at + 3]
    if (cover === 0) {
      continue
    }
    counted++
    const alpha = picture[at + 3] as number
    if (cover === undefined || cover < LIGHT_EDGE || alpha === 0) {
      continue
    }
    const light = dim(picture[at], alpha) + dim(picture[at + 1], alpha) + dim(picture[at + 2], alpha)
    total += light
    if (burnInMap) {
      burnInMap[at / 4] = light / WHITE
    }
  }
  const opr = counted === 0 ? 0 : Math.round(((total * 100) / (counted * WHITE)) * 10) / 10
  return { opr, burnInMap }
}

const dim = (color = 0, alpha: number) => Math.round((color * alpha) / 255)

import path from 'node:path'
import type { TrimResult } from '../../share/types/media'
import { getError, getErrorMessage } from '../../share/util/errors'
import { toFixedNumber } from '../../share/util/math'
import { replaceFile } from '../utils/replaceFile'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { openImage } from './openImage'

type Size = { width: number; height: number }
type Background = { r: number; g: number; b: number; alpha: number }

const TRANSPARENT: Background = { r: 0, g: 0, b: 0, alpha: 0 }
const SMALLEST_SIDE = 6

/**
 * Writes a PNG without the image's empty border. `shown` is the size at which the image is shown; the result relates it
 * to the image's own. An image that can't be read or is too small to bother comes back by its path alone.
 */
export async function trimImage(
  srcPath: string,
  { dir, name }: { dir: string; name?: string },
  shown?: Size,
  { background }: { background?: Background } = {},
): Promise<TrimResult> {
  const destPath = path.join(dir, name ?? `${path.parse(srcPath).name}${getUniqueMilliseconds()}_trimmed.png`)
  try {
    const { image, hasAlpha, ...source } = await openImage(srcPath)
    if (source.width < SMALLEST_SIDE && source.height < SMALLEST_SIDE) {
      return { srcPath }
    }
    // Without an alpha channel nothing is transparent, but black would pass for it.
    if (hasAlpha || background) {
      // Without `lineArt` lines of one pixel would pass for noise, such as the tip of a second hand.
      image.trim({ background: background ?? TRANSPARENT, threshold: 1, lineArt: true })
    }
    const kept = await replaceFile(destPath, part => image.png().toFile(part))
    const { width, height, trimOffsetLeft = 0, trimOffsetTop = 0 } = kept
    const scaleX = getScale(shown?.width, source.width)
    const scaleY = getScale(shown?.height, source.height)
    return {
      srcPath,
      destPath,
      width,
      height,
      trimOffsetLeft,
      trimOffsetTop,
      ...(scaleX !== 1 && { scaleX }),
      ...(scaleY !== 1 && { scaleY }),
    }
  } catch (error) {
    console.error(getErrorMessage(error) ? getError(error) : `failed to save image to ${destPath}`)
    return { srcPath }
  }
}

function getScale(shown: number | undefined, own: number): number {
  return shown ? toFixedNumber(shown / own) : 1
}

import sharp from 'sharp'
import type { CaptureBounds } from '../../share/types/capture'
import { getError } from '../../share/util/errors'
import { windowData } from '../desktop/windowData'
import { readPixels } from '../media/clipImage'

/**
 * A rectangle of the window that the page opened under this name, as PNG. Nothing comes back when there is no such
 * window, or when it gives no picture.
 */
export async function captureWindow(frameName: string, bounds: CaptureBounds): Promise<Buffer | undefined> {
  // The page may have opened it only just now.
  const window = await windowData.getMainWindow()?.findChild(frameName)
  if (!window) {
    console.error(`[capture] invalid webcontent of frameName(${frameName})`)
    return undefined
  }
  try {
    return await window.capture(roundBounds(bounds))
  } catch (error) {
    console.error(`[capture] failed to capture page for id(${window.id}) and frameName(${frameName})`, getError(error))
    return undefined
  }
}

/** Several rectangles of one window, each as base64 text. One picture of all of them takes far less time than many. */
export async function captureParts(frameName: string, parts: readonly CaptureBounds[]): Promise<string[] | undefined> {
  const bounds = parts.map(roundBounds)
  const left = Math.min(...bounds.map(({ x }) => x))
  const top = Math.min(...bounds.map(({ y }) => y))
  const width = Math.max(...bounds.map(part => part.x + part.width)) - left
  const height = Math.max(...bounds.map(part => part.y + part.height)) - top
  const picture = parts.length > 0 && (await captureWindow(frameName, { x: left, y: top, width, height }))
  if (!picture) {
    return undefined
  }
  const { data } = await readPixels(picture)
  return Promise.all(
    bounds.map(async part => {
      const image = sharp(data, { raw: { width, height, channels: 4 } })
      const cut = image.extract({ left: part.x - left, top: part.y - top, width: part.width, height: part.height })
      return (await cut.png({ compressionLevel: 2 }).toBuffer()).toString('base64')
    }),
  )
}

function roundBounds({ x, y, width, height }: CaptureBounds): CaptureBounds {
  return { x: Math.round(x), y: Math.round(y), width: Math.round(width), height: Math.round(height) }
}

import { loadable } from './files'

/** The size in pixels of the file. */
export type ImageSize = { naturalWidth: number; naturalHeight: number }

/** Milliseconds between two looks. */
const INTERVAL = 4

/** The size of a stored image. Fails when the page can't show it. */
export function readImageSize(address: string): Promise<ImageSize> {
  return new Promise((resolve, reject) => {
    const image = new Image()
    const end = () => {
      clearInterval(timer)
      resolve({ naturalWidth: image.naturalWidth, naturalHeight: image.naturalHeight })
      image.src = ''
    }
    // The size stands at the start of the file. The rest would cost twice the time, and the page pauses over it.
    const timer = setInterval(() => image.naturalWidth > 0 && end(), INTERVAL)
    image.onload = end
    image.onerror = () => {
      clearInterval(timer)
      reject(new Error(`failed to load image (${address})`))
    }
    image.src = loadable(address)
  })
}

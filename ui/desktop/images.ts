import { loadable } from './files'

/** In the pixels of the file. */
export type ImageSize = { naturalWidth: number; naturalHeight: number }

/** The size of a stored image. Fails when the page can't show it. */
export function readImageSize(address: string): Promise<ImageSize> {
  return new Promise((resolve, reject) => {
    const image = new Image()
    image.onload = () => resolve({ naturalWidth: image.naturalWidth, naturalHeight: image.naturalHeight })
    image.onerror = () => reject(new Error(`failed to load image (${address})`))
    image.src = loadable(address)
  })
}

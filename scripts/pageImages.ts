import sharp from 'sharp'
import { readAddress } from '../host/desktop/readableFiles'

/** Lets the command line ask for the size of a stored image as the page does. */
export function providePageImages(): void {
  Object.assign(globalThis, { Image: StoredImage })
}

/** As much of an image element as `ui/desktop/images.ts` needs. */
class StoredImage {
  naturalWidth = 0
  naturalHeight = 0
  onload = () => {}
  onerror = () => {}

  set src(address: string) {
    const [, path] = /^\/file\/(.*)$/.exec(address) ?? []
    if (!path) {
      return // an image that is let go of
    }
    const file = readAddress(decodeURIComponent(path))
    const show = ({ width, height }: { width: number; height: number }) => {
      this.naturalWidth = width
      this.naturalHeight = height
      this.onload()
    }
    sharp(file)
      .metadata()
      .then(show, () => this.onerror())
  }
}

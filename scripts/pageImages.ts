import sharp from 'sharp'
import { readAddress } from '../host/desktop/readableFiles'

/** Lets the command line ask for the size of a stored image as the page does. */
export function providePageImages(): void {
  Object.assign(globalThis, { Image: StoredImage })
}

/** What `ui/desktop/images.ts` takes of an image element. */
class StoredImage {
  naturalWidth = 0
  naturalHeight = 0
  onload = () => {}
  onerror = () => {}

  set src(address: string) {
    const [, path] = /^\/file\/(.*)$/.exec(address) ?? []
    if (!path) {
      return // nothing more is wanted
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

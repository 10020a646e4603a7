import { memoize } from '../../share/util/memoize'
import { openImage } from './openImage'
import { getVersionKey } from './versionKey'

const MAX_PICTURES = 100

/** The picture as PNG, with few more pixels than are shown. Nothing when it has no more itself. */
export async function shrinkPicture(file: string, width: number, height: number) {
  const original = await openImage(file)
  // As often as the browser would halve it by itself, or it would look different.
  const halvings = Math.floor(Math.log2(Math.min(original.width / width, original.height / height)))
  return halvings < 1 ? undefined : halve(file, await getVersionKey(file), halvings)
}

const halve = memoize(async (file: string, _version: string, halvings: number) => {
  const { image, width, height } = await openImage(file)
  const small = image.resize({ width: width >> halvings, height: height >> halvings, fit: 'fill', kernel: 'cubic' })
  return new Uint8Array(await small.png({ compressionLevel: 2 }).toBuffer())
}, MAX_PICTURES)

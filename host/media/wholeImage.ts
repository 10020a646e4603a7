import path from 'node:path'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { getURLPath } from '../../share/util/text'
import { hasFailedWith, readBytes } from '../utils/fileSystem'
import { openImage } from './openImage'

const ENDS: Record<string, Buffer> = {
  png: Buffer.from('IEND\xae\x42\x60\x82', 'latin1'),
  jpeg: Buffer.from([0xff, 0xd9]),
}

/** Fails for an image without its end. Whoever decodes nothing would not notice. */
export async function assertWhole(file: string, format: string): Promise<void> {
  const end = ENDS[format]
  if (end && (await readBytes(file, -end.length, end.length)).equals(end)) {
    return
  }
  // Some cameras write more behind the image.
  const { image } = await openImage(file)
  await image.resize(8).raw().toBuffer()
}

/** Finds the damaged images among files, which are given by address or path. One that isn't there is none. */
export async function findDamagedImages(files: readonly string[]): Promise<string[]> {
  const damaged = await runSomeAtOnce(files, async file => {
    const format = path.extname(file).slice(1).toLowerCase().replace('jpg', 'jpeg')
    try {
      if (format in ENDS) {
        await assertWhole(getURLPath(file), format)
      }
      return []
    } catch (error) {
      return hasFailedWith(error, 'ENOENT') ? [] : [file]
    }
  })
  return damaged.flat()
}

/** Pixels, from a title bar to a dock on a fine display. */
const SIZES = [16, 24, 32, 48, 64, 96, 128]

/** The picture in each size, as the window property wants it: width, height and the pixels, alpha first. */
export async function drawWindowIcon(file: string): Promise<number[]> {
  // This library takes a while to load, and the browser is not to wait for it.
  const { default: sharp } = await import('sharp')
  const pictures = await Promise.all(
    SIZES.map(async size => {
      const pixels = await sharp(file).resize(size).ensureAlpha().raw().toBuffer()
      const colors = Array.from({ length: size * size }, (_, at) => pixels.readUInt32BE(4 * at))
      return [size, size, ...colors.map(rgba => ((rgba << 24) | (rgba >>> 8)) >>> 0)]
    }),
  )
  return pictures.flat()
}

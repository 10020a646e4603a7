import type { SyntheticEvent } from 'react'

/** Pixels of each side of the small copy in which the opaque part is looked for. */
const SIZE = 64

/**
 * For the `onLoad` of a small picture. Half of a hand's file is often empty, so that the hand turns about its middle,
 * and little would be seen of the other half.
 */
export function showOpaquePart({ currentTarget: image }: SyntheticEvent<HTMLImageElement>): void {
  const context = new OffscreenCanvas(SIZE, SIZE).getContext('2d')
  context?.drawImage(image, 0, 0, SIZE, SIZE)
  const { data = [] } = context?.getImageData(0, 0, SIZE, SIZE) ?? {}
  const opaque = Array.from({ length: SIZE * SIZE }, (_, pixel) => pixel).filter(pixel => data[pixel * 4 + 3])
  if (opaque.length > 0) {
    const [x, y] = [opaque.map(pixel => pixel % SIZE), opaque.map(pixel => Math.floor(pixel / SIZE))]
    const edges = [Math.min(...y), SIZE - 1 - Math.max(...x), SIZE - 1 - Math.max(...y), Math.min(...x)]
    image.style.setProperty('object-view-box', `inset(${edges.map(edge => `${(100 * edge) / SIZE}%`).join(' ')})`)
  }
}

import type { StyleIcon } from '../../share/types/media'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { exists } from '../utils/fileSystem'
import { copyImageFile } from './copyImage'
import { getMediaType } from './mediaType'
import { attempt, getResourceFile, writeResource } from './projectResources'

/** Makes a smaller copy of each icon, under the name that is its key. An animated icon gets none. */
export async function resizeStyleIcons(channel: string, icons: Record<string, StyleIcon>): Promise<void> {
  const entries = Object.entries(icons)
  if (entries.length === 0) {
    return
  }
  await runSomeAtOnce(entries, async ([name, { src, maxSize }]) => {
    await attempt(channel, async () => {
      const animation = await getResourceFile('raw', src)
      if ((await exists(animation)) && (await getMediaType(animation)) === 'multimedia') {
        return
      }
      const source = await getResourceFile('drawable-nodpi', src)
      if (!(await exists(source))) {
        console.error(channel, source, ' -> no file')
        return
      }
      const copy = await copyImageFile(source, await getResourceFile('drawable-nodpi', name), maxSize)
      if (copy) {
        console.info(channel, 'done to copy: ', copy)
      }
    })
  })
  console.info(`${channel} done`)
}

/** Writes the pictures of each style group's options. Gives their paths, whether or not each could be written. */
export async function saveStylePreviews(
  channel: string,
  images: Record<string, readonly string[]>,
): Promise<Record<string, string[]>> {
  const pictures = Object.entries(images).flatMap(([group, list]) =>
    list.map((image, index) => ({ group, image, index })),
  )
  const paths = Object.fromEntries(Object.keys(images).map(group => [group, [] as string[]]))
  for (const { group, index } of pictures) {
    const file = await attempt(channel, () => getResourceFile('drawable-nodpi', getPreviewName(group, index)))
    paths[group]?.push(file ?? '')
  }
  await runSomeAtOnce(pictures, async ({ group, image, index }) => {
    await attempt(channel, () => writeResource('drawable-nodpi', getPreviewName(group, index), image))
  })
  return paths
}

const getPreviewName = (group: string, index: number) => `olz_${group}_${index}.png`

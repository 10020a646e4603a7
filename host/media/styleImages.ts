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
  const paths: Record<string, string[]> = {}
  for (const [group, list] of Object.entries(images)) {
    paths[group] = await runSomeAtOnce(list.entries(), async ([index, image]) => {
      const name = `olz_${group}_${index}.png`
      const file = await attempt(channel, () => getResourceFile('drawable-nodpi', name))
      await attempt(channel, () => writeResource('drawable-nodpi', name, image))
      return file ?? ''
    })
  }
  return paths
}

import type { StyleIcon } from '../../share/types/media'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { exists } from '../utils/fileSystem'
import { copyImageFile } from './copyImage'
import { getMediaType } from './mediaType'
import { attempt, getResourceFile, writeResource } from './projectResources'

/** Makes a smaller copy of each icon, under the name that is its key. An animated icon gets none. */
export async function resizeStyleIcons(icons: Record<string, StyleIcon>): Promise<void> {
  await runSomeAtOnce(Object.entries(icons), async ([name, { src, maxSize }]) => {
    await attempt(async () => {
      const animation = await getResourceFile('raw', src)
      if ((await exists(animation)) && (await getMediaType(animation)) === 'multimedia') {
        return
      }
      const source = await getResourceFile('drawable-nodpi', src)
      await copyImageFile(source, await getResourceFile('drawable-nodpi', name), maxSize)
    })
  })
}

/** Writes the pictures of each style group's options. Gives their paths, whether or not each could be written. */
export async function saveStylePreviews(images: Record<string, readonly string[]>): Promise<Record<string, string[]>> {
  const paths: Record<string, string[]> = {}
  for (const [group, list] of Object.entries(images)) {
    paths[group] = await runSomeAtOnce(list.entries(), async ([index, image]) => {
      const name = `olz_${group}_${index}.png`
      const file = await attempt(() => getResourceFile('drawable-nodpi', name))
      await attempt(() => writeResource('drawable-nodpi', name, image))
      return file ?? ''
    })
  }
  return paths
}

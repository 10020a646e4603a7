import { copyFile, mkdir, readdir, rm } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { getUserDataFolder } from '../utils/systemFolders'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { extractPreview } from './archiveReader'

/** Preview images of the recent list; those of the other lists lie in folders of their own below it. */
export const getPreviewFolder = () => path.join(getUserDataFolder(), '.preview')
export const getWorkspacePreviewFolder = () => path.join(getPreviewFolder(), 'myWorkspace')

export const createPreviewName = () => `${getUniqueMilliseconds()}.png`

/** Takes the preview out of a plain archive and gives the image's path. */
export async function extractPreviewTo(folder: string, reference: ProjectReference): Promise<string> {
  const preview = path.join(folder, createPreviewName())
  await extractPreview(reference, preview)
  return preview
}

/** Gives the copy's path. */
export async function copyPreviewImage(source: string, target: string): Promise<string> {
  await mkdir(path.dirname(target), { recursive: true })
  await copyFile(source, target)
  return target
}

/** Deletes an image that no list shows any more. The page's own pictures are no files of ours and stay. */
export async function deletePreview(file: string): Promise<void> {
  if (path.resolve(file).startsWith(getPreviewFolder() + path.sep)) {
    await rm(file, { force: true })
  }
}

const startedAt = Date.now()

/**
 * Deletes the pictures that no list shows any more: a list that could not be written leaves one behind, and so did each
 * package of earlier versions. Those of this run may still be on their way into the recent list.
 */
export async function deleteLeftPreviews(listed: readonly string[]): Promise<void> {
  for (const name of await readdir(getPreviewFolder()).catch((): string[] => [])) {
    const file = path.join(getPreviewFolder(), name)
    if (Number(path.parse(name).name) < startedAt && !listed.includes(file)) {
      await rm(file, { force: true })
    }
  }
}

/** Deletes a preview in the background, for a list that must not wait for it. */
export function deletePreviewLater(file: string): void {
  deletePreview(file).catch(printError)
}

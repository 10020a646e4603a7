import { readdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { getError, printError } from '../../share/util/errors'
import { getTempProjectResPath } from '../project/projectPaths'
import { inProjectTurn } from '../project/temporaryProject'
import { hasFailedWith } from '../utils/fileSystem'
import { ResourceData, resourceType } from './resourceData'

/**
 * After a load: deletes the files that the document doesn't mention. Names have neither folder nor extension, so a
 * mention keeps every file of that name; an image and a font may share it.
 */
export async function updateValidResources(names: readonly string[]): Promise<void> {
  const resources = getTempProjectResPath()
  await inProjectTurn(async () => {
    const valid = withPreviews(names)
    const missing = new Set(valid)
    for (const folder of resourceType.map(type => path.join(resources, type))) {
      for (const file of await listFiles(folder)) {
        const { name } = path.parse(file)
        missing.delete(name)
        if (!valid.has(name)) {
          await deleteResource(folder, file)
        }
      }
    }
    for (const name of missing) {
      console.error(`file: ${name} is valid but does not exist in olz`)
    }
  })
  ResourceData.initMultimediaDataMap()
  ResourceData.initHsvaImageDataMap()
}

/** Before a save: logs and returns the names that no file's name contains. Each file answers for one name. */
export async function checkValidResources(names: readonly string[]): Promise<string[]> {
  const folders = resourceType.map(type => path.join(getTempProjectResPath(), type))
  const files = (await Promise.all(folders.map(listFiles))).flat()
  return [...withPreviews(names)].filter(name => {
    const index = files.findIndex(file => file.includes(name))
    if (index >= 0) {
      files.splice(index, 1)
    } else {
      console.error(`file:${name} does not exist in directory at the time of saving project file.`)
    }
    return index < 0
  })
}

/** They belong to each project, although its document doesn't mention them. */
const withPreviews = (names: readonly string[]) => new Set([...names, 'preview', 'preview_circular'])

async function deleteResource(folder: string, file: string): Promise<void> {
  console.error(`Try to delete invalid resource:${file}`)
  try {
    await rm(path.join(folder, file))
  } catch (error) {
    console.error(`unlink failed(${file})`, getError(error))
  }
}

async function listFiles(folder: string): Promise<string[]> {
  try {
    return await readdir(folder)
  } catch (error) {
    if (!hasFailedWith(error, 'ENOENT')) {
      printError(error)
    }
    return []
  }
}

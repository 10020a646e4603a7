import { rename, rm } from 'node:fs/promises'
import path from 'node:path'
import { getError, printError } from '../../share/util/errors'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { getTempProjectResPath } from '../project/projectPaths'
import { inProjectTurn } from '../project/temporaryProject'
import { listFolder } from '../utils/fileSystem'
import { ResourceData, resourceType } from './resourceData'

/**
 * After a load: deletes the files that the document doesn't mention. Names have neither folder nor extension, so a
 * mention keeps every file of that name; an image and a font may share it.
 */
export async function updateValidResources(names: readonly string[]): Promise<void> {
  const resources = getTempProjectResPath()
  await inProjectTurn(async () => {
    const valid = withPreviews(names)
    const files = (await Promise.all(resourceType.map(type => listPaths(path.join(resources, type))))).flat()
    const present = new Set(files.map(({ name }) => name))
    const missing = [...valid].filter(name => !present.has(name))
    for (const name of missing) {
      console.error(`file: ${name} is valid but does not exist in olz`)
    }
    const unknown = files.filter(({ name }) => !valid.has(name))
    await deleteResources(missing.length > 0 ? await findUnused(unknown, missing) : unknown)
  })
  ResourceData.initMultimediaDataMap()
  ResourceData.initHsvaImageDataMap()
}

/**
 * Another program that has packed the project may have written "é" as a letter with its accent, and gets the document's
 * spelling back. Or that program has not named its alphabet: such a file may be a missing one, and stays.
 */
async function findUnused(files: path.ParsedPath[], missing: readonly string[]): Promise<path.ParsedPath[]> {
  const spellings = new Map(missing.map(name => [name.normalize(), name]))
  const unused = []
  for (const file of files) {
    const spelling = spellings.get(file.name.normalize())
    if (spelling) {
      await rename(path.format(file), path.join(file.dir, spelling + file.ext))
    } else if (/^[ -~]*$/.test(file.name)) {
      unused.push(file)
    }
  }
  return unused
}

/** Before a save: logs the names that no file's name contains. Each file answers for one name. */
export async function checkValidResources(names: readonly string[]): Promise<void> {
  const folders = resourceType.map(type => path.join(getTempProjectResPath(), type))
  const files = (await Promise.all(folders.map(listFiles))).flat()
  for (const name of withPreviews(names)) {
    const index = files.findIndex(file => file.includes(name))
    if (index >= 0) {
      files.splice(index, 1)
    } else {
      console.error(`file:${name} does not exist in directory at the time of saving project file.`)
    }
  }
}

/** Adds the previews, which belong to each project although its document doesn't mention them. */
const withPreviews = (names: readonly string[]) => new Set([...names, 'preview', 'preview_circular'])

async function deleteResources(files: path.ParsedPath[]): Promise<void> {
  if (files.length > 0) {
    console.error(`Try to delete invalid resource:${files.map(({ base }) => base).join(', ')}`)
  }
  await runSomeAtOnce(files, async file => {
    try {
      await rm(path.format(file))
    } catch (error) {
      console.error(`unlink failed(${file.base})`, getError(error))
    }
  })
}

const listPaths = async (folder: string) => (await listFiles(folder)).map(file => path.parse(path.join(folder, file)))

const listFiles = (folder: string): Promise<string[]> =>
  listFolder(folder).catch(error => {
    printError(error)
    return []
  })

import { cp, mkdir, open, readdir, readFile, rename, rm, stat } from 'node:fs/promises'
import path from 'node:path'
import type { LegacyImportResult } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { QVN_EXTENDIONS } from '../../share/util/fileTypes'
import { log } from '../../share/util/log'
import { ProjectData } from '../data/projectData'
import { exists } from '../utils/fileSystem'
import { inProjectTurn } from './temporaryProject'
import { extractZip, openZip, readFromFile } from './zipReader'

/**
 * Unpacks a project of the earlier designer into the open one. Gives the face's XML, which the page turns into
 * elements. `name` is that of the temporary project.
 */
export async function unpackLegacyProject(
  name: string,
  file: string,
  projectPath: string,
): Promise<LegacyImportResult> {
  const extension = path.extname(file)
  log.info(extension)
  if (!QVN_EXTENDIONS.includes(extension)) return { result: 'FAILED', errMessage: 'It is not qvn extension.' }
  const unpacked = path.join(ProjectData.getProjectTempPath(), `.${name}`)
  const resources = path.join(projectPath, 'res')
  try {
    const xmlData = await inProjectTurn(async () => {
      await rm(unpacked, { recursive: true, force: true })
      await mkdir(unpacked, { recursive: true })
      await extractFile(file, unpacked)
      await fileResources(unpacked, resources)
      return readFile(path.join(resources, 'raw', 'watchface.xml'), 'utf8')
    })
    return { result: 'SUCCESS', projectPath, qvnFileName: path.basename(file), xmlData }
  } catch (error) {
    printError(error)
    return { result: 'FAILED', errMessage: 'Not supported file.' }
  } finally {
    await rm(unpacked, { recursive: true, force: true }).catch(printError)
  }
}

async function extractFile(file: string, folder: string): Promise<void> {
  const handle = await open(file)
  try {
    const { size } = await handle.stat()
    await extractZip(await openZip(await readFromFile(handle, size), size), folder)
  } finally {
    await handle.close()
  }
}

/** Sorts what the legacy file holds into the folders of the project. */
async function fileResources(unpacked: string, resources: string): Promise<void> {
  const legacy = path.join(unpacked, 'res')
  const [images, fonts, raw, xml] = ['drawable-nodpi', 'font', 'raw', 'xml'].map(name => path.join(resources, name))
  if (!images || !fonts || !raw || !xml) return
  // Before anything else is touched: without it there is no face.
  await stat(path.join(legacy, 'watchface.xml'))
  for (const folder of [images, fonts, raw, xml]) await mkdir(folder, { recursive: true })

  const icon = path.join(unpacked, 'icon.png')
  if (await exists(icon)) {
    await cp(icon, path.join(images, 'preview.png'))
    await rename(icon, path.join(images, 'preview_circular.png'))
  }
  for (const folder of [legacy, path.join(unpacked, 'resources')]) {
    const description = path.join(folder, 'resource.xml')
    if (await exists(description)) await rename(description, path.join(xml, 'resource.xml'))
  }
  await rename(path.join(legacy, 'watchface.xml'), path.join(raw, 'watchface.xml'))

  await moveInto(path.join(legacy, 'fonts'), fonts)
  // A font of images lies in a folder of its own.
  for (const font of await readdir(fonts, { withFileTypes: true })) {
    if (!font.isDirectory()) continue
    await rm(path.join(images, font.name), { recursive: true, force: true })
    await rename(path.join(fonts, font.name), path.join(images, font.name))
  }

  await cp(legacy, images, { recursive: true })
  await flatten(images)
  for (const name of ['resources', 'shared']) {
    const folder = path.join(unpacked, name)
    if (await exists(folder)) await cp(folder, images, { recursive: true })
  }
}

/** Replaces what has the same name; the rest stays. */
async function moveInto(source: string, target: string): Promise<void> {
  if (!(await exists(source))) return
  await cp(source, target, { recursive: true })
  await rm(source, { recursive: true })
}

/** Android knows no folders below this one: "hand/hour/1.png" becomes "hand_hour_1.png". */
async function flatten(folder: string): Promise<void> {
  log.info('Searching', folder)
  const entries = await readdir(folder, { recursive: true, withFileTypes: true })
  for (const entry of entries.filter(entry => !entry.isDirectory() && entry.parentPath !== folder)) {
    const source = path.join(entry.parentPath, entry.name)
    const target = path.join(folder, path.relative(folder, source).replaceAll(path.sep, '_'))
    if (await exists(target)) throw new Error(`${target} is there already`)
    log.info('copy', source, target)
    await rename(source, target)
  }
  for (const entry of entries.filter(entry => entry.isDirectory() && entry.parentPath === folder)) {
    log.info('remove', entry.name)
    await rm(path.join(folder, entry.name), { recursive: true })
  }
}

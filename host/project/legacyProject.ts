import { copyFile, mkdir, readdir, readFile, rename, rm } from 'node:fs/promises'
import path from 'node:path'
import type { LegacyImportResult } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { QVN_EXTENDIONS } from '../../share/util/fileTypes'
import { ProjectData } from '../data/projectData'
import { describeFailure, exists, isDiskFull, removeFolder } from '../utils/fileSystem'
import { inProjectTurn } from './temporaryProject'
import { isOwnFile } from './unusedFiles'
import { extractZip, withZipFile } from './zipReader'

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
  console.info(extension)
  if (!QVN_EXTENDIONS.includes(extension)) {
    return { result: 'FAILED', errMessage: 'It is not qvn extension.' }
  }
  const work = path.join(ProjectData.getProjectTempPath(), `.${name}`)
  const unpacked = path.join(work, 'unpacked')
  const sorted = path.join(work, 'sorted')
  try {
    const xmlData = await inProjectTurn(async () => {
      await removeFolder(work)
      await mkdir(unpacked, { recursive: true })
      await withZipFile(file, zip => extractZip(zip, unpacked))
      const face = await readFile(path.join(unpacked, 'res', 'watchface.xml'), 'utf8')
      await sortResources(unpacked, sorted)
      // Last, so that a file that turns out to be unusable has changed nothing in the project.
      await moveInto(sorted, path.join(projectPath, 'res'))
      return face
    })
    return { result: 'SUCCESS', projectPath, qvnFileName: path.basename(file), xmlData }
  } catch (error) {
    printError(error)
    return { result: 'FAILED', errMessage: isDiskFull(error) ? describeFailure(error) : 'Not supported file.' }
  } finally {
    await removeFolder(work).catch(printError)
  }
}

/** Brings what the legacy file holds into the folders that a project has. */
async function sortResources(unpacked: string, resources: string): Promise<void> {
  const legacy = path.join(unpacked, 'res')
  const images = path.join(resources, 'drawable-nodpi')
  const fonts = path.join(resources, 'font')
  const raw = path.join(resources, 'raw')
  const xml = path.join(resources, 'xml')
  for (const folder of [images, fonts, raw, xml]) {
    await mkdir(folder, { recursive: true })
  }

  const icon = path.join(unpacked, 'icon.png')
  if (await exists(icon)) {
    await copyFile(icon, path.join(images, 'preview.png'))
    await rename(icon, path.join(images, 'preview_circular.png'))
  }
  for (const folder of [legacy, path.join(unpacked, 'resources')]) {
    const description = path.join(folder, 'resource.xml')
    if (await exists(description)) {
      await rename(description, path.join(xml, 'resource.xml'))
    }
  }
  await rename(path.join(legacy, 'watchface.xml'), path.join(raw, 'watchface.xml'))

  await moveInto(path.join(legacy, 'fonts'), fonts)
  // A font of images lies in a folder of its own.
  for (const font of await readdir(fonts, { withFileTypes: true })) {
    if (font.isDirectory()) {
      await rename(path.join(fonts, font.name), path.join(images, font.name))
    }
  }

  await moveInto(legacy, images)
  await flatten(images)
  for (const name of ['resources', 'shared']) {
    await moveInto(path.join(unpacked, name), images)
  }
}

/**
 * Joins two folders. A file replaces the one of the same name; the rest stays. So does what the application has brought
 * into the project: whoever has its package knows the names, and could send a face that changes the designer's pictures.
 */
async function moveInto(source: string, target: string): Promise<void> {
  if (!(await exists(source))) {
    return
  }
  if (!(await exists(target))) {
    return rename(source, target)
  }
  for (const entry of await readdir(source, { withFileTypes: true })) {
    const from = path.join(source, entry.name)
    const to = path.join(target, entry.name)
    if (entry.isDirectory()) {
      await moveInto(from, to)
    } else if (!isOwnFile(entry.name.toLowerCase()) || !(await exists(to))) {
      await rename(from, to)
    }
  }
}

/** Android knows no folders below this one: "hand/hour/1.png" becomes "hand_hour_1.png". */
async function flatten(folder: string): Promise<void> {
  console.info('Searching', folder)
  const entries = await readdir(folder, { recursive: true, withFileTypes: true })
  for (const entry of entries.filter(entry => !entry.isDirectory() && entry.parentPath !== folder)) {
    const source = path.join(entry.parentPath, entry.name)
    const target = path.join(folder, path.relative(folder, source).replaceAll(path.sep, '_'))
    if (await exists(target)) {
      throw new Error(`${target} is there already`)
    }
    console.info('copy', source, target)
    await rename(source, target)
  }
  for (const entry of entries.filter(entry => entry.isDirectory() && entry.parentPath === folder)) {
    console.info('remove', entry.name)
    await rm(path.join(folder, entry.name), { recursive: true })
  }
}

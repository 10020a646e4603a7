import { readdir, rename, rm } from 'node:fs/promises'
import path from 'node:path'
import type { KeptWork, ProjectReference } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { isSampleFolder } from '../../share/util/projectNames'
import { ProjectData } from '../data/projectData'
import { hasFailedWith, removeFolder } from '../utils/fileSystem'
import { isAnswering, whileAnswering } from '../utils/silentDisks'
import { getUserDataFolder } from '../utils/systemFolders'
import { readTextFile } from '../utils/textFile'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { getArchivePath, type ProjectFileType } from './archiveFormat'
import { getEntriesOfProject } from './archiveReader'
import { exportInTurn } from './archiveWriter'
import { forgetKeptFiles, listKeptFiles, noteCutShort, noteKeptFile } from './keptFiles'
import { bringBackLostFiles } from './lostFiles'
import { findFreeName, getKnownFileType, makeRoom } from './projectLookup'
import { getTempProjectPath } from './projectPaths'
import { getFingerprintFile, isDocumentSaved, readDocumentText, wasProtected } from './savedDocument'
import { findWork, getPlaceFile, inDocumentTurn, inProjectTurn, isLeftBehind, LEFT_BEHIND } from './temporaryProject'

/** The folder for work that can't stand beside its project. */
const getOwnFolder = () => path.join(getUserDataFolder(), 'unsaved')
/** The folders of work that has found no file yet. */
let waiting: string[] = []

/** Whether the page holds a change of the open project that its working copy does not. */
let isBehind = false
export const setBehind = (value: boolean) => {
  isBehind = value
}

/**
 * After a crash nobody has asked the designer whether to save. What a temporary project then holds and its archive
 * does not becomes an archive of its own, beside the other.
 */
export function keepUnsavedWork(): Promise<void> {
  const open = path.basename(getTempProjectPath())
  const cutShort = isBehind ? ProjectData.getProjectName() : ''
  isBehind = false
  // A page that loads anew after its crash may open the next project at once, which clears the folder of the last one.
  return inProjectTurn(async () => {
    await inDocumentTurn(() => {}) // the last document may just be coming
    const root = ProjectData.getProjectTempPath()
    // The next project clears the open one away, also where its disk does not list it.
    const names = await readdir(root).catch(() =>
      ProjectData.getRandomProjectName() ? [open, getPlaceFile(open)] : [],
    )
    waiting = []
    for (const name of findWork(names)) {
      await keepProject(path.join(root, name)).catch(async error => {
        printError(error)
        waiting.push(await leaveBehind(path.join(root, name)))
      })
    }
    if (cutShort) {
      await noteCutShort(cutShort)
    }
  })
}

/**
 * For a designer who leaves a project while its save still waits for the disk. What the working copy holds becomes an
 * archive among the user's own data, and the save goes on alone, from what it has packed.
 */
export async function setWorkAside(password: string): Promise<string> {
  const folder = getTempProjectPath()
  const file = await pack(folder, getOwnFolder(), ProjectData.getProjectName(), password)
  inProjectTurn.leaveBehind()
  await noteKeptFile(file) // until the page says that the designer has read it
  await rm(getPlaceFile(folder), { force: true }) // else a crash would bring it once more
  return file
}

/** For a designer who leaves a project whose file takes no changes: beside it, or else with the other projects. */
export function keepChanges(password: string): Promise<string> {
  const folder = getTempProjectPath()
  const name = ProjectData.getProjectName()
  const places = [ProjectData.getSaveLocation(), ProjectData.getWorkspacePath(), getOwnFolder()]
  return inProjectTurn(async () => {
    const file = await packInFirst(places, folder, name, password)
    await noteKeptFile(file)
    await rm(getPlaceFile(folder), { force: true }) // else a crash would bring it once more
    return file
  })
}

/** The work that crashes have left, and the projects that they have cut short, until the designer has been told. */
export function getKeptWork(): Promise<KeptWork> {
  return inProjectTurn(async () => {
    const lines = await listKeptFiles()
    const files = lines.filter(line => path.isAbsolute(line))
    return { files, waiting, cutShort: lines.filter(line => !files.includes(line)) }
  })
}

/** Forgets these files and projects, of which the designer has read. */
export function forgetKeptWork(told: readonly string[]): Promise<void> {
  return inProjectTurn(() => forgetKeptFiles(told))
}

/**
 * Work that can't be put into a file, on a full disk for example, stays for the next start under a name that no project
 * gets. Gives its folder.
 */
async function leaveBehind(folder: string): Promise<string> {
  if (isLeftBehind(path.basename(folder))) {
    return folder
  }
  const target = path.join(path.dirname(folder), LEFT_BEHIND + getUniqueMilliseconds())
  try {
    await rename(folder, target)
  } catch (error) {
    printError(error)
    return folder // where nothing can be moved, nothing can be cleared either
  }
  await rename(getFingerprintFile(folder), getFingerprintFile(target)).catch(() => {}) // it may have none
  await rename(getPlaceFile(folder), getPlaceFile(target)).catch(printError)
  return target
}

async function keepProject(folder: string): Promise<void> {
  const place = await readPlace(folder)
  const document = await readDocumentText(folder).catch(error => {
    if (hasFailedWith(error, 'ENOENT')) {
      return undefined
    }
    throw error // there may be work in it
  })
  const isThere = await isAnswering(place.dirPath)
  const kind = await getKnownFileType(getArchivePath(place))
  if (document && !(await isSaved(folder, document, place, kind))) {
    // Nobody knows the password of a protected project now, so its copy stays among the user's own data.
    const isProtected = kind === 'encrypt' || (await wasProtected(folder))
    if (!isProtected) {
      await bringBackLostFiles(folder, document, place, '')
    }
    const staysAway = !isThere || isProtected || isSampleFolder(place.dirPath)
    const target = staysAway ? getOwnFolder() : place.dirPath
    const file = await packInFirst([target, getOwnFolder()], folder, place.projectName)
    await noteKeptFile(file)
  }
  if (isLeftBehind(path.basename(folder))) {
    await removeFolder(folder)
    await rm(getFingerprintFile(folder), { force: true })
  }
  await rm(getPlaceFile(folder), { force: true })
}

/** The place of the project's archive. A power cut may have taken or spoilt the note of it. */
async function readPlace(folder: string): Promise<ProjectReference> {
  try {
    const { dirPath, projectName } = JSON.parse(await readTextFile(getPlaceFile(folder)))
    if (path.isAbsolute(dirPath) && projectName === path.basename(projectName)) {
      return { dirPath, projectName }
    }
  } catch (error) {
    printError(error)
  }
  return { dirPath: getOwnFolder(), projectName: 'Project' }
}

/** An archive that is gone or damaged holds nothing any more. */
async function isSaved(
  folder: string,
  document: string,
  place: ProjectReference,
  kind: ProjectFileType,
): Promise<boolean> {
  if (kind !== 'normal') {
    return kind === 'encrypt' && isDocumentSaved(folder, document, place)
  }
  // The crash can have come between a save and its note, and another program can have replaced the archive since.
  const entries = await getEntriesOfProject(place, ['PROJECT_JSON']).catch(() => undefined)
  return entries?.PROJECT_JSON === document
}

/** Packs the work into the first of these folders that takes it. */
async function packInFirst(
  [target = '', ...others]: string[],
  folder: string,
  projectName: string,
  password = '',
): Promise<string> {
  try {
    return await whileAnswering(target, () => pack(folder, target, projectName, password))
  } catch (error) {
    printError(error)
    if (others.length === 0) {
      throw error
    }
    return packInFirst(others, folder, projectName, password)
  }
}

async function pack(folder: string, target: string, projectName: string, password = ''): Promise<string> {
  const name = await findFreeName(target, `${makeRoom(projectName)}_Unsaved`)
  return path.join(target, await exportInTurn(folder, target, name, password))
}

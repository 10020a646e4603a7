import { appendFile, mkdir, readdir, readFile, rename, rm } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectReference } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { isSampleFolder } from '../../share/util/projectNames'
import { ProjectData } from '../data/projectData'
import { getUserDataFolder } from '../desktop/systemFolders'
import { isAnswering } from '../utils/silentDisks'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { getArchivePath } from './archiveFormat'
import { filePickers } from './archiveReader'
import { exportInTurn } from './archiveWriter'
import { findFreeName, getKnownFileType, makeRoom } from './projectLookup'
import { getTempProjectPath } from './projectPaths'
import { isDocumentSaved } from './savedDocument'
import { getPlaceFile, inDocumentTurn, inProjectTurn, LEFT_BEHIND } from './temporaryProject'

/** For what can't stand beside its project. */
const getOwnFolder = () => path.join(getUserDataFolder(), 'unsaved')
/** The places of kept work that the designer has not been told yet, a line each. The next run tells them. */
const getNews = () => path.join(getUserDataFolder(), 'unsaved.txt')

/**
 * After a crash nobody has asked the designer whether to save. What a temporary project then holds and its archive
 * does not becomes an archive of its own, beside the other.
 */
export function keepUnsavedWork(): Promise<void> {
  // A page that loads anew after its crash may open the next project at once, which clears the folder of the last one.
  return inProjectTurn(async () => {
    await inDocumentTurn(() => {}) // the last one may just be coming
    const root = ProjectData.getProjectTempPath()
    const names = await readdir(root).catch((): string[] => [])
    for (const name of names.filter(name => names.includes(getPlaceFile(name)))) {
      await keepProject(path.join(root, name)).catch(async error => {
        printError(error)
        await moveAway(path.join(root, name)).catch(printError)
      })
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
  await rm(getPlaceFile(folder), { force: true }) // else a crash would bring it once more
  return file
}

/** Where the work of crashes lies that nobody has been told about. Each place comes once. */
export function takeKeptWork(): Promise<string[]> {
  return inProjectTurn(async () => {
    const places = await readFile(getNews(), 'utf8').catch(() => '')
    await rm(getNews(), { force: true })
    return places.split('\n').filter(Boolean)
  })
}

async function report(place: string): Promise<void> {
  console.error(`What was not saved is now in ${place}`)
  await mkdir(getUserDataFolder(), { recursive: true })
    .then(() => appendFile(getNews(), `${place}\n`))
    .catch(printError)
}

/** The run that starts clears the temporary folders. A move needs no room, so it works on a full disk too. */
async function moveAway(folder: string): Promise<void> {
  const name = String(getUniqueMilliseconds())
  const target = path.join(getOwnFolder(), name)
  try {
    await mkdir(getOwnFolder(), { recursive: true })
    await rename(folder, target)
  } catch (error) {
    // It stays for the next start, under a name that no project gets.
    const waiting = path.join(path.dirname(folder), LEFT_BEHIND + name)
    await rename(folder, waiting)
    await rename(getPlaceFile(folder), getPlaceFile(waiting))
    throw error
  }
  await rm(getPlaceFile(folder))
  await report(target)
}

async function keepProject(folder: string): Promise<void> {
  const place: ProjectReference = JSON.parse(await readFile(getPlaceFile(folder), 'utf8'))
  const document = await readFile(path.join(folder, filePickers.PROJECT_JSON), 'utf8').catch(() => undefined)
  const isThere = await isAnswering(place.dirPath)
  const kind = await getKnownFileType(getArchivePath(place))
  // An archive that is gone or damaged holds nothing any more.
  if (document && (kind === 'abnormal' || !(await isDocumentSaved(folder, document, place)))) {
    // Nobody knows the password of a protected project now, so its copy stays among the user's own data.
    const staysAway = !isThere || kind === 'encrypt' || isSampleFolder(place.dirPath)
    const target = staysAway ? getOwnFolder() : place.dirPath
    const file = await pack(folder, target, place.projectName).catch(error => {
      printError(error)
      return pack(folder, getOwnFolder(), place.projectName)
    })
    await report(file)
  }
  await rm(getPlaceFile(folder))
}

async function pack(folder: string, target: string, projectName: string, password = ''): Promise<string> {
  const name = await findFreeName(target, `${makeRoom(projectName)}_Unsaved`)
  return path.join(target, await exportInTurn(folder, target, name, password))
}

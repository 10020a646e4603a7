import { constants } from 'node:fs'
import { access, rm, utimes } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectInfo, ProjectReference } from '../../share/types/project'
import { getError, printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { isProjectNameValid, MaxProjectNameLength } from '../../share/util/projectNames'
import { getProjectFileVersion, isCompatibleVersion } from '../../share/util/versions'
import { ProjectData } from '../data/projectData'
import { isTestModeProcess } from '../data/testRun'
import { showDialog } from '../desktop/dialogs'
import { findDiskFault, isSameFile } from '../utils/fileSystem'
import { whileAnswering } from '../utils/silentDisks'
import { getArchivePath, getProjectFileType } from './archiveFormat'
import { getProjectVersion, importProjectFileTo } from './archiveReader'
import { restoreLetterCase } from './letterCaseTwins'
import { noteDamagedArchive } from './otherVersion'
import { getTempProjectPath } from './projectPaths'
import { noteSavedDocument, readDocumentText } from './savedDocument'
import { inProjectTurn } from './temporaryProject'

/** The project, or why there is none: one of three words, or the code with which the disk has refused to read it. */
type OpenReply = ProjectInfo | string

/**
 * Gives the project that the designer chooses, or else the one that was handed over at start or by a second launch. A
 * designer who chooses one no longer wants the one that was handed over.
 */
export async function openProject(isChosen = false): Promise<OpenReply | undefined> {
  const pending = ProjectData.getDirectOpenProjectPath()
  ProjectData.setDirectOpenProjectPath('')
  if (isChosen) {
    return openProjectFromDashboard()
  }
  // Of several files that came at once the last one counts, and the page asks for each.
  return pending ? describeProject(pending) : undefined
}

async function openProjectFromDashboard(): Promise<OpenReply | undefined> {
  const [file] = await showDialog({
    kind: 'open',
    title: 'Select directory',
    start: ProjectData.getWorkspacePath(),
    filter: { name: 'olz file', extensions: [OLZ_EXTENSION.slice(1)] },
  })
  return file ? describeProject(file) : undefined
}

async function describeProject(chosen: string): Promise<OpenReply> {
  const file = await restoreLetterCase(chosen)
  const { name, dir, ext } = path.parse(file)
  let fault: string | undefined
  const kind = await getProjectFileType(file).catch(error => {
    printError(error)
    fault = findDiskFault(error)
    return 'abnormal'
  })
  if (fault) {
    return fault
  }
  // By its name and folder alone, a file with another extension would stand for the project beside it, and so would
  // "Face.OLZ" where the disk tells letter case apart.
  const archive = getArchivePath({ dirPath: dir, projectName: name })
  if (kind === 'abnormal' || ext.toLowerCase() !== OLZ_EXTENSION || !(await isSameFile(file, archive))) {
    console.error(`There is no project in ${file}`)
    return 'INVALID_PROJECT'
  }
  const isEncrypted = kind === 'encrypt'
  if (isProjectNameValid(name, isEncrypted)) {
    return { projectName: name, projectDir: dir, isEncrypted }
  }
  misnamedFile = file
  return name.length > MaxProjectNameLength ? 'LONG_NAME' : 'INVALID_NAME'
}

let misnamedFile: string | undefined
/** The file that the designer has to rename. Told once. */
export function takeMisnamedFile(): string | undefined {
  const file = misnamedFile
  misnamedFile = undefined
  return file
}

let damagedFiles: string[] = []
/** The unreadable files of the project that was loaded last. One damaged picture is no reason to lose the others. */
export const getDamagedFiles = (): readonly string[] => damagedFiles

/**
 * Unpacks an archive into the temporary project and gives the document's text. Nothing comes back when the archive
 * can't be unpacked, and the text of the error when its document can't be read.
 */
export async function loadProjectFromWorkspace(
  reference: ProjectReference = ProjectData.getOpenProject(),
  password = '',
): Promise<string | undefined> {
  const folder = getTempProjectPath()
  try {
    return await inProjectTurn(async () => {
      const damaged: string[] = []
      damagedFiles = damaged
      await importProjectFileTo(reference, folder, password, name => damaged.push(name))
      if (damaged.length > 0) {
        noteDamagedArchive(reference)
      }
      const text = await readDocument(folder).catch(getError)
      await noteSavedDocument(folder, text, reference, password)
      return text
    })
  } catch (error) {
    printError(error)
    return undefined
  } finally {
    if (!isTestModeProcess()) {
      await markAsOpened(getArchivePath(reference))
    }
  }
}

async function readDocument(folder: string): Promise<string> {
  // Left by an earlier build; the next one writes its own.
  await rm(path.join(folder, 'res', 'xml', 'watchface.xml'), { force: true })
  return readDocumentText(folder)
}

/** The launcher sorts by the time of the last change. */
async function markAsOpened(file: string): Promise<void> {
  try {
    await whileAnswering(path.dirname(file), async () => {
      await access(file, constants.W_OK)
      const now = new Date()
      await utimes(file, now, now)
    })
  } catch (error) {
    console.info(`${file} keeps its times`, getError(error))
  }
}

/** Whether a project is of a version that this one opens. Unknown for whatever can't be read as a project. */
export async function isCompatibleProject(
  reference: ProjectReference,
  password: string,
): Promise<boolean | string | undefined> {
  try {
    const version = String(await getProjectVersion(reference, { password }))
    const ownVersion = getProjectFileVersion(ProjectData.getProductVersion())
    return /^\d+\.\d+$/.test(version) && isCompatibleVersion(ownVersion, version)
  } catch (error) {
    printError(error)
    return findDiskFault(error)
  }
}

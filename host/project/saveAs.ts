import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { SaveLocationReply } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { isProjectNameValid } from '../../share/util/projectNames'
import { ProjectData } from '../data/projectData'
import { showDialog } from '../desktop/dialogs'
import { isAnswering } from '../utils/silentDisks'
import { isSameIgnoringCase } from './letterCaseTwins'
import { verifyProjectFiles } from './projectLookup'
import { isSavePathValid } from './savePaths'

/** Asks the designer where a copy goes and tells whether it may. False when the dialog is cancelled. */
export async function getNewSaveLocation(): Promise<SaveLocationReply | false> {
  const workspace = ProjectData.getWorkspacePath()
  if (await isAnswering(workspace)) {
    // When its disk has been pulled out, the designer needs another place all the more.
    await mkdir(workspace, { recursive: true }).catch(printError)
  }
  const filter = { name: ProjectData.getProductName(), extensions: [OLZ_EXTENSION.slice(1)] }
  const start = path.join(workspace, ProjectData.getProjectName() + OLZ_EXTENSION)
  const [chosen] = await showDialog({ kind: 'save', title: 'Save As', start, filter })
  return chosen ? checkSaveLocation(chosen) : false
}

async function checkSaveLocation(chosen: string): Promise<SaveLocationReply> {
  const saveLocation = path.dirname(chosen)
  // macOS gives accents as characters of their own.
  const fileName = process.platform === 'darwin' ? path.basename(chosen).normalize('NFC') : path.basename(chosen)
  const projectName = fileName.endsWith(OLZ_EXTENSION) ? fileName.slice(0, -OLZ_EXTENSION.length) : fileName
  const reply = (state: SaveLocationReply['state']) => ({ state, saveLocation, projectName })
  if (!isProjectNameValid(projectName)) {
    return reply('INVALID')
  }
  if (!(await isSavePathValid(saveLocation))) {
    return reply('NON_WRITABLE')
  }
  return reply((await isDuplicated(saveLocation, projectName)) ? 'DUPLICATE' : 'VALID')
}

/**
 * Whether the copy would replace another project than the open one. The system's dialog has asked only about a file of
 * exactly the name that was typed, with or without extension.
 */
async function isDuplicated(folder: string, name: string): Promise<boolean> {
  const isOwnFolder = path.resolve(folder) === path.resolve(ProjectData.getSaveLocation())
  const openName = isOwnFolder ? ProjectData.getProjectName().trim() : undefined
  return (await verifyProjectFiles(folder)).some(
    ({ projectName }) => projectName.trim() !== openName && isSameIgnoringCase(projectName.trim(), name.trim()),
  )
}

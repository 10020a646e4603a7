import { readFileSync } from 'node:fs'
import { mkdir, rm, stat } from 'node:fs/promises'
import path from 'node:path'
import * as channel from '../../share/constant/ipcMessages'
import { WebAddresses } from '../../share/constant/webAddresses'
import type { ProjectReference } from '../../share/types/project'
import { getError, printError } from '../../share/util/errors'
import { getURLPath } from '../../share/util/text'
import { keepState, readKeptState } from '../data/keptState'
import { ProjectData } from '../data/projectData'
import { type Answers, answerRequests } from '../desktop/listenerUtil'
import { openExternal } from '../desktop/openExternal'
import { findReadableFile } from '../desktop/readableFiles'
import type { AppServer } from '../desktop/server'
import { windowData } from '../desktop/windowData'
import { areFilesOfKind, getMediaType, getMultimediaType, isFontType } from '../media/mediaType'
import { getTempProjectAddress } from '../media/projectResources'
import { findDamagedImages } from '../media/wholeImage'
import { getArchivePath } from '../project/archiveFormat'
import { extractPreviewTo, getPreviewFolder } from '../project/previews'
import { getApplicationPath } from '../project/projectPaths'
import { inProjectTurn, nameProject } from '../project/temporaryProject'
import { deleteWorkspacePreviews } from '../project/workspaceList'
import { setWatcher, unsetWatcher } from '../project/workspaceWatcher'
import { isTaken } from '../utils/fileSystem'
import { writeLogLine } from '../utils/logging'
import { expectAnswer } from '../utils/silentDisks'
import { getSystemFolder } from '../utils/systemFolders'
import type { HostListener } from './hostListener'

export const UtilEventListener: HostListener = {
  name: 'UtilEventListener',
  addIpcEventListener: server => answerRequests<'util'>(server, createAnswers(server)),
}

const createAnswers = (server: AppServer): Answers<'util'> => ({
  sync: {
    [channel.IPC_MESSAGE_GET_PROJECT_FILEPATH]: getTempProjectAddress,
    [channel.IPC_MESSAGE_SET_SAVE_LOCATION]: ({ workspacePath }) => ProjectData.setSaveLocation(workspacePath),
    [channel.IPC_MESSAGE_READ_OPEN_SOURCE_FILE]: () => readApplicationText('OpenSourceLicenses.txt'),
    [channel.IPC_MESSAGE_READ_TERMS_OF_SERVICE_FILE]: () => readApplicationText('TermsOfService.txt'),
    [channel.IPC_MESSAGE_SEPARATE_PATH]: file => ({ parentDir: path.dirname(file), filename: path.parse(file).name }),
    [channel.IPC_MESSAGE_MAKE_FULL_PATH]: (dirPath, projectName) => getArchivePath({ dirPath, projectName }),
    [channel.IPC_MESSAGE_GET_PATH_SEPARATER]: () => path.sep,
    [channel.IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH]: ProjectData.getInitialWorkspacePath,
    [channel.IPC_MESSAGE_SET_TITLE]: title => windowData.getMainWindow()?.setTitle(title),
    [channel.IPC_MESSAGE_SET_WATCHER]: () => {
      console.log(`[Watcher] ${channel.IPC_MESSAGE_SET_WATCHER}`)
      setWatcher(events => server.push(channel.IPC_MESSAGE_UPDATE_PROJECT_LIST, events))
      return 'Watcher-set'
    },
    [channel.IPC_MESSAGE_UNSET_WATCHER]: () => {
      unsetWatcher()
      console.log(`[Watcher] ${channel.IPC_MESSAGE_UNSET_WATCHER}`)
      return 'Watcher-unset'
    },
    [channel.IPC_MESSAGE_GET_SYSTEM_PATH]: getSystemFolder,
  },
  waits: {
    [channel.IPC_MESSAGE_CHECK_FILE_EXISTENCE]: async file => {
      await expectAnswer(path.dirname(file))
      return isTaken(file)
    },
    [channel.IPC_MESSAGE_SET_PROJECT_NAME]: ({ projectName, isSaveAs }) => nameProject(projectName, isSaveAs),
    [channel.IPC_MESSAGE_SET_WORKSPACE_PATH]: ({ workspacePath }) => changeWorkspace(workspacePath),
    [channel.IPC_MESSAGE_GET_PREVIEW_FROM_ZIP]: getPreviewFromZip,
    [channel.IPC_MESSAGE_GET_MEDIA_TYPE]: getMediaType,
    [channel.IPC_MESSAGE_IS_FONT_TYPE]: isFontType,
    'util:are-files-of-kind': areFilesOfKind,
    [channel.IPC_MESSAGE_GET_MULTIMEDIA_TYPE]: async file =>
      (await findReadableFile(file)) !== undefined && getMultimediaType(file),
    [channel.IPC_MESSAGE_REMOVE_FILE]: removeFile,
    [channel.IPC_MESSAGE_MAKE_DIRECTORY]: makeDirectory,
    'util:kept-state': readKeptState,
  },
  async: {
    [channel.IPC_MESSAGE_OPEN_FOLDER]: showInFolder,
    'util:missing-files': async files => {
      const isThere = await Promise.all(files.map(file => findReadableFile(getURLPath(file))))
      return files.filter((_, index) => !isThere[index])
    },
    'util:damaged-images': findDamagedImages,
    'util:update-information': async () => {
      const address = WebAddresses.updateInformation
      return address ? (await fetch(address, { signal: AbortSignal.timeout(10_000) })).text() : undefined
    },
    'util:log': line => writeLogLine('renderer', line),
    'util:keep-state': keepState,
  },
})

/** A text that ships with the application. */
function readApplicationText(name: string): string | undefined {
  try {
    return readFileSync(path.join(getApplicationPath(), name), 'utf8')
  } catch (error) {
    printError(error)
    return undefined
  }
}

async function changeWorkspace(folder: string): Promise<string> {
  await deleteWorkspacePreviews()
  console.log(`${channel.IPC_MESSAGE_SET_WORKSPACE_PATH}: ${folder}`)
  ProjectData.setWorkspacePath(folder)
  return folder
}

/** Takes the preview out of an archive. Nothing for a protected one; the page then shows a picture of its own. */
async function getPreviewFromZip(project: ProjectReference): Promise<string | undefined> {
  try {
    const preview = await extractPreviewTo(getPreviewFolder(), project)
    console.log('create preview', path.basename(preview))
    return preview
  } catch (error) {
    console.error(`failed to get preview for ${project.projectName}. because`, getError(error))
    return undefined
  }
}

async function removeFile(file: string): Promise<string> {
  try {
    await inProjectTurn(() => rm(file)) // a save would miss a file that it has just found
    return `Removed : ${file}`
  } catch (error) {
    return getError(error)
  }
}

async function makeDirectory(folder: string): Promise<boolean> {
  try {
    const made = await mkdir(folder, { recursive: true })
    if (!made) {
      console.log('dirPath already exist. ', folder)
    }
    return true
  } catch (error) {
    printError(error)
    return false
  }
}

/** Shows the folder of a file in the system's file manager, which opens no files. */
async function showInFolder(file: string): Promise<void> {
  try {
    openExternal((await stat(file)).isDirectory() ? file : path.dirname(file))
  } catch (error) {
    printError(error)
  }
}

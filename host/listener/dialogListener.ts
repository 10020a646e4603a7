import path from 'node:path'
import * as channel from '../../share/constant/ipcMessages'
import type { DialogFolderKey } from '../../share/types/requests/dialog'
import { printError } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'
import type { DialogOptions } from '../desktop/dialogPrograms'
import { showDialog } from '../desktop/dialogs'
import { type Answers, answerRequests } from '../desktop/listenerUtil'
import { unpackLegacyProject } from '../project/legacyProject'
import { getSamplePath, getTempProjectPath } from '../project/projectPaths'
import type { HostListener } from './hostListener'

export const DialogEventListener: HostListener = {
  name: 'DialogEventListener',
  addIpcEventListener: server => answerRequests<'dialog'>(server, answers),
}

/** The folders in which the designer has last picked a plug-in and another file, as long as the application runs. */
let lastPluginFolder = ''
let lastGeneralFolder = ''

/** Folders of the samples for each kind of element. */
const SAMPLE_FOLDERS: Partial<Record<string, string>> = {
  sample: '',
  animation: 'image_sequence',
  image: 'image',
  index: 'index',
  analogHandCustom: 'watch hand',
  analogHandHour: 'watch hand',
  analogHandMin: 'watch hand',
  analogHandSec: 'watch hand',
  font: 'font',
  multimedia: 'animated_resource',
} satisfies Record<Exclude<DialogFolderKey, 'workspacePath'>, string>

const answers: Answers<'dialog'> = {
  waits: {
    [channel.IPC_MESSAGE_OPEN_WORKSPACE_DIALOG]: async start => {
      const [fullPath] = await ask({ kind: 'folder', title: 'Select directory', start })
      return fullPath
        ? { fullPath, projectDir: path.dirname(fullPath), projectName: path.basename(fullPath) }
        : undefined
    },
    [channel.IPC_MESSAGE_OPEN_KEYSTORE_DIALOG]: async () => getChoice(await askForFile()),
    [channel.IPC_MESSAGE_OPEN_PLUGIN_DIALOG]: async () => {
      const filter = { name: '.olzplugin', extensions: ['olzplugin'] }
      const [file] = await askForFile({ filter, start: lastPluginFolder || ProjectData.getWorkspacePath() })
      if (file) {
        lastPluginFolder = path.dirname(file)
      }
      return file
    },
    [channel.IPC_MESSAGE_OPEN_SAVE_DIALOG]: async () => {
      // Without a separator at its end the workspace would be the proposed file.
      const start = path.join(ProjectData.getWorkspacePath(), path.sep)
      const [file] = await ask({ kind: 'save', title: 'Save file', start })
      return file
    },
    [channel.IPC_MESSAGE_OPEN_PNG_DIALOG]: async () =>
      getChoice(await askForFile({ filter: { name: '.png', extensions: ['png'] } })),
    [channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG]: async () => {
      console.log(channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG)
      const filter = { name: 'qvn file', extensions: ['qvn'] }
      const [file] = await askForFile({ title: 'Select directory', filter })
      if (!file) {
        return { result: 'NOT_SELECTED' }
      }
      return unpackLegacyProject(ProjectData.getRandomProjectName(), file, getTempProjectPath())
    },
    [channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG]: askForMedia,
  },
}

async function askForMedia(
  name: string,
  extensions: readonly string[],
  multiple: boolean,
  folderKey?: string,
): Promise<string[]> {
  console.log(channel.IPC_MESSAGE_OPEN_GENERAL_DIALOG, name)
  const isWorkspace = folderKey === 'workspacePath'
  const start = isWorkspace ? ProjectData.getWorkspacePath() : lastGeneralFolder || getSampleFolder(folderKey)
  const files = await askForFile({ start, multiple, filter: { name, extensions: [...extensions] } })
  if (files[0] && !isWorkspace) {
    const folder = path.dirname(files[0])
    // After a sample, each kind of element starts in its own folder again.
    const isSample = path.join(folder, path.sep).startsWith(path.join(getSamplePath(), path.sep))
    lastGeneralFolder = isSample ? '' : folder
  }
  return files
}

/** Nothing for a kind that has no samples: the system then chooses. */
function getSampleFolder(folderKey = ''): string | undefined {
  const folder = Object.hasOwn(SAMPLE_FOLDERS, folderKey) ? SAMPLE_FOLDERS[folderKey] : undefined
  return folder === undefined ? undefined : path.join(getSamplePath(), folder)
}

const askForFile = (options: Partial<DialogOptions> = {}) =>
  ask({ kind: 'open', title: 'Select file', start: ProjectData.getWorkspacePath(), ...options })

/** A dialog that can't be shown counts as cancelled. */
async function ask(options: DialogOptions): Promise<string[]> {
  try {
    return await showDialog(options)
  } catch (error) {
    printError(error)
    return []
  }
}

const getChoice = (files: string[]) => (files.length > 0 ? files : undefined)

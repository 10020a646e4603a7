import { readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectListItem, WorkspaceEvent } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { isProjectNameValid } from '../../share/util/projectNames'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { ProjectData } from '../data/projectData'
import { removeFolder } from '../utils/fileSystem'
import { getFileVersion } from '../utils/fileVersion'
import { whileAnswering } from '../utils/silentDisks'
import { getProjectFileType } from './archiveFormat'
import { deletePreviewLater, extractPreviewTo, getWorkspacePreviewFolder } from './previews'

/** The launcher's workspace page: what is gone is dropped, then the folder watcher's events are applied. */
export async function loadProjectListInWorkspace(
  list: readonly ProjectListItem[],
  events: readonly WorkspaceEvent[],
): Promise<ProjectListItem[]> {
  const workspace = ProjectData.getWorkspacePath()
  const entries = await whileAnswering(workspace, () => readdir(workspace)).catch(() => undefined)
  if (!entries) {
    return [...list]
  }
  const result = clearInvalidProject(list, entries)
  // An event may come twice, or too late: each one looks at the list and at the disk again.
  await runSomeAtOnce(events, event => applyEvent(result, event).catch(printError))
  return result
}

/** Keeps the projects of the workspace folder, under the names that their files have now. */
function clearInvalidProject(list: readonly ProjectListItem[], entries: readonly string[]): ProjectListItem[] {
  const existing = new Set(entries)
  return list.filter(({ projectInfo, thumbnail }) => {
    const isValid =
      projectInfo.projectDir === ProjectData.getWorkspacePath() &&
      existing.has(`${projectInfo.projectName}${OLZ_EXTENSION}`)
    if (!isValid) {
      deletePreviewLater(thumbnail)
    }
    return isValid
  })
}

/** By its path, the preview and the version of each archive when it was listed. */
const listed = new Map<string, string>()

/** Forgets the workspace that is left. The page may come back to it with the list that it has. */
export async function deleteWorkspacePreviews(): Promise<void> {
  listed.clear()
  await removeFolder(getWorkspacePreviewFolder()).catch(printError)
}

async function applyEvent(list: ProjectListItem[], { filePath, action }: WorkspaceEvent): Promise<void> {
  if (action !== 'ADD') {
    return // what is gone has been dropped already
  }
  const { name, dir, ext } = path.parse(filePath)
  const file = await stat(filePath).catch(() => undefined)
  if (!file) {
    return // it has gone meanwhile
  }
  const identify = (item: ProjectListItem) => `${item.thumbnail} ${getFileVersion(file)}`
  const find = () => list.find(({ projectInfo }) => projectInfo.projectName === name)
  const last = find()
  // The watcher reports all files again whenever it starts, and reading them takes its time.
  if (last && listed.get(filePath) === identify(last)) {
    return
  }
  const kind = await getProjectFileType(filePath)
  const projectDir = ProjectData.getWorkspacePath()
  const isEncrypted = kind === 'encrypt'
  // The workspace may have changed since the event.
  if (kind === 'abnormal' || path.resolve(dir) !== path.resolve(projectDir)) {
    return
  }
  if (ext !== OLZ_EXTENSION || !isProjectNameValid(name, isEncrypted) || !file.isFile()) {
    console.error(`INVALID PROJECT : ${filePath}`)
    return
  }
  if (find() !== last) {
    return // the same event came twice
  }
  const item: ProjectListItem = {
    projectInfo: { projectName: name, projectDir, isEncrypted },
    thumbnail: '',
    isStarred: 'none',
  }
  // Somebody else may have saved the project since, and its preview is another one now.
  list.splice(last ? list.indexOf(last) : list.length, 1, item)
  if (!isEncrypted) {
    item.thumbnail = await extractThumbnail(projectDir, name)
  }
  listed.set(filePath, identify(item))
  if (last) {
    deletePreviewLater(last.thumbnail)
  }
}

async function extractThumbnail(dirPath: string, projectName: string): Promise<string> {
  try {
    return await extractPreviewTo(getWorkspacePreviewFolder(), { dirPath, projectName })
  } catch (error) {
    printError(error)
    return ''
  }
}

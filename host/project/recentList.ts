import { readdir } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectListItem, RecentProjectItem } from '../../share/types/project'
import { getError, printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { isProjectNameValid, MaxProjectNumber } from '../../share/util/projectNames'
import { ProjectData } from '../data/projectData'
import { exists } from '../utils/fileSystem'
import { whileAnswering } from '../utils/silentDisks'
import { getProjectFileType, type ProjectFileType } from './archiveFormat'
import { extractPreview } from './archiveReader'
import { isSameName } from './letterCaseTwins'
import {
  copyPreviewImage,
  createPreviewName,
  deleteLeftPreviews,
  deletePreview,
  deletePreviewLater,
  getPreviewFolder,
} from './previews'
import { getKnownFileType } from './projectLookup'
import { getTempProjectResPath } from './projectPaths'

/** Puts a project at the head of the list. */
export async function saveToRecentList(
  list: readonly RecentProjectItem[],
  item: RecentProjectItem,
): Promise<RecentProjectItem[]> {
  const old = list.find(({ projectPath }) => projectPath === item.projectPath)
  // The capture may have failed, and a project without a preview would vanish from the list.
  const previewPath = (await keepPreview(item)) || old?.previewPath || (await copyFirstPreview())
  if (old?.previewPath && old.previewPath !== previewPath) {
    console.info(`try to remove preview ${old.previewPath} (project path:${old.projectPath})`)
    deletePreview(old.previewPath).then(() => console.info('remove preview', old.previewPath), printError)
  }
  return limitRecentList([{ ...item, previewPath }, ...list.filter(other => other !== old)])
}

/** Copies a picture just taken, which goes with the working copy. A protected project gets the first one again. */
async function keepPreview({ projectPath, previewPath }: RecentProjectItem): Promise<string | undefined> {
  if (path.dirname(previewPath) !== ProjectData.getProjectTempPath()) {
    return previewPath
  }
  if ((await getKnownFileType(projectPath)) === 'encrypt') {
    return copyFirstPreview()
  }
  return copyPreviewImage(previewPath, path.join(getPreviewFolder(), createPreviewName())).catch(error => {
    printError(error)
    return undefined
  })
}

/** Drops the oldest ones, first those without a star: this list alone holds the designer's stars. */
export function limitRecentList(list: readonly RecentProjectItem[]): RecentProjectItem[] {
  const [starred, others] = [list.slice(1).filter(isStarred), list.slice(1).filter(item => !isStarred(item))]
  const dropped = [...starred, ...others].slice(MaxProjectNumber - 1)
  for (const { previewPath, projectPath } of dropped) {
    deletePreviewLater(previewPath)
    console.info(`remove recent preview of ${projectPath}`)
  }
  return list.filter(item => !dropped.includes(item))
}

const isStarred = (item: RecentProjectItem): boolean => item.isStarred === 'yellow'

/** Copies the image that every new project has. */
async function copyFirstPreview(): Promise<string> {
  try {
    const source = path.join(getTempProjectResPath(), 'drawable-nodpi', 'preview.png')
    return await copyPreviewImage(source, path.join(getPreviewFolder(), createPreviewName()))
  } catch (error) {
    printError(error)
    return ''
  }
}

/** Drops what is gone from the list and turns the rest into the launcher's cards. */
export async function loadProjectList(
  recentList: readonly RecentProjectItem[],
): Promise<{ projectList: ProjectListItem[]; recentList: RecentProjectItem[] }> {
  const valid: { projectList: ProjectListItem[]; recentList: RecentProjectItem[] } = { projectList: [], recentList: [] }
  if (!Array.isArray(recentList)) {
    console.error('[ProjectController] RecentList is not a valid arrayType')
    return valid
  }
  // A damaged entry must not cost the others their place.
  const entries = recentList.filter(entry => typeof entry?.projectPath === 'string' && entry.previewPath)
  deleteLeftPreviews(entries.map(({ previewPath }) => previewPath)).catch(printError)
  for (const entry of entries) {
    try {
      const item = await whileAnswering(path.dirname(entry.projectPath), () => readItem(entry))
      if (!item) {
        deletePreviewLater(entry.previewPath)
        continue
      }
      valid.projectList.push(item)
    } catch (error) {
      // The project may not be gone, and shows again when its disk is back. The designer's stars stand here alone.
      console.error(`${entry.projectPath} can't be shown`, getError(error))
    }
    valid.recentList.push(entry)
  }
  return valid
}

/** Nothing for a project that is gone. */
async function readItem(entry: RecentProjectItem): Promise<ProjectListItem | undefined> {
  const folder = path.dirname(entry.projectPath)
  if (!(await exists(folder))) {
    throw new Error(`there is no ${folder}`)
  }
  const kind = await getProjectFileType(entry.projectPath)
  const fault = await findFault(entry, kind)
  if (fault) {
    console.error(`Cannot find this project : ${entry.projectPath}`, fault)
    return undefined
  }
  if (kind === 'normal') {
    await restorePreview(entry)
  }
  return toListItem(entry, kind)
}

/** Takes a lost preview out of the archive again. */
async function restorePreview({ previewPath, projectPath }: RecentProjectItem): Promise<void> {
  // The page gives a picture of its own to a project that has none.
  if (previewPath.startsWith('data:') || (await exists(previewPath))) {
    return
  }
  const { dir, name } = path.parse(projectPath)
  await extractPreview({ dirPath: dir, projectName: name }, previewPath)
  console.info(`extrcted new previewPath ${previewPath}`)
}

/** The reason why the launcher does not list a file; nothing for one that it lists. */
async function findFault({ projectPath }: RecentProjectItem, kind: ProjectFileType): Promise<string | undefined> {
  const { dir, base, name, ext } = path.parse(projectPath)
  if (kind === 'abnormal') {
    return 'not a project'
  }
  if (ext !== OLZ_EXTENSION || !isProjectNameValid(name, kind === 'encrypt')) {
    return 'not a valid name'
  }
  // A disk that ignores letter case finds a renamed file under its former name, too.
  const isThere = (await readdir(dir)).some(name => isSameName(name, base))
  return isThere ? undefined : 'its name has other letters now'
}

function toListItem(
  { projectPath, previewPath, isStarred }: RecentProjectItem,
  kind: ProjectFileType,
): ProjectListItem {
  const { name, dir } = path.parse(projectPath)
  const isEncrypted = kind === 'encrypt'
  return {
    projectInfo: { projectName: name, projectDir: dir, isEncrypted },
    thumbnail: isEncrypted ? '' : previewPath,
    isStarred,
  }
}

import { copyFile, mkdir, open, rename, rm, stat } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectInfo, ProjectListItem, RecentProjectItem } from '../../share/types/project'
import { getError, printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { log } from '../../share/util/log'
import { ProjectData } from '../data/projectData'
import { exists } from '../utils/fileSystem'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { getArchivePath } from './archiveFormat'
import { findTwins, isSameIgnoringCase, replaceFiles } from './letterCaseTwins'
import { copyPreviewImage, createPreviewName, deletePreview, deletePreviewLater, getPreviewFolder } from './previews'
import { limitRecentList } from './recentList'

// The designer has agreed to whatever is replaced or deleted here. The lists change only after the files have.

/** Replaces a project of the new name, in whatever letter case. */
export async function renameProject(
  oldName: string,
  newName: string,
  folder: string,
  recentList: readonly RecentProjectItem[],
  projectList: readonly ProjectListItem[],
): Promise<{ recentList: RecentProjectItem[]; projectList: ProjectListItem[] }> {
  const unchanged = { recentList: [...recentList], projectList: [...projectList] }
  if (oldName === newName) return unchanged
  const oldPath = getArchivePath({ dirPath: folder, projectName: oldName })
  const newPath = getArchivePath({ dirPath: folder, projectName: newName })
  try {
    const twins = isSameIgnoringCase(oldName, newName) ? [] : await findTwins(folder, path.basename(newPath))
    await replaceFiles(folder, twins, () => rename(oldPath, newPath))
  } catch (error) {
    printError(error)
    return unchanged
  }
  const replaced = projectList.find(
    ({ projectInfo }) => projectInfo.projectName === newName && projectInfo.projectDir === folder,
  )
  if (replaced) deletePreviewLater(replaced.thumbnail)
  return {
    recentList: recentList
      .filter(({ projectPath }) => projectPath !== newPath)
      .map(entry => (entry.projectPath === oldPath ? { ...entry, projectPath: newPath } : entry)),
    projectList: projectList.filter(item => item !== replaced),
  }
}

export async function duplicateProject(
  project: ProjectInfo,
  recentList: readonly RecentProjectItem[],
): Promise<RecentProjectItem[]> {
  const source = getProjectPath(project)
  const entry = recentList.find(({ projectPath }) => projectPath === source)
  try {
    const copy = getProjectPath({ ...project, projectName: await makeDuplicatedFileName(project) })
    await copyArchive(source, copy)
    if (!entry) return limitRecentList(recentList)
    const previewPath = path.join(getPreviewFolder(), createPreviewName())
    await copyPreviewImage(entry.previewPath, previewPath)
    return limitRecentList([{ projectPath: copy, previewPath, isStarred: entry.isStarred }, ...recentList])
  } catch (error) {
    printError(error)
    return limitRecentList(recentList)
  }
}

/** The name with "_Copy" behind it, and a number from the second copy on. */
export async function makeDuplicatedFileName(project: ProjectInfo): Promise<string> {
  const first = `${project.projectName}_Copy`
  let name = first
  for (let number = 2; await exists(getProjectPath({ ...project, projectName: name })); number++) name = first + number
  return name
}

export async function moveToWorkspace(
  project: ProjectInfo,
  recentList: readonly RecentProjectItem[],
): Promise<RecentProjectItem[]> {
  const source = getProjectPath(project)
  const target = getProjectPath({ ...project, projectDir: ProjectData.getWorkspacePath() })
  try {
    if (await isSameFile(source, target)) return [...recentList]
    await mkdir(path.dirname(target), { recursive: true })
    await copyArchive(source, target)
    await rm(source)
  } catch (error) {
    log.error(`Fail to move workspace :${getError(error)}`)
    return [...recentList]
  }
  const entry = recentList.find(({ projectPath }) => projectPath === source)
  const others = recentList.filter(({ projectPath }) => projectPath !== source && projectPath !== target)
  return entry ? [{ ...entry, projectPath: target }, ...others] : others
}

export async function removeProject(
  project: ProjectInfo,
  recentList: readonly RecentProjectItem[],
): Promise<RecentProjectItem[]> {
  const file = getProjectPath(project)
  const entry = recentList.find(({ projectPath }) => projectPath === file)
  try {
    await rm(file)
    if (entry) await deletePreview(entry.previewPath)
    return recentList.filter(other => other !== entry)
  } catch (error) {
    printError(error)
    return [...recentList]
  }
}

const getProjectPath = ({ projectDir, projectName }: ProjectInfo) =>
  path.join(projectDir, `${projectName}${OLZ_EXTENSION}`)

/** The target appears, or changes, when all of the copy has reached the disk. */
async function copyArchive(source: string, target: string): Promise<void> {
  const sibling = path.join(path.dirname(target), `.copying_${getUniqueMilliseconds()}`)
  try {
    await copyFile(source, sibling)
    await flush(sibling).catch(error => log.info(getError(error))) // a read-only copy can't be on every system
    await rename(sibling, target)
  } catch (error) {
    await rm(sibling, { force: true })
    throw error
  }
}

async function flush(file: string): Promise<void> {
  const handle = await open(file, process.platform === 'win32' ? 'r+' : 'r')
  await handle.sync().finally(() => handle.close())
}

/** Also when a link or another letter case leads to it: a move onto itself would delete it. */
async function isSameFile(file: string, other: string): Promise<boolean> {
  if (!(await exists(other))) return false
  const [one, two] = await Promise.all([stat(file, { bigint: true }), stat(other, { bigint: true })])
  return one.dev === two.dev && one.ino === two.ino
}

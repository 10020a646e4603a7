import { stat } from 'node:fs/promises'
import type { ProjectDetails, ProjectInfo, ProjectSortKey } from '../../share/types/project'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { getFileVersion } from '../utils/fileVersion'
import { getArchivePath } from './archiveFormat'
import { readCreationTimes } from './creationTimes'
import { describeFile } from './projectFileData'
import { findUsedPlugin } from './projectKinds'

/** The plug-ins that each project uses, by its path and version, so that no archive is opened twice. */
const knownPlugins = new Map<string, string[] | undefined>()

/** Archives that are read at once: few, because the page wants the previews of the same projects meanwhile. */
const AT_ONCE = 6

/** The details of each project in the launcher, in the order of the list. */
export async function getProjectDetails(
  projects: readonly ProjectInfo[],
  key: ProjectSortKey,
): Promise<ProjectDetails[]> {
  const getCreationTime = await readCreationTimes()
  const describe = async (project: ProjectInfo) => ({
    ...(await findPlugins(project)),
    data: await describeFile(project, key, getCreationTime),
  })
  return runSomeAtOnce(projects, describe, AT_ONCE)
}

async function findPlugins(project: ProjectInfo): Promise<ProjectDetails> {
  const reference = { dirPath: project.projectDir, projectName: project.projectName }
  const path = getArchivePath(reference)
  const changed = await stat(path).catch(() => undefined)
  if (!changed) {
    return { path }
  }
  const mark = `${path}\n${getFileVersion(changed)}`
  if (!knownPlugins.has(mark)) {
    const used = project.isEncrypted ? undefined : await findUsedPlugin(reference)
    // The record comes from a file, and one without plug-ins must not cost the others their details.
    const names = used?.plugins?.map(({ name }) => name)
    knownPlugins.set(mark, names)
  }
  return { path, usedPlugins: knownPlugins.get(mark) }
}

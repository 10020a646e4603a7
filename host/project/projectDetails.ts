import { stat } from 'node:fs/promises'
import type { ProjectDetails, ProjectInfo, ProjectSortKey } from '../../share/types/project'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { getArchivePath } from './archiveFormat'
import { getFileData } from './projectFileData'
import { findUsedPlugin } from './projectKinds'

/** What each project uses, by its path and the time of its last change, so that no archive is opened twice. */
const knownPlugins = new Map<string, string[] | undefined>()

/** Few, because the page wants the previews of the same projects at the same time. */
const AT_ONCE = 2

/** What the launcher tells of each project, in the order of the list. */
export async function getProjectDetails(
  projects: readonly ProjectInfo[],
  key: ProjectSortKey,
): Promise<ProjectDetails[]> {
  const details = new Map<ProjectInfo, ProjectDetails>()
  await runSomeAtOnce(
    projects,
    async project => {
      const reference = { dirPath: project.projectDir, projectName: project.projectName }
      const path = getArchivePath(reference)
      const changed = await stat(path).catch(() => undefined)
      const mark = `${path}\n${changed?.mtimeMs}`
      if (changed && !knownPlugins.has(mark)) {
        const used = project.isEncrypted ? undefined : await findUsedPlugin(reference)
        // The record comes from a file, and one without plug-ins must not cost the others their details.
        knownPlugins.set(
          mark,
          used?.plugins?.map(({ name }) => name),
        )
      }
      const data = changed && (await getFileData(project, key))
      details.set(project, { path, data, usedPlugins: knownPlugins.get(mark) })
    },
    AT_ONCE,
  )
  return projects.map(project => details.get(project) as ProjectDetails)
}

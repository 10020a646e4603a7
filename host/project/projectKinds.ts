import path from 'node:path'
import type { ProjectListItem, ProjectReference, UsedPluginInfo } from '../../share/types/project'
import { getErrorMessage } from '../../share/util/errors'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { getUsedPlugin, type ReadOptions } from './archiveReader'

/** The kind of every project that no plug-in has set up. */
const WATCH_FACE = 'WatchFace'

/** The record of the plug-ins that a project uses, when it has one that can be read. */
export async function getPluginInfo(projectPath: string, options?: ReadOptions): Promise<UsedPluginInfo | undefined> {
  const { dir, name } = path.parse(projectPath)
  return findUsedPlugin({ dirPath: dir, projectName: name }, options)
}

/** The projects of one kind, or "all". */
export async function filterProjectListByPlugin(
  list: readonly ProjectListItem[],
  kind: string,
): Promise<ProjectListItem[]> {
  if (kind === 'all') {
    return [...list]
  }
  const kinds = await runSomeAtOnce(list, async ({ projectInfo: { projectDir, projectName } }) => {
    const plugin = await findUsedPlugin({ dirPath: projectDir, projectName })
    return plugin ? plugin.hints?.TYPE : WATCH_FACE
  })
  return list.filter((_, index) => kinds[index] === kind)
}

export async function findUsedPlugin(
  reference: ProjectReference,
  options?: ReadOptions,
): Promise<UsedPluginInfo | undefined> {
  try {
    return await getUsedPlugin(reference, options)
  } catch (error) {
    console.info(getErrorMessage(error))
    return undefined
  }
}

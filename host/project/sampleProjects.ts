import { readdir } from 'node:fs/promises'
import path from 'node:path'
import type { ProjectListItem } from '../../share/types/project'
import { printError } from '../../share/util/errors'
import { OLZ_EXTENSION } from '../../share/util/fileTypes'
import { SAMPLE_FOLDER } from '../../share/util/projectNames'
import { exists } from '../utils/fileSystem'
import { getArchivePath, isEncryptedAsync } from './archiveFormat'
import { extractPreview } from './archiveReader'
import { getPreviewFolder } from './previews'
import { findUsedPlugin } from './projectKinds'
import { getToolsPath } from './projectPaths'

let getPluginFolders = (): readonly string[] => []

/** Active plug-ins bring samples of their own. Who manages them says where they lie, in their order. */
export function setSamplePluginFolders(getFolders: () => readonly string[]): void {
  getPluginFolders = getFolders
}

export async function loadSampleProjectList(): Promise<ProjectListItem[]> {
  const folders = [path.join(getToolsPath(), SAMPLE_FOLDER)]
  for (const plugin of getPluginFolders()) {
    const folder = path.join(plugin, SAMPLE_FOLDER)
    if (await exists(folder)) {
      folders.push(folder)
    }
  }
  return (await Promise.all(folders.map(loadSamples))).flat()
}

async function loadSamples(folder: string): Promise<ProjectListItem[]> {
  try {
    const files = (await readdir(folder, { withFileTypes: true })).filter(
      entry => entry.isFile() && path.extname(entry.name) === OLZ_EXTENSION,
    )
    // Each disk lists them in another order.
    const names = files.map(({ name }) => path.parse(name).name).sort()
    const samples = await Promise.all(names.map(name => loadSample(folder, name)))
    return samples.filter(sample => sample !== undefined)
  } catch (error) {
    printError(error)
    return []
  }
}

async function loadSample(folder: string, projectName: string): Promise<ProjectListItem | undefined> {
  const reference = { dirPath: folder, projectName }
  // Two plug-ins may have samples of the same name.
  const owner = path.basename(path.dirname(folder))
  const preview = path.join(getPreviewFolder(), 'sample', owner, `${projectName}.png`)
  try {
    const isEncrypted = await isEncryptedAsync(getArchivePath(reference))
    if (!isEncrypted) {
      await extractPreview(reference, preview)
    }
    const hintType = (await findUsedPlugin(reference))?.hints?.TYPE
    return {
      projectInfo: { projectName, projectDir: folder, isEncrypted },
      thumbnail: isEncrypted ? '' : preview,
      isStarred: 'none',
      ...(hintType && { hintType }),
    }
  } catch (error) {
    printError(error)
    return undefined
  }
}

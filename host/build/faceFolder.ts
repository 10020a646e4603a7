import { existsSync } from 'node:fs'
import { cp, readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import type { BuildRequest } from '../../share/types/build'
import { ProjectData } from '../data/projectData'
import { ResourceData, resourceType } from '../media/resourceData'
import { getTempProjectResPath } from '../project/projectPaths'
import { copyTemplate } from '../project/temporaryProject'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import { getDebugKeyStoreAccess } from './buildData'

/**
 * Makes a folder with "watchface.xml" and any resources in "res" the open project, so that it can be built without the
 * editor, and gives a request for it. The caller clears the temporary project away.
 */
export async function openFaceFolder(folder: string, workspacePath: string): Promise<BuildRequest> {
  const name = path.basename(path.resolve(folder))
  ProjectData.setWorkspacePath(workspacePath)
  ProjectData.setProjectName(name)
  ProjectData.setRandomProjectName(String(getUniqueMilliseconds()))

  const resPath = getTempProjectResPath()
  await copyTemplate(resPath)
  const ownResPath = path.join(folder, 'res')
  // A face of shapes alone has no files.
  if (existsSync(ownResPath)) {
    await cp(ownResPath, resPath, { recursive: true })
  }
  const [image = [], font = [], raw = []] = await Promise.all(
    resourceType.map(kind => readdir(path.join(ownResPath, kind)).catch(() => [])),
  )
  const resources = { image, font, raw, thumbnail: [] }
  ResourceData.setReferenceImageResources(resources)
  ResourceData.setReferenceFontResources(resources)
  ResourceData.setReferenceRawResources(resources)

  return {
    packageName: ProjectData.getPackagePrefix() + name.toLowerCase().replace(/[^a-z0-9_]/g, '_'),
    locationPath: path.join(workspacePath, 'build', name),
    appVersion: '1.0.0',
    appVersionCode: 1,
    ...getDebugKeyStoreAccess(),
    appLabel: { stringResId: 'app_name' },
    watchType: 'Analog',
    previewImagePath: '',
    previewImageDefault: false,
    previewImageTime: '10:08:32',
    systemPreviewTime: true,
    buildType: 'AABAPK',
    xml: await readFile(path.join(folder, 'watchface.xml'), 'utf8'),
    editable: true,
    metadata: { permissions: [], features: [] },
    useWebp: false,
    xmlVersion: '1',
    userStringResources: { default: { app_name: name } },
  }
}

/*
 * Makes and removes the scratch folder of a build. It checks the workspace, clears the folder,
 * copies whole resource folders from the project and then the single files that the document
 * refers to. What a build writes into these folders later relies on them, so the preparation has
 * to be finished first.
 */
import { existsSync } from 'node:fs'
import { copyFile, cp, mkdir } from 'node:fs/promises'
import path from 'node:path'
import { Environment } from '../../share/constant/environment'
import { printError } from '../../share/util/errors'
import { runSomeAtOnce } from '../../share/util/someAtOnce'
import { ProjectData } from '../data/projectData'
import { ResourceData } from '../media/resourceData'
import { isSavePathValid } from '../project/savePaths'
import type { AABBuildData } from './buildData'
import { removeScratchFolder } from './scratchFolder'

/** Makes the build folder afresh, with all resources that the open project's document refers to. */
export async function prepareBuildFolder(data: AABBuildData): Promise<void> {
  // This comes before the folder is removed, so a workspace that is refused stays as it is.
  if (!(await isSavePathValid(ProjectData.getWorkspacePath()))) {
    throw new Error('The workspace is not writable or it contains non-ASCII characters.')
  }
  try {
    await removeScratchFolder(data.buildPath)
    await mkdir(data.buildResPath, { recursive: true })
    await mkdir(data.locationPath, { recursive: true })
  } catch (error) {
    printError(error)
    throw new Error('The workspace is not writable.')
  }
  await copyFolders(['values', 'raw', 'xml'], data)
  await copyReferencedResources(data)
  // The face document is written here later, and a project may have no raw files that would have
  // brought the folder.
  await mkdir(path.join(data.buildResPath, 'raw'), { recursive: true })
}

/** Development runs keep the folder, so that it can be looked at. */
export async function removeBuildFolder({ buildPath }: Pick<AABBuildData, 'buildPath'>): Promise<void> {
  if (Environment.isDevDeployment) {
    return
  }
  try {
    // A failure is printed and not thrown, so it does not replace the result of the build.
    await removeScratchFolder(buildPath)
  } catch (error) {
    printError(error)
  }
}

async function copyFolders(names: string[], { projectResPath, buildResPath }: AABBuildData): Promise<void> {
  const existing = names.filter(name => existsSync(path.join(projectResPath, name)))
  await runSomeAtOnce(existing, name =>
    cp(path.join(projectResPath, name), path.join(buildResPath, name), { recursive: true }),
  )
}

/** Files that are gone are left out. One that can't be copied ends the build: the face would miss it on the watch. */
async function copyReferencedResources({ projectResPath, buildResPath }: AABBuildData): Promise<void> {
  const lists = {
    'drawable-nodpi': ResourceData.getReferenceImageResources(),
    font: ResourceData.getReferenceFontResources(),
    raw: ResourceData.getReferenceRawResources(),
  }
  for (const [folder, files] of Object.entries(lists)) {
    if (files.length > 0) {
      await mkdir(path.join(buildResPath, folder), { recursive: true })
    }
  }
  // The set copies a file once even if it is listed twice. Names such as drawable-nodpi/dial.png
  // carry their folder, so the same name fits below both roots.
  await runSomeAtOnce(new Set(Object.values(lists).flat()), async file => {
    const source = path.join(projectResPath, file)
    if (existsSync(source)) {
      await copyFile(source, path.join(buildResPath, file))
    } else {
      console.error(`${file} is left out of the package, because it does not exist.`)
    }
  })
}

import { existsSync } from 'node:fs'
import path from 'node:path'
import { cyrb53Hash } from '../../share/util/cyrb53'
import { ProjectData } from '../data/projectData'

let applicationPath = findApplicationPath()

/** The installation folder, which holds "tools", "resources" and the licence texts. */
export const getApplicationPath = () => applicationPath
/** Tests bring an installation of their own. */
export function setApplicationPath(folder: string): void {
  applicationPath = folder
}

/** This module may run from its source or from a bundle that lies a few folders deeper. */
function findApplicationPath(): string {
  let folder = import.meta.dirname
  while (!existsSync(path.join(folder, 'package.json')) && path.dirname(folder) !== folder) {
    folder = path.dirname(folder)
  }
  return folder
}

export const getToolsPath = () => path.join(getApplicationPath(), 'tools')
export const getSamplePath = () => path.join(getApplicationPath(), 'resources', 'sample')
/** The built-in fonts, which the page shows as well. */
export const getSystemFontPath = () => path.join(getApplicationPath(), 'ui', 'public', 'fonts')

/**
 * The open project's working copy: everything is written here, and only a save packs it into the archive. Each opening
 * has a folder of its own, so that nothing that comes late from the last one reaches it.
 */
export function getTempProjectPath(): string {
  const name = ProjectData.getRandomProjectName()
  return path.join(ProjectData.getProjectTempPath(), name && `${name}_${ProjectData.getOpening()}`)
}
/** The folder of the open project's resources, with a separator at its end. */
export const getTempProjectResPath = () => path.join(getTempProjectPath(), 'res') + path.sep

/** Names the temporary project after the open one. */
export const getUniquePath = () =>
  `${cyrb53Hash(ProjectData.getSaveLocation())}${cyrb53Hash(ProjectData.getProjectName())}`

/** The path as documents, archives and the page write it. */
export const toForwardSlashes = (file: string) => file.replaceAll(path.sep, '/')

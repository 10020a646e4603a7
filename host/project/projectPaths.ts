import { existsSync, mkdirSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { cyrb53Hash } from '../../share/util/cyrb53'
import { printError } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'

/** The installation folder, which holds "tools", "resources" and the licence texts. */
export function getApplicationPath(): string {
  if (process.env.NODE_ENV === 'test') {
    return process.cwd()
  }
  // This module may run from its source or from a bundle that lies a few folders deeper.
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

/** The open project's working copy: everything is written here, and only a save packs it into the archive. */
export const getTempProjectPath = () => path.join(ProjectData.getProjectTempPath(), ProjectData.getRandomProjectName())
/** With a separator at its end. */
export const getTempProjectResPath = () => path.join(getTempProjectPath(), 'res') + path.sep

export function getDrawableResourcePath(): string {
  const folder = path.join(getTempProjectResPath(), 'drawable-nodpi')
  createDirectory(folder)
  return folder
}

/** Names the temporary project after the open one. The name goes into package names, so it holds digits only. */
export const getUniquePath = () =>
  `${cyrb53Hash(ProjectData.getSaveLocation())}${cyrb53Hash(ProjectData.getProjectName())}`

export function getDir(kind = 'drawable'): string | undefined {
  if (kind === 'drawable') {
    return getDrawableResourcePath()
  }
  return kind === 'temp' ? os.tmpdir() : undefined
}

/** How documents, archives and the page write a path. */
export const toForwardSlashes = (file: string) => file.replaceAll(path.sep, '/')

/** Creates a folder with its parents; the caller says what a failure means. */
export function createDirectory(folder: string): void {
  try {
    mkdirSync(folder, { recursive: true })
  } catch (error) {
    printError(error)
    throw error
  }
}

import type { Plugin } from './plugin'

/** Names the project file `projectDir`/`projectName`.olz. */
export type ProjectInfo = { projectName: string; projectDir: string; isEncrypted: boolean }
export type ProjectReference = { dirPath: string; projectName: string }

export type StarColor = 'none' | 'yellow'

/** The page owns this list and stores it, newest first; the host gives it back changed. */
export type RecentProjectItem = {
  /** The path of the project file. */
  projectPath: string
  previewPath: string
  isStarred: StarColor
}

/** One card of the launcher. */
export type ProjectListItem = {
  projectInfo: ProjectInfo
  /** The address of the picture, "" for a password-protected project. */
  thumbnail: string
  isStarred: StarColor
  /** The project kind of a sample. */
  hintType?: string
}

/** Details of a project that its card shows. */
export type ProjectDetails = {
  path: string
  /** The file's size, a date or an age; missing for a file that is gone. */
  data?: string
  /** The names of the plug-ins that the project needs; missing where it records none. */
  usedPlugins?: string[]
}

export type ProjectSortKey = 'last opened' | 'date modified' | 'name' | 'size' | 'date created'
/** The order "ascending" puts the newest and the largest first, and names from A to Z. */
export type ProjectSortOrder = 'ascending' | 'descending'

/** The record in a project that a plug-in has set up. */
export type UsedPluginInfo = { plugins: Plugin[]; hints: Record<string, unknown> & { TYPE: string } }

/** A change of a file in the workspace. One that was written anew counts as added. */
export type WorkspaceEvent = { filePath: string; action: 'ADD' | 'REMOVE' }

/** The outcome of a save. Without a path the project was not saved, and the message is the error's code. */
export type SaveReply = {
  saveProjectPath?: string
  message: string
  /** The project that keeps the file's former content, which another program had written or which was damaged. */
  otherVersion?: string
}
export type SaveLocationReply = {
  state: 'VALID' | 'INVALID' | 'NON_WRITABLE' | 'DUPLICATE'
  saveLocation: string
  projectName: string
}

/** Unsaved work of earlier runs, of which the designer has to be told. */
export type KeptWork = {
  /** Project files that hold unsaved work. */
  files: string[]
  /** Folders whose work could not be put into a project file yet. */
  waiting: string[]
  /** Names of projects whose last change was still in the page alone. */
  cutShort: string[]
}

/** Outcome of unpacking a project of the earlier designer. */
export type LegacyImportResult =
  | { result: 'SUCCESS'; projectPath: string; qvnFileName: string; xmlData: string }
  | { result: 'FAILED'; errMessage: string }

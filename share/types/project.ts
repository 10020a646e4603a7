import type { Plugin } from './plugin'

/** Names the project file `projectDir`/`projectName`.olz. */
export type ProjectInfo = { projectName: string; projectDir: string; isEncrypted: boolean }
export type ProjectReference = { dirPath: string; projectName: string }

export type StarColor = 'none' | 'yellow'

/** The page owns this list and stores it, newest first; the host gives it back changed. */
export type RecentProjectItem = {
  /** Of the project file. */
  projectPath: string
  previewPath: string
  isStarred: StarColor
}

/** One card of the launcher. */
export type ProjectListItem = {
  projectInfo: ProjectInfo
  /** Empty for a password-protected project. */
  thumbnail: string
  isStarred: StarColor
  /** The project kind of a sample. */
  hintType?: string
}

/** What the launcher tells of a card. */
export type ProjectDetails = {
  path: string
  /** Its size, a date or an age; missing for a file that is gone. */
  data?: string
  /** The names of the plug-ins that it needs; missing where it records none. */
  usedPlugins?: string[]
}

export type ProjectSortKey = 'last opened' | 'date modified' | 'name' | 'size' | 'date created'
/** Ascending puts the newest and the largest first, and names from A to Z. */
export type ProjectSortOrder = 'ascending' | 'descending'

/** Stands in a project that a plug-in set up. */
export type UsedPluginInfo = { plugins: Plugin[]; hints: Record<string, unknown> & { TYPE: string } }

/** What happened to a file of the workspace; a change counts as an addition. */
export type WorkspaceEvent = { filePath: string; action: 'ADD' | 'REMOVE' }

/** Without a path the project was not saved, and the message is the error's code. */
export type SaveReply = {
  saveProjectPath?: string
  message: string
  /** The project that now holds what the file held: another program had written it, or it was damaged. */
  otherVersion?: string
}
export type SaveLocationReply = {
  state: 'VALID' | 'INVALID' | 'NON_WRITABLE' | 'DUPLICATE'
  saveLocation: string
  projectName: string
}

/** What the designer has to hear of the last time. */
export type KeptWork = {
  /** Project files that hold unsaved work. */
  files: string[]
  /** Folders of what could not be put into a file yet. */
  waiting: string[]
  /** Names of projects whose last change was still in the page alone. */
  cutShort: string[]
}

/** Outcome of unpacking a project of the earlier designer. */
export type LegacyImportResult =
  | { result: 'SUCCESS'; projectPath: string; qvnFileName: string; xmlData: string }
  | { result: 'FAILED'; errMessage: string }

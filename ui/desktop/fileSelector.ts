import { IPC_MESSAGE_OPEN_GENERAL_DIALOG } from '../../share/constant/ipcMessages'
import type { ElementType } from '../../share/types/element'
import type { NamedPath } from '../../share/types/propertyValues'
import type { DialogFolderKey } from '../../share/types/requests/dialog'
import { type FileKind, getFileName, getFileTypes } from '../../share/util/fileTypes'
import { ipcSendSync } from './hostMessages'

/** The files that can be used, in the order in which they were chosen. */
type Choice = {
  files: NamedPath[]
  /** Whether nothing was chosen, or some of it can't be used. Absent where all is well. */
  state?: 'noFile' | 'invalidType'
}

/** Has the designer choose files of one kind. The page waits for the answer. */
export function openFileSelector(
  kind: FileKind,
  isMultiple: boolean,
  folder: DialogFolderKey = 'workspacePath',
): Choice {
  const extensions = getFileTypes(kind, true)
  const paths = ipcSendSync(IPC_MESSAGE_OPEN_GENERAL_DIALOG, kind, extensions, isMultiple, folder) ?? []
  return paths.length > 0 ? checkFiles(kind, paths) : { files: [], state: 'noFile' }
}

/** Lets the screen show the last change first, such as a closed list: behind a file dialog the page stands still. */
export function afterPaint(run: () => void): void {
  requestAnimationFrame(() => setTimeout(run))
}

/** Checks files that have come another way, such as dropped ones, like chosen ones. */
export function checkFiles(kind: FileKind, paths: readonly string[]): Choice {
  const answers = ipcSendSync('util:are-files-of-kind', kind, paths) ?? []
  const files = paths.filter((_path, index) => answers[index]).map(path => ({ name: getFileName(path), path }))
  return { files, state: files.length < paths.length ? 'invalidType' : undefined }
}

const ELEMENT_FOLDERS = [
  'image',
  'animation',
  'analogHandCustom',
  'analogHandHour',
  'analogHandMin',
  'analogHandSec',
  'index',
  'multimedia',
] as const satisfies readonly (ElementType & DialogFolderKey)[]

/** The folder where the samples for such an element lie. */
export const getDefaultPathFromElementType = (type: ElementType): DialogFolderKey =>
  ELEMENT_FOLDERS.find(folder => folder === type) ?? 'workspacePath'

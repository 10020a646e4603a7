import type { NamedPath } from '../../share/types/propertyValues'
import { INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { checkFiles } from '../desktop/fileSelector'
import { getPaths } from '../desktop/files'
import { requestImport } from '../model/creation/importRequests'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'
import { getOpening } from '../store/select/projects'
import { importMultipleMultimedia } from '../store/watchface/multimediaImports'

type SortedFiles = {
  images: NamedPath[]
  /** Images that move. */
  animations: NamedPath[]
}
type DroppedFiles = SortedFiles & {
  /** Some of the files can't be used. */
  hasInvalid: boolean
}

/** Files from the desktop become layers. */
export async function dropFiles(store: AppStore, files: readonly File[]): Promise<void> {
  const opening = getOpening(store.getState())
  const { hasInvalid, ...sorted } = await sortDroppedFiles(files)
  if (getOpening(store.getState()) !== opening) {
    return
  }
  addFiles(store, sorted)
  // The warning comes last, so that it lies over the dialog with the images.
  if (hasInvalid) {
    store.dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
}

/** New layers for files from outside. How still images are added, the designer chooses in a dialog. */
export function addFiles({ dispatch }: AppStore, { images, animations }: SortedFiles): void {
  if (images.length > 0) {
    dispatch(openDialog('ImportFileDialog', { files: images }))
  }
  if (animations.length > 0) {
    const value = { category: 'multimedia', property: 'multimedia', imageType: 'multimedia' } as const
    const requests = animations.map(file => requestImport(file, { type: 'add', value }, { load: true }))
    dispatch(importMultipleMultimedia({ requests }))
  }
}

export async function sortDroppedFiles(files: readonly File[]): Promise<DroppedFiles> {
  const { images, animations } = sortFiles(await getPaths(files))
  return { images, animations, hasInvalid: images.length + animations.length < files.length }
}

/** Files that are no images, or can't be read, are left out. */
export function sortFiles(paths: readonly string[]): SortedFiles {
  const { files: images } = checkFiles('image', paths)
  const known = new Set(images.map(({ path }) => path))
  const others = paths.filter(path => !known.has(path))
  const { files: animations } = others.length > 0 ? checkFiles('multimedia', others) : { files: [] }
  return { images, animations }
}

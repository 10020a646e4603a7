import type { DragEvent } from 'react'
import type { NamedPath } from '../../share/types/propertyValues'
import { INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { isDefined } from '../../share/util/values'
import { checkFiles } from '../desktop/fileSelector'
import { pathOf } from '../desktop/files'
import type { ImportRequest } from '../model/creation/importRequests'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'
import { getOpenProject } from '../store/select/projects'
import { importMultipleMultimedia } from '../store/watchface/multimediaImports'

type DroppedFiles = {
  images: NamedPath[]
  /** Images that move. */
  animations: NamedPath[]
  /** Some can't be used. */
  hasInvalid: boolean
}

/** For a view on which files from the desktop can be dropped. They become layers, unless it has another use for them. */
export function takeFiles(store: AppStore, drop: (store: AppStore, files: File[]) => Promise<void> = dropFiles) {
  const hasFiles = ({ dataTransfer }: DragEvent) => dataTransfer.types.includes('Files')
  return {
    onDragOver(event: DragEvent) {
      if (hasFiles(event)) {
        event.preventDefault()
      }
    },
    onDrop(event: DragEvent) {
      if (hasFiles(event)) {
        event.preventDefault()
        void drop(store, [...event.dataTransfer.files])
      }
    },
  }
}

/** New layers for files from the desktop. How still images are added, the designer chooses in a dialog. */
export async function dropFiles(store: AppStore, files: readonly File[]): Promise<void> {
  const project = getOpenProject(store.getState())
  const { images, animations, hasInvalid } = await sortDroppedFiles(files)
  if (getOpenProject(store.getState()) !== project) {
    return
  }
  if (images.length > 0) {
    store.dispatch(openDialog('ImportFileDialog', { files: images }))
  }
  if (animations.length > 0) {
    const value = { category: 'multimedia', property: 'multimedia', imageType: 'multimedia' } as const
    const requests = animations.map(
      ({ name, path }): ImportRequest => ({
        resourceId: name,
        srcFile: path,
        load: true,
        param: { type: 'add', value },
      }),
    )
    store.dispatch(importMultipleMultimedia({ requests }))
  }
  // Last, so that it lies over the dialog with the images.
  if (hasInvalid) {
    store.dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
}

/** Tells files from the desktop apart. */
export async function sortDroppedFiles(files: readonly File[]): Promise<DroppedFiles> {
  const paths = (await Promise.all(files.map(pathOf))).filter(isDefined)
  const { files: images } = checkFiles('image', paths)
  const known = new Set(images.map(({ path }) => path))
  const others = paths.filter(path => !known.has(path))
  const { files: animations } = others.length > 0 ? checkFiles('multimedia', others) : { files: [] }
  return { images, animations, hasInvalid: images.length + animations.length < files.length }
}

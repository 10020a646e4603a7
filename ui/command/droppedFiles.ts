import type { NamedPath } from '../../share/types/propertyValues'
import { INVALID_TYPE_WARNING_MSG } from '../../share/util/fileTypes'
import { isDefined } from '../../share/util/values'
import { checkFiles } from '../desktop/fileSelector'
import { pathOf } from '../desktop/files'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'

type DroppedFiles = {
  images: NamedPath[]
  /** Images that move. */
  animations: NamedPath[]
}

/** Tells files from the desktop apart. The designer hears of those that can't be used. */
export async function sortDroppedFiles({ dispatch }: AppStore, files: readonly File[]): Promise<DroppedFiles> {
  const paths = (await Promise.all(files.map(pathOf))).filter(isDefined)
  const { files: images } = checkFiles('image', paths)
  const others = paths.filter(path => !images.some(image => image.path === path))
  const { files: animations } = others.length > 0 ? checkFiles('multimedia', others) : { files: [] }
  if (images.length + animations.length < files.length) {
    dispatch(openDialog('WarningDialog', { msg: INVALID_TYPE_WARNING_MSG }))
  }
  return { images, animations }
}

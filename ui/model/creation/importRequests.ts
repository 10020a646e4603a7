import type { NamedPath } from '../../../share/types/propertyValues'
import type { ImageSize } from '../../desktop/images'
import type { HandType } from '../elements/elementTypes'
import type { LayerNaming } from '../templates/newElement'

/** The property that takes the imported file. */
export type MediaTarget = { category: 'image'; property: 'image' } | { category: 'multimedia'; property: 'multimedia' }
/** "animation" makes one image sequence of all files, "animationAppend" adds them to sequences that are there. */
export type NewImageType = 'image' | 'index' | HandType | 'animation' | 'animationAppend' | 'multimedia'

/**
 * The use of an imported file. The designer goes on working while it is copied, so the record names the elements for
 * which it was chosen. Without `id` or `ids` it goes to those that are selected when the copy is there.
 */
export type ImportParam =
  | { type: 'add'; value: MediaTarget & { imageType?: NewImageType; visible?: boolean; ids?: readonly string[] } }
  | { type: 'change'; value: MediaTarget & { id?: string } }
  /** Keeps the element's size when a single image is imported. */
  | { type: 'changeRemote'; value: MediaTarget & { id: string } }
  /** An index of -1 appends to the list of the tap action. A file whose place is taken is named by `replaced`. */
  | {
      type: 'changeAction'
      value: { category: 'action'; property: 'action'; index: number; id?: string; replaced?: string }
    }
  /** The picture of one option of a style set. */
  | { type: 'stylePreview'; value: { id: string; index: number } }
  /** An index of 0 means the element itself, any other one of its styles. */
  | {
      type: 'thumbnail'
      value: { category: 'trigger'; property: 'thumbnail'; index: number; ids?: readonly string[] }
    }
  /** One style more, or another picture for the style whose file is `replaced`. */
  | {
      type: 'style'
      value: { id: string; category: 'style'; property: 'images'; styleName: string; replaced?: string }
    }

export type ImportRequest = {
  /** The file's name as the designer sees it. */
  resourceId: string
  srcFile: string
  /** Whether the file is loaded for its natural size. */
  load?: boolean
  param: ImportParam
  /** Called once a single file is in the face. The changes of this function belong to the same undo step. */
  onComplete?: () => void
}
/** The request for a file that the designer has chosen. */
export const requestImport = (
  { name, path }: NamedPath,
  param: ImportParam,
  { load = false }: Pick<ImportRequest, 'load'> = {},
): ImportRequest => ({ resourceId: name, srcFile: path, load, param })

export type ImportRequests = { requests: ImportRequest[]; insertPosition?: number }

export type ImportedImage = NamedPath & { param: ImportParam; image?: ImageSize }
/**
 * `image` is the name under which the file is stored. A new style needs `defaultThumbnail`, the path of the picture
 * of the first frame.
 */
export type ImportedMultimedia = NamedPath & {
  param: ImportParam
  image: string
  width: number
  height: number
  defaultThumbnail?: string
}

export type ImportImageResult = {
  fileName: string
  resourcePath: string
  param: ImportParam
  layerNaming: LayerNaming
  image?: ImageSize
}
export type ImportMultipleImageResult = {
  imageFiles: ImportedImage[]
  layerNaming: LayerNaming
  insertPosition?: number
  previewImage?: ImageSize
}
export type ImportMultipleMultimediaResult = {
  multimediaFiles: ImportedMultimedia[]
  layerNaming: LayerNaming
  insertPosition?: number
}

import type { Element } from '../../../share/types/element'
import type { NamedPath, StyleEntry } from '../../../share/types/propertyValues'
import { getFileName } from '../../../share/util/fileTypes'
import { refineResourceID, splitExtension } from '../identifiers'
import { modelServices } from '../services'
import { getOriginalResource } from './elementStyles'

/**
 * Has the host store the first frame of an animated file, and waits for the answer: the path, "" where there is none,
 * and the resource id.
 */
export function createDefaultThumbnail(
  sourcePath: string,
  width: number,
  height: number,
): readonly [path: string, resourceId: string] | undefined {
  const resourceId = refineResourceID(`${splitExtension(getFileName(sourcePath)).base}.png`)
  return modelServices.saveDefaultThumbnail(resourceId, sourcePath, Math.round(width), Math.round(height))
}

export function setStyleThumbnail(element: Element, index: number, path: string): void {
  setPath(element.categories.style?.properties.images?.value[index], 'thumbnail', path)
}

/** Gives the styles that show the file the picture of its first frame. */
export function setStyleDefaultThumbnails(element: Element, file: string, picture: string): void {
  for (const [index, style] of element.categories.style?.properties.images?.value.entries() ?? []) {
    if (file === (index === 0 ? getOriginalResource(element) : style.path)) {
      setPath(style, 'defaultThumbnail', picture)
    }
  }
}

/** Does the same for the media to which a tap changes. */
export function setActionDefaultThumbnails(element: Element, file: string, picture: string): void {
  const media = element.categories.action?.properties.action.value.value
  for (const entry of Array.isArray(media) ? media : []) {
    if (entry.path === file) {
      entry.defaultThumbnail = picture
    }
  }
}

function setPath(style: StyleEntry | undefined, key: 'defaultThumbnail' | 'thumbnail', path: string): void {
  if (style) {
    const thumbnail: NamedPath = style[key] ?? { name: style.name, path }
    style[key] = { ...thumbnail, path }
  }
}

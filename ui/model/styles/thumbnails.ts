import type { Element } from '../../../share/types/element'
import type { NamedPath, StyleEntry } from '../../../share/types/propertyValues'
import { getFileName } from '../../../share/util/fileTypes'
import { refineResourceID, splitExtension } from '../identifiers'
import { modelServices } from '../services'

/**
 * Has the host store the first frame of an animated file. Waits for the answer, whose first part is the
 * path: "" when there is none.
 */
export function createDefaultThumbnail(
  sourcePath: string,
  width: number,
  height: number,
): readonly [path: string, resourceId: string] | undefined {
  const resourceId = refineResourceID(`${splitExtension(getFileName(sourcePath)).base}.png`)
  return modelServices.saveDefaultThumbnail(resourceId, sourcePath, Math.round(width), Math.round(height))
}

export function setStyleDefaultThumbnail(element: Element, index: number, path: string): void {
  setStylePath(element, index, 'defaultThumbnail', path)
}

export function setStyleThumbnail(element: Element, index: number, path: string): void {
  setStylePath(element, index, 'thumbnail', path)
}

export function setActionDefaultThumbnail(element: Element, index: number, thumbnail: string): void {
  const action = element.categories.action?.properties.action.value
  const entry = action && Array.isArray(action.value) ? action.value[index] : undefined
  if (entry) {
    entry.defaultThumbnail = thumbnail
  }
}

function setStylePath(element: Element, index: number, key: 'defaultThumbnail' | 'thumbnail', path: string): void {
  const entry: StyleEntry | undefined = element.categories.style?.properties.images?.value[index]
  if (entry) {
    const thumbnail: NamedPath = entry[key] ?? { name: entry.name, path }
    entry[key] = { ...thumbnail, path }
  }
}

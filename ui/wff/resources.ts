import { getFileName } from '../../share/util/fileTypes'
import { log } from '../../share/util/log'
import { splitExtension } from '../model/identifiers'
import type { ConversionContext, ResourceKind } from './context'

/** How the document names a file: without folders and extension. */
export function pathToResourceId(path: string | undefined): string {
  return splitExtension(getFileName(path)).base
}

/** The build packs the files that are named here, and no others. */
export function addReferencedResource(context: ConversionContext, kind: ResourceKind, path: string | undefined): void {
  const name = getFileName(path)
  const names = context.resources[kind]
  if (names.has(name)) {
    log.debug(`${name} already exists`)
  } else if (name) {
    names.add(name)
  }
}

/** 0 on the first call for a key, then 1, 2 and so on. */
export function generateIndex(context: ConversionContext, key: string): number {
  const index = context.counters.get(key) ?? 0
  context.counters.set(key, index + 1)
  return index
}

export function getStyleGroupIdByElementId(context: ConversionContext, elementId: string): string | undefined {
  return context.styleGroups.find(group => 'elements' in group && group.elements.includes(elementId))?.id
}

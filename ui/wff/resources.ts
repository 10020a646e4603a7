import { getFileName } from '../../share/util/fileTypes'
import { getOwn } from '../../share/util/objects'
import { splitExtension } from '../model/identifiers'
import { getStyleGroupParentInfo } from '../model/styles/styleGroups'
import type { ConversionContext, ResourceKind } from './context'

/** The name of a file in the document: without folders and extension. */
export function pathToResourceId(path: string | undefined): string {
  return splitExtension(getFileName(path)).base
}

/** The build packs the files that are named here, and no others. */
export function addReferencedResource(context: ConversionContext, kind: ResourceKind, path: string | undefined): void {
  const name = getFileName(path)
  const names = context.resources[kind]
  if (names.has(name)) {
    console.debug(`${name} already exists`)
  } else if (name) {
    names.add(name)
  }
}

/** Counts the calls for a key, from 0. */
export function generateIndex(context: ConversionContext, key: string): number {
  const index = context.counters.get(key) ?? 0
  context.counters.set(key, index + 1)
  return index
}

/** The previews of a style set, one for each option. Without any the wearer isn't offered the set. */
export const getStylePreviews = ({ stylePreviews }: ConversionContext, groupId: string): readonly string[] =>
  getOwn(stylePreviews, groupId) ?? []

/** The set that lets the wearer change the element. */
export function getStyleGroupIdByElementId(context: ConversionContext, elementId: string): string | undefined {
  const id = getStyleGroupParentInfo(context.styleGroups, elementId)?.id
  return id !== undefined && getStylePreviews(context, id).length > 0 ? id : undefined
}

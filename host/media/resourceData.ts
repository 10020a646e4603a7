import path from 'node:path'
import type { AnimationFrame } from '../../share/types/media'
import type { ReferencedResources } from '../../share/types/xmlConversion'
import { createByteCache } from '../utils/byteCache'
import type { HsvaImageData } from './pixels'

/** The folders of the resource tree, in the order in which they are walked. */
export const resourceType = ['drawable-nodpi', 'font', 'raw'] as const
export type ResourceFolder = (typeof resourceType)[number]

const references: Record<ResourceFolder, string[]> = { 'drawable-nodpi': [], font: [], raw: [] }
const MEGABYTE = 1 << 20
const multimediaData = createByteCache<AnimationFrame>(128 * MEGABYTE, frame => frame.raw.byteLength)
const hsvaImageData = createByteCache<HsvaImageData>(256 * MEGABYTE, image => image.data.byteLength)

function setReferences(folder: ResourceFolder, names: readonly string[]): string[] {
  const list = references[folder]
  list.length = 0
  for (const name of names) {
    list.push(path.join(folder, name))
  }
  return list
}

/** The open project's resources: what the next package takes along, and images that are already decoded. */
export const ResourceData = {
  getReferenceImageResources: () => references['drawable-nodpi'],
  getReferenceFontResources: () => references.font,
  getReferenceRawResources: () => references.raw,
  setReferenceImageResources: ({ image, thumbnail }: ReferencedResources) =>
    setReferences('drawable-nodpi', [...image, ...thumbnail]),
  setReferenceFontResources: ({ font }: ReferencedResources) => setReferences('font', font),
  setReferenceRawResources: ({ raw }: ReferencedResources) => setReferences('raw', raw),

  /** Frames by their animation and their index. */
  getMultimediaDataMap: () => multimediaData,
  initMultimediaDataMap: () => multimediaData.clear(),
  /** Prepared pixels by their image. */
  getHsvaImageDataMap: () => hsvaImageData,
  initHsvaImageDataMap: () => hsvaImageData.clear(),
}

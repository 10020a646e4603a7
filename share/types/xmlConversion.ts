import type { StyleIcon } from './media'

/** What the written document needs of a watch. */
type WatchFaceMetadata = { permissions: string[]; features: string[] }
/** Bare file names, each once. */
export type ReferencedResources = { image: string[]; font: string[]; raw: string[]; thumbnail: string[] }

export type XmlConversionResult = {
  /** The wearer can customise something. */
  editable: boolean
  metadata: WatchFaceMetadata
  useWebp: boolean
  /** By the name of the icon's file. */
  styleIcons: Record<string, StyleIcon>
  resources: ReferencedResources
  xml: string
  /** The lowest version of the format that has everything used here. */
  xmlVersion: '1' | '2'
}

import type { StyleIcon } from './media'

/** The permissions and features that the written document needs of a watch. */
type WatchFaceMetadata = { permissions: string[]; features: string[] }
/** The files that the document names, without folders, each once. */
export type ReferencedResources = { image: string[]; font: string[]; raw: string[]; thumbnail: string[] }

export type XmlConversionResult = {
  /** Whether the wearer can customise something. */
  editable: boolean
  metadata: WatchFaceMetadata
  useWebp: boolean
  /** The icons by the names of their files. */
  styleIcons: Record<string, StyleIcon>
  resources: ReferencedResources
  xml: string
  /** The lowest version of the format that has everything used here. */
  xmlVersion: '1' | '2'
}

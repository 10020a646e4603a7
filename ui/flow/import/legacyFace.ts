import type { ContainerElement } from '../../../share/types/element'
import type { BitmapFonts } from '../../../share/types/projectDocument'
import { setPosition, setSize } from '../../model/geometry/elementPlacement'
import { GroupElement } from '../../model/templates/elementTemplates'
import { listImages } from './legacyImages'
import { createElement, FACE_SIZE, type LegacyImport } from './legacyImport'
import { readChildren } from './legacyTags'
import { parseFace } from './legacyXml'

type QVNSceneData = { group: ContainerElement; bitmapFonts: BitmapFonts }

/**
 * Makes one group of a face from the earlier designer. `images` holds the addresses of the files that `listQVNImages`
 * names, as far as they could be copied. A font whose name is in use gets a free one.
 */
export function makeQVNSceneData(
  xmlText: string,
  fileName: string,
  images: Readonly<Record<string, string>>,
  fontsInUse: BitmapFonts = {},
): QVNSceneData {
  const face: LegacyImport = { images, fontsInUse, fonts: new Map(), isAlwaysOn: false }
  const root = parseFace(xmlText)
  const group = createElement(face, GroupElement)
  group.name = fileName.split('.')[0] || group.name
  setPosition(group, { x: 0, y: 0 })
  setSize(group, FACE_SIZE, FACE_SIZE)
  readChildren(face, root, group, { x: 0, y: 0 })
  return { group, bitmapFonts: Object.fromEntries([...face.fonts.values()].map(({ name, font }) => [name, font])) }
}

/** The files that the face shows, each once. */
export const listQVNImages = (xmlText: string): string[] => listImages(parseFace(xmlText))

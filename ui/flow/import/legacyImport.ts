import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import type { BitmapFont, BitmapFonts } from '../../../share/types/projectDocument'
import { getOwn } from '../../../share/util/objects'
import { createNewElement, getNextElementIndex } from '../../model/templates/newElement'
import { getImageName } from './legacyImages'
import type { XmlElement } from './legacyXml'

/** Faces of the earlier designer are 360 wide, those of a watch 450. */
export const SCALE = 1.25
export const FACE_SIZE = 450

export type LegacyImport = {
  /** The addresses of the copied images by the names that `getImageName` gives. */
  images: Readonly<Record<string, string>>
  fontsInUse: BitmapFonts
  /** By the names that the imported face has for them. */
  fonts: Map<string, NamedFont>
  /** Once a group of the always-on mode has begun, all that follows is hidden in the normal one. */
  isAlwaysOn: boolean
}

export type NamedFont = { name: string; font: BitmapFont }

/** A tag, the element that it tells of, and where the coordinates of this one begin on the face. */
export type Tag = { face: LegacyImport; node: XmlElement; element: Element; offset: Point }

export function createElement<Template extends Element>(face: LegacyImport, template: Template): Template {
  return createNewElement(template, face.isAlwaysOn, getNextElementIndex(template.type))
}

/** The address of the tag's image. Empty for a file that is missing or broken. */
export function getImageAddress(face: LegacyImport, node: XmlElement): string {
  const address = getOwn(face.images, getImageName(node) ?? '')
  console.info('convert to OLZ resource:', address)
  return address ?? ''
}

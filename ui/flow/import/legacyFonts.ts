/*
 * Builds fonts whose characters are pictures and points texts at them. Fonts are kept on the
 * import's shared record under the name that the file uses, so texts that name the same font add
 * their characters to one font. The name that ends up in the document may differ from that key,
 * which is why the text gets the name from the font that was found.
 */
import type { BitmapGlyph } from '../../../share/types/projectDocument'
import { setFontStyleType } from '../../model/edits/fontUpdates'
import { toNumber } from './attributeValues'
import { getFontName } from './legacyImages'
import { getImageAddress, type LegacyImport, type NamedFont, SCALE, type Tag } from './legacyImport'
import { getChildren, type XmlElement } from './legacyXml'

/** Gives the text a font of pictures, one for each character. The height of the last one sets the font's size. */
export function readBitmapFont({ face, node, element }: Tag): void {
  const appearance = element.categories.textAppearance?.properties
  for (const child of getChildren(node)) {
    if (child.tagName !== 'character' || !appearance) {
      console.info('BitmapFont Tag is not implemented:', child.tagName)
      continue
    }
    const character = child.getAttribute('name')
    if (!character) {
      console.info('Please check attributeName')
      continue
    }
    // Looked up here and not before the loop, so a tag without a usable character registers no
    // empty font.
    const { name, font } = findFont(face, getFontName(node))
    const glyph = readGlyph(face, child)
    font.glyph[character] = glyph
    // Just the size is scaled, while the glyph keeps the width and height of the file.
    font.size = glyph.height * SCALE
    appearance.font.value = { type: 'bitmap', name, value: name }
    appearance.applyBitmapFontSize.value = true
    setFontStyleType(element.categories.style, 'bitmap')
  }
}

function readGlyph(face: LegacyImport, node: XmlElement): BitmapGlyph {
  for (const { name, value } of Array.from(node.attributes)) {
    if (!['name', 'filepath', 'width', 'height'].includes(name)) {
      console.info('BitmapFontCharacter Attribute is not implemented:', name, value)
    }
  }
  const [width = 0, height = 0] = ['width', 'height'].map(side => toNumber(node.getAttribute(side)))
  return { src: getImageAddress(face, node), width, height }
}

/** Texts of the open face may use a font of the same name, so a new one gets a free name. */
function findFont(face: LegacyImport, faceName: string): NamedFont {
  // The key is the name in the file, so a second text finds its font even if that was renamed.
  const known = face.fonts.get(faceName)
  if (known) {
    return known
  }
  const names = [...face.fonts.values()].map(({ name }) => name)
  let name = faceName
  // Names given during this import count as taken too, since the file may itself have a font
  // called "Digits 2". Numbering starts at 2: with "Digits" and "Digits 2" in use, the result is
  // "Digits 3".
  for (let number = 2; Object.hasOwn(face.fontsInUse, name) || names.includes(name); number++) {
    name = `${faceName} ${number}`
  }
  const font: NamedFont = { name, font: { size: 0, glyph: {} } }
  face.fonts.set(faceName, font)
  return font
}

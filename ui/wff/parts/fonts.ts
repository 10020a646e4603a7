/*
 * Turns a text's look into the XML around its content and sees to it that the document knows the
 * font named there. createStyledContent takes the font element from createFont and nests the
 * wrappers for effect, line and letter case inside it, with the content innermost. On the way the
 * shared context changes: files are noted as referenced resources, system fonts are recorded, and
 * bitmap fonts are declared under the root. A font that can't be found doesn't stop the
 * conversion, as a default font or a dummy glyph steps in.
 */
import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { BitmapGlyph } from '../../../share/types/projectDocument'
import { argbToHex } from '../../../share/util/colors'
import { toFixedNumber } from '../../../share/util/math'
import { getOwn } from '../../../share/util/objects'
import {
  getTextApplyBitmapFontSize,
  getTextEffect,
  getTextFont,
  getTextLetterCase,
  getTextLetterSpacing,
  getTextSize,
  getTextStyle,
} from '../../model/elements/elementAccessors'
import { DefaultFont } from '../../model/templates/properties'
import { findSystemFont } from '../../model/templates/systemFonts'
import { compareGlyphKeys } from '../../model/texts/glyphOrder'
import type { ConversionContext } from '../context'
import { addReferencedResource, pathToResourceId } from '../resources'
import type { Attributes } from '../vocabulary'
import {
  createAndAppendChildElement,
  createElement,
  findChildByTagName,
  getChildren,
  type XmlElement,
  type XmlNode,
} from '../xml'

/** Font and colour of a text. The font is the element's own or that of a style. */
export type TextLook = { font: string; color: RgbaColor }

const isBitmapFont = (element: Element): boolean => getTextFont(element).type === 'bitmap'

/** The content in its font, within the text's effect, line and letter case. Pictures of letters only know the last. */
export function createStyledContent(
  context: ConversionContext,
  element: Element,
  look: TextLook,
  content: XmlNode,
): XmlElement {
  const font = createFont(context, element, look)
  // The order is the nesting from the outside in: a shadowed, underlined, uppercase text becomes
  // Font, Shadow, Underline, Upper, content.
  const creators = isBitmapFont(element) ? [createLetterCase] : [createEffect, createLine, createLetterCase]
  const innermost = creators.reduce((parent, create) => createAndAppendChildElement(parent, element, create), font)
  innermost.appendChild(content)
  // The caller places the outermost element, not the one that received the content.
  return font
}

export function createFont(context: ConversionContext, element: Element, { font, color }: TextLook): XmlElement {
  const spacing = getTextLetterSpacing(element)
  // A size of 24.9 is cut to 24. A spacing of 5 is written as 0.05, and a spacing of 0 gives
  // undefined instead of a number.
  const attributes: Attributes = {
    size: Math.floor(getFontSize(context, element, font)),
    letterSpacing: spacing ? toFixedNumber(spacing / 100) : undefined,
  }
  if (isBitmapFont(element)) {
    // Using the font is what declares it, so a family name never goes out without its declaration.
    // Further calls for the same name change nothing.
    declareBitmapFont(context, font)
    return createElement('BitmapFont', { family: font, ...attributes, color: argbToHex(color) })
  }
  const { bold, italic } = getTextStyle(element)
  return createElement('Font', {
    family: addTrueTypeFont(context, font),
    ...attributes,
    weight: bold ? 'ULTRA_BOLD' : 'NORMAL',
    slant: italic ? 'ITALIC' : 'NORMAL',
    color: argbToHex(color),
  })
}

function getFontSize({ bitmapFonts }: ConversionContext, element: Element, font: string): number {
  // Here -1 means that the font sets no size. A font that the project doesn't know gives
  // undefined, and both fall back to the text's own size. A stored 0 would be kept.
  const ownSize = isBitmapFont(element) && getTextApplyBitmapFontSize(element) ? getOwn(bitmapFonts, font)?.size : -1
  return ownSize === undefined || ownSize === -1 ? getTextSize(element) : ownSize
}

/** Has the build pack the font's file. Gives the name under which the document uses it. */
function addTrueTypeFont(context: ConversionContext, font: string): string {
  // The name may be a system font's file or its value, so both are tried. The empty object keeps
  // the destructuring from failing when neither matches.
  const { file, value } = findSystemFont(font, 'file') ?? findSystemFont(font, 'value') ?? {}
  if (file && value) {
    // The document names the font by its value while the resource is a file, so the context keeps
    // the link between the two.
    context.systemFonts.set(value, file)
    addReferencedResource(context, 'font', file)
    return value
  }
  // From here on the name is taken as the path of a font file. An empty name or a file known to be
  // missing gives the default font.
  if (!font || context.missingFiles.has(font)) {
    return DefaultFont.value
  }
  // The watch's own font has no file.
  if (font !== DefaultFont.value) {
    addReferencedResource(context, 'font', font)
  }
  return pathToResourceId(font)
}

/** A document describes each of its bitmap fonts once, before everything that it shows. */
function declareBitmapFont(context: ConversionContext, name: string): void {
  const { root, bitmapFonts } = context
  const fonts = findChildByTagName(root, 'BitmapFonts') ?? root.appendChild(createElement('BitmapFonts'))
  // This check comes before the lookup, so an unknown font is also reported once, however many
  // texts use it.
  if (getChildren(fonts).some(font => font.getAttribute('name') === name)) {
    return
  }
  const known = getOwn(bitmapFonts, name)
  // There is no return here: an unknown font goes on without glyphs and ends up with the dummy, so
  // the family that the text names is still declared.
  if (!known) {
    context.leftOut.push(`the bitmap font "${name}", which the project doesn't have`)
  }
  const declaration = fonts.appendChild(createElement('BitmapFont', { name }))
  // Glyphs without a usable picture go before the count below, so a font whose files are all
  // missing gets the dummy too.
  const glyphs = Object.entries(known?.glyph ?? {}).filter(([, { src }]) => src && !context.missingFiles.has(src))
  for (const glyph of glyphs.toSorted(([a], [b]) => compareGlyphKeys(a, b))) {
    declaration.appendChild(createGlyph(context, glyph))
  }
  if (glyphs.length === 0) {
    // The watch refuses a font without a picture.
    const dummy = { name: '__BITMAP_FONT_WORD_DUMMY__', resource: '', width: 0, height: 0 }
    declaration.appendChild(createElement('Word', dummy))
  }
}

type Glyph = [text: string, picture: BitmapGlyph]

function createGlyph(context: ConversionContext, [name, { src, width, height }]: Glyph): XmlElement {
  addReferencedResource(context, 'image', src)
  // The key "7" becomes a Character, the key "AM" a Word.
  const tag = name.length === 1 ? 'Character' : 'Word'
  return createElement(tag, { name, resource: pathToResourceId(src), width, height })
}

/**
 * Gives undefined where the text needs no wrapper of this kind.
 */
type Creator = (element: Element) => XmlElement | undefined

const createEffect: Creator = element => {
  const effect = getTextEffect(element)
  const color = argbToHex(effect.color)
  switch (effect.type) {
    case 'shadow':
      return createElement('Shadow', { color, offsetX: effect.dx, offsetY: effect.dy, radius: effect.radius })
    case 'outline':
      return createElement('Outline', { color, width: effect.width })
    case 'glow':
      return createElement('OutGlow', { color, radius: effect.radius })
    default:
      // An effect type added without a case above fails to compile here.
      effect satisfies { type: 'none' }
      return undefined
  }
}

const createLine: Creator = element => {
  const { underline, strikeThrough } = getTextStyle(element)
  // A text that is both underlined and struck through gets the underline alone.
  if (underline) {
    return createElement('Underline')
  }
  return strikeThrough ? createElement('StrikeThrough') : undefined
}

const createLetterCase: Creator = element => {
  const letterCase = getTextLetterCase(element)
  if (letterCase === 'uppercase') {
    return createElement('Upper')
  }
  return letterCase === 'lowercase' ? createElement('Lower') : undefined
}

import type { Element } from '../../../share/types/element'
import type { BitmapFont, BitmapFonts } from '../../../share/types/projectDocument'
import type { Property } from '../../../share/types/property'
import type { FontInfo } from '../../../share/types/propertyValues'
import { getCategoryOf, getProperty } from '../../model/elements/elementProperties'
import { DefaultFont } from '../../model/templates/properties'
import { findSystemFont } from '../../model/templates/systemFonts'

/** Fonts that are found in the texts of a document. */
export type FontFindings = {
  /** Names of retired fonts that texts were shown in. */
  retired: Set<string>
  /** Fonts that texts kept themselves, under the names that they now have in the settings. */
  bitmapFonts: BitmapFonts
  isNameTaken: (name: string) => boolean
}

/** A typeface that an older version has brought along, and this one doesn't. */
export function isRetiredFont(font?: Partial<FontInfo>): font is FontInfo {
  const { type, value = '', name, file } = font ?? {}
  return type === 'system' && !!name && !!file && !findSystemFont(file) && !findSystemFont(value, 'value')
}

/** The new font's height is measured when a text on a curve needs it. */
export function getReplacement({ file: _file, height: _height, ...font }: FontInfo): FontInfo {
  return { ...font, ...DefaultFont }
}

/** Changes the given element. */
export function updateFonts(element: Element, findings: FontFindings): void {
  for (const name of ['font', 'ttf']) {
    const property = getProperty(element, 'textAppearance', name)
    const font = property?.value as FontInfo | undefined
    if (property && isRetiredFont(font)) {
      property.value = getReplacement(font)
      if (name === 'font') {
        findings.retired.add(font.name)
      }
    }
  }
  moveBitmapFont(element, findings)
}

/** A font that isn't shown comes along too when it has pictures: the designer can turn back to it. */
function moveBitmapFont(element: Element, { bitmapFonts, isNameTaken }: FontFindings): void {
  const appearance = getCategoryOf(element, 'textAppearance')?.properties as Record<string, Property> | undefined
  const kept = appearance?.bitmapFont?.value as (BitmapFont & { applySize?: boolean }) | undefined
  if (!appearance || appearance.applyBitmapFontSize || !kept?.glyph) {
    return
  }
  delete appearance.bitmapFont
  const isShown = (appearance.font?.value as FontInfo | undefined)?.type === 'bitmap'
  if (!isShown && !Object.keys(kept.glyph).length) {
    return
  }
  const name = getFreeName(candidate => isNameTaken(candidate) || Object.hasOwn(bitmapFonts, candidate))
  const reference: FontInfo = { type: 'bitmap', name, value: name }
  bitmapFonts[name] = kept
  appearance.bitmapFont = { value: reference }
  appearance.applyBitmapFontSize = { value: kept.applySize ?? true }
  if (isShown) {
    appearance.font = { value: { ...reference, file: '' } }
  }
}

function getFreeName(isTaken: (name: string) => boolean): string {
  let number = 0
  while (isTaken(`bitmapFont_${number}`)) {
    number++
  }
  return `bitmapFont_${number}`
}

import type { StyleCategory, TextAppearanceCategory } from '../../share/types/category'
import type { Element } from '../../share/types/element'
import type { PropertyUpdateInfo } from '../../share/types/property'
import type { FontInfo, FontType } from '../../share/types/propertyValues'
import { calculateCurvedText, isCurvedText } from './circularElements'
import { updateBound } from './containerBounds'
import { getFontHeight } from './derivedAccessors'
import { getTextFont, getTextSize, getTextValue } from './elementAccessors'
import { isElementText } from './elementTypes'
import { updatePropertyInfo } from './propertyUpdates'
import { getElement, getParent } from './sceneLookup'
import {
  calculateFontHeight,
  getComputedFontMetrics,
  getCurvedTextMaxHeight,
  getFontFamily,
  getMaxCurvedTextSize,
  makeCssFontString,
} from './textMeasurement'

/** The height that the font of the text has at a size. */
export function calculateFontHeightWithSize(text: Element, size: number): number {
  const font = getTextFont(text)
  return font.type === 'bitmap'
    ? size
    : calculateFontHeight(getComputedFontMetrics(getTextValue(text), makeCssFontString(size, getFontFamily(font))))
}

export function updateFontHeight(text: Element): void {
  const font = text.categories.textAppearance?.properties.font
  const height = font && calculateFontHeightWithSize(text, getTextSize(text))
  if (font && font.value.height !== height) {
    font.value = { ...font.value, height }
  }
}

export function setFontStyleType(styleCategory: StyleCategory | undefined, fontType: FontType): void {
  if (styleCategory?.styleType) {
    styleCategory.styleType = fontType === 'bitmap' ? 'bitmapFonts' : 'ttfs'
  }
}

/** A curved text takes the largest size that its ellipse has room for. */
export function updateTextSize(root: Element, info: PropertyUpdateInfo): void {
  const text = getElement(root, info.id)
  if (!isElementText(text)) {
    return
  }
  const isTooTall =
    isCurvedText(text) && getCurvedTextMaxHeight(text) < calculateFontHeightWithSize(text, info.propValue as number)
  updatePropertyInfo(root, isTooTall ? { ...info, propValue: getMaxCurvedTextSize(text) } : info)
  followFont(root, text)
}

/**
 * Fonts are of two families: bitmap fonts and TrueType fonts. Choosing a family alone, without a font, brings back
 * the font that was last used in it.
 */
export function updateFont(root: Element, info: PropertyUpdateInfo): void {
  const text = getElement(root, info.id)
  const appearance = text.categories.textAppearance?.properties
  if (!isElementText(text) || !appearance) {
    return
  }
  const next = withoutHeight(info.propValue as FontInfo)
  const current = { ...appearance.font.value }
  const isBitmap = next.type === 'bitmap'
  setFontStyleType(text.categories.style, next.type)
  if (isBitmap !== (current.type === 'bitmap')) {
    appearance[isBitmap ? 'ttf' : 'bitmapFont'].value = current
    const styles = text.categories.style?.properties[isBitmap ? 'bitmapFonts' : 'ttfs']
    appearance.referenceInfo.value = styles?.savedStyleIndex ?? 0
  }
  const remembered = appearance[isBitmap ? 'bitmapFont' : 'ttf']
  if (isBitmap ? next.name : next.value) {
    remembered.value = next
  }
  updatePropertyInfo(root, { ...info, propValue: withoutHeight(remembered.value) })
  followFont(root, text)
}

/** A curved text is centred, in a TrueType font, without lines, and fits its ellipse. */
export function updateCurvedTextEnabled(root: Element, info: PropertyUpdateInfo): void {
  const text = getElement(root, info.id)
  const appearance = text.categories.textAppearance?.properties
  if (!isElementText(text) || !appearance) {
    return
  }
  if (info.propValue) {
    prepareForCurve(text, appearance)
    calculateCurvedText(text)
  }
  updatePropertyInfo(root, info)
}

function prepareForCurve(text: Element, appearance: TextAppearanceCategory['properties']): void {
  if (appearance.font.value.type === 'bitmap') {
    appearance.font.value = { ...appearance.ttf.value }
  }
  appearance.textAlign.value = 'center'
  appearance.style.value = { ...appearance.style.value, underline: false, strikeThrough: false }
  if (!appearance.font.value.height) {
    updateFontHeight(text)
  }
  if (getCurvedTextMaxHeight(text) < getFontHeight(text)) {
    appearance.textSize.value = getMaxCurvedTextSize(text)
    updateFontHeight(text)
  }
}

/** A curved text's band is as thick as its font is high, so its box and the containers above it follow. */
function followFont(root: Element, text: Element): void {
  updateFontHeight(text)
  if (isCurvedText(text)) {
    calculateCurvedText(text)
    updateBound(getParent(root, text.id), root)
  }
}

function withoutHeight({ height: _height, ...font }: FontInfo): FontInfo {
  return font
}

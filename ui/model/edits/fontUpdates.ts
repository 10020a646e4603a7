import type { StyleCategory, TextAppearanceCategory } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import type { FontInfo, FontType } from '../../../share/types/propertyValues'
import { getFontHeight } from '../elements/derivedAccessors'
import { isElementText } from '../elements/elementTypes'
import { updateBounds } from '../geometry/circularElements'
import { updateBound } from '../geometry/containerBounds'
import { isCurvedText } from '../geometry/rings'
import { showSavedStyle } from '../styles/elementStyles'
import { updateFontHeight } from '../texts/fontHeight'
import { getCurvedTextMaxHeight, getMaxCurvedTextSize } from '../texts/textMeasurement'
import { getElement, getParent } from '../tree/sceneLookup'
import { updatePropertyInfo } from './propertyUpdates'

type TextAppearance = TextAppearanceCategory['properties']

export function setFontStyleType(styleCategory: StyleCategory | undefined, fontType: FontType): void {
  if (styleCategory?.styleType) {
    styleCategory.styleType = fontType === 'bitmap' ? 'bitmapFonts' : 'ttfs'
  }
}

export function updateTextSize(root: Element, info: PropertyUpdateInfo<'textAppearance', 'textSize'>): void {
  const text = getElement(root, info.id)
  if (isElementText(text)) {
    updatePropertyInfo(root, info)
    followFont(root, text)
  }
}

/**
 * Fonts are of two families: bitmap fonts and TrueType fonts. Choosing a family alone, without a font, brings back
 * the font that was last used in it.
 */
export function updateFont(root: Element, info: PropertyUpdateInfo<'textAppearance', 'font'>): void {
  const text = getElement(root, info.id)
  const appearance = text.categories.textAppearance?.properties
  if (isElementText(text) && appearance) {
    updatePropertyInfo(root, { ...info, propValue: chooseFont(text, appearance, info.propValue) })
    followFont(root, text)
  }
}

/** Curves a text, which then is centred, in a TrueType font, without lines, or makes it straight again. */
export function updateCurvedTextEnabled(root: Element, info: PropertyUpdateInfo<'curvedText', 'enabled'>): void {
  const text = getElement(root, info.id)
  const appearance = text.categories.textAppearance?.properties
  if (!isElementText(text) || !appearance) {
    return
  }
  if (info.propValue) {
    if (appearance.font.value.type === 'bitmap') {
      appearance.font.value = chooseFont(text, appearance, appearance.ttf.value)
    }
    appearance.textAlign.value = 'center'
    appearance.style.value = { ...appearance.style.value, underline: false, strikeThrough: false }
  }
  updatePropertyInfo(root, info)
  followFont(root, text)
}

/** Remembers the fonts of both families, and gives the one to use. */
function chooseFont(text: Element, appearance: TextAppearance, asked: FontInfo): FontInfo {
  const next = withoutHeight(asked)
  const isBitmap = next.type === 'bitmap'
  setFontStyleType(text.categories.style, next.type)
  if (isBitmap !== (appearance.font.value.type === 'bitmap')) {
    appearance[isBitmap ? 'ttf' : 'bitmapFont'].value = { ...appearance.font.value }
    showSavedStyle(text)
  }
  const remembered = appearance[isBitmap ? 'bitmapFont' : 'ttf']
  if (isBitmap ? next.name : next.value) {
    remembered.value = next
  }
  return withoutHeight(remembered.value)
}

/**
 * A curved text's band is as thick as its font is high, and its ellipse has room for half of its shorter side. So the
 * size may shrink, and the box and the containers above it follow.
 */
function followFont(root: Element, text: Element): void {
  updateFontHeight(text)
  if (!isCurvedText(text)) {
    return
  }
  const size = text.categories.textAppearance?.properties.textSize
  if (size && getCurvedTextMaxHeight(text) < getFontHeight(text)) {
    size.value = getMaxCurvedTextSize(text)
    updateFontHeight(text)
  }
  updateBounds(text)
  updateBound(getParent(root, text.id), root)
}

function withoutHeight({ height: _height, ...font }: FontInfo): FontInfo {
  return font
}

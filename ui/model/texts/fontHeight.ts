/*
 * Works out how high a text's font is and stores it with the font. A bitmap font is as high as its
 * size; others are measured.
 */
import type { Element } from '../../../share/types/element'
import { getTextFont, getTextSize } from '../elements/elementAccessors'
import { getFontFamily, measureFontHeight } from './textMeasurement'

/** The height of the text's font at a size. */
export function calculateFontHeightWithSize(text: Element, size: number): number {
  const font = getTextFont(text)
  return font.type === 'bitmap' ? size : measureFontHeight(size, getFontFamily(font))
}

/**
 * Call it after the font or size has changed. An element without a text appearance is left alone,
 * and an unchanged height writes nothing.
 */
export function updateFontHeight(text: Element): void {
  const font = text.categories.textAppearance?.properties.font
  const height = font && calculateFontHeightWithSize(text, getTextSize(text))
  if (font && font.value.height !== height) {
    font.value = { ...font.value, height }
  }
}

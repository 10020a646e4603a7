import type { Element } from '../../../share/types/element'
import type { FontInfo } from '../../../share/types/propertyValues'
import { memoize } from '../../../share/util/memoize'
import { getCurvedTextHeight, getCurvedTextWidth, getTextFont } from '../elements/elementAccessors'
import { modelServices } from '../services'

// Without a drawing surface every size is 0 and texts stay as they are.

export const ELLIPSIS = '... '

export const makeCssFontString = memoize((size: number, family: string) => `${size}px ${quoteFamily(family)}`)

/** The name of a font as style sheets take it. The file that it comes from may have quotes in its name. */
export const quoteFamily = (family: string): string => `"${family.replace(/["\\]/g, '\\$&')}"`

/**
 * The name under which the page knows the font. Those of the project have a prefix, since the page has fonts of its own,
 * such as "Roboto". A custom font's `value` is only the path of its file.
 */
export function getFontFamily({ type, value, name }: FontInfo): string {
  if (type === 'system') {
    return value
  }
  return type === 'custom' ? `project ${name}` : name
}

export const getComputedTextWidth = (text: string, cssFont: string): number =>
  modelServices.measureText(text, cssFont)?.width ?? 0

/** The height from the lowest to the highest point that letters of the font can reach, so one letter tells it. */
export function measureFontHeight(size: number, family: string): number {
  const metrics = modelServices.measureText('x', makeCssFontString(size, family))
  return metrics ? metrics.fontBoundingBoxAscent + metrics.fontBoundingBoxDescent : 0
}

export const getEllipsisWidth = (size: number, family: string): number =>
  getComputedTextWidth(ELLIPSIS, makeCssFontString(size, family))

/** Divides a text into letters as people see them: an emoji and a letter with its accents are one each. */
const letters = new Intl.Segmenter()

/** Cuts the text so that it fits the width in the font. One character always stays. */
export function getEllipsizedText(text: string, maxWidth: number, cssFont: string): string {
  const fits = (shown: string) => getComputedTextWidth(shown, cssFont) <= maxWidth
  if (fits(text)) {
    return text
  }
  const characters = Array.from(letters.segment(text), ({ segment }) => segment)
  const cut = (length: number) => characters.slice(0, length).join('') + ELLIPSIS
  let [kept, tooMany] = [1, characters.length]
  while (tooMany - kept > 1) {
    const middle = Math.floor((kept + tooMany) / 2)
    if (fits(cut(middle))) {
      kept = middle
    } else {
      tooMany = middle
    }
  }
  return cut(kept)
}

/** The size up to `high` at which the font is as high as `maxHeight` at most, to the nearest whole number. */
export function getTextSizeForHeight(family: string, maxHeight: number, low: number, high: number): number {
  const measureHeight = (size: number) => measureFontHeight(size, family)
  let [fitting, tooTall] = [low, high]
  while (measureHeight(tooTall) > maxHeight) {
    const middle = (fitting + tooTall) / 2
    const size = Math.round(middle)
    if (size === Math.round(fitting) || size === Math.round(tooTall)) {
      return size
    }
    if (measureHeight(middle) >= maxHeight) {
      tooTall = middle
    } else {
      fitting = middle
    }
  }
  return Math.round(tooTall)
}

/** A curved text must not be taller than half of its ellipse. */
export const getCurvedTextMaxHeight = (text: Element): number =>
  Math.min(getCurvedTextWidth(text), getCurvedTextHeight(text)) / 2

export function getMaxCurvedTextSize(text: Element): number {
  const maxHeight = getCurvedTextMaxHeight(text)
  return getTextSizeForHeight(getFontFamily(getTextFont(text)), maxHeight, 1, maxHeight)
}

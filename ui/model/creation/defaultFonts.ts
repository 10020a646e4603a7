import type { Element } from '../../../share/types/element'
import type { FontInfo } from '../../../share/types/propertyValues'

/** The fonts that new texts of a project start with. */
export type DefaultFonts = { ttf: FontInfo; bitmap: FontInfo }

export function setDefaultFont(element: Element, fonts: DefaultFonts): void {
  const appearance = element.categories.textAppearance?.properties
  if (appearance) {
    appearance.font.value = { ...fonts.ttf }
    appearance.bitmapFont.value = { ...fonts.bitmap }
  }
}

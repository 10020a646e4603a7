import { loadable } from './files'

/** Never shown. Tests and commands have none. */
const surface = typeof document === 'undefined' ? undefined : document.createElement('canvas').getContext('2d')

/** Measures a text as the page would draw it. */
export function measureText(text: string, cssFont: string): TextMetrics | undefined {
  if (surface) {
    surface.font = cssFont
  }
  return surface?.measureText(text)
}

/** Loads a font of the project; false when the page can't use it. Other windows than the main one need it as well. */
export async function loadFont(name: string, address: string, page: Document = document): Promise<boolean> {
  if ([...page.fonts].some(({ family }) => family === name)) {
    return true
  }
  try {
    page.fonts.add(await new FontFace(name, `url("${loadable(address)}")`).load())
    return true
  } catch (error) {
    console.error(`failed to load font "${name}":`, error)
    return false
  }
}

/**
 * Loads the fonts of the style sheets. The page would only start when a text needs one, and would measure the text
 * in another font until it is there.
 */
export function loadFonts(): Promise<unknown> {
  return Promise.allSettled([...document.fonts].map(font => font.load()))
}

import { loadable } from './files'

/** Never shown; tests and commands have no canvas. */
const surface = typeof document === 'undefined' ? undefined : document.createElement('canvas').getContext('2d')

/** Single letters by font. They are asked for again and again, since they tell how high a font is. */
const letters = new Map<string, TextMetrics>()
const MAX_LETTERS = 2000
if (surface) {
  // The page measures another font until the right one has come.
  document.fonts.addEventListener('loadingdone', () => letters.clear())
}

/** Measures a text as the page would draw it. */
export function measureText(text: string, cssFont: string): TextMetrics | undefined {
  if (!surface) {
    return undefined
  }
  const key = `${text} ${cssFont}`
  const known = text.length === 1 ? letters.get(key) : undefined
  if (known) {
    return known
  }
  surface.font = cssFont
  const metrics = surface.measureText(text)
  if (text.length === 1) {
    if (letters.size >= MAX_LETTERS) {
      letters.clear()
    }
    letters.set(key, metrics)
  }
  return metrics
}

/** The file of each font: another project can have another font of the same name. */
const addresses = new WeakMap<FontFace, string>()

/** Loads a font of the project; false when the page can't use it. Other windows than the main one need it as well. */
export async function loadFont(family: string, address: string, page: Document = document): Promise<boolean> {
  // A font made in the main window would not make another page draw its texts again once it is there.
  const { FontFace } = page.defaultView ?? globalThis
  const font = new FontFace(family, `url("${loadable(address)}")`)
  // The page quotes some names of fonts.
  const known = [...page.fonts].filter(one => one.family === font.family)
  const same = known.find(one => addresses.get(one) === address)
  try {
    if (same) {
      // Another face in the same window can have asked for the font just now.
      await same.loaded
      return true
    }
    addresses.set(font, address)
    page.fonts.add(font)
    await font.load()
    for (const replaced of known) {
      page.fonts.delete(replaced)
    }
    letters.clear()
    return true
  } catch (error) {
    page.fonts.delete(font)
    console.error(`failed to load font "${family}":`, error)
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

/** Never shown. Tests and commands have none. */
const surface = typeof document === 'undefined' ? undefined : document.createElement('canvas').getContext('2d')

/** Measures a text as the page would draw it. */
export function measureText(text: string, cssFont: string): TextMetrics | undefined {
  if (surface) {
    surface.font = cssFont
  }
  return surface?.measureText(text)
}

/**
 * Loads the fonts of the style sheets. The page would only start when a text needs one, and would measure the text
 * in another font until it is there.
 */
export function loadFonts(): Promise<unknown> {
  return Promise.allSettled([...document.fonts].map(font => font.load()))
}

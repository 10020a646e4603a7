/** One surface off the screen for all measurements. */
const surface = document.createDocumentFragment().appendChild(document.createElement('canvas')).getContext('2d')

/** Measures a text as the page would draw it. */
export function measureText(text: string, cssFont: string): TextMetrics | undefined {
  if (surface) surface.font = cssFont
  return surface?.measureText(text)
}

import type { BitmapFont } from '../../../share/types/projectDocument'
import type { TextAlign } from '../../../share/types/propertyValues'
import { compareGlyphKeys } from '../../model/texts/glyphOrder'

/** One picture of a bitmap font, and where it stands. */
export type PlacedGlyph = { key: string; src: string; x: number; width: number; at: number }
/** `end` is where the text was cut off, when it was. */
type GlyphLine = { glyphs: PlacedGlyph[]; x: number; end?: number }

type LineOptions = {
  size: number
  /** The width of the box. */
  width: number
  align: TextAlign
  /** Pixels that the dots take at the end of a cut text; undefined when the text is never cut. */
  ellipsisWidth?: number
}

/** A character without a picture takes no room. */
export function placeGlyphs(text: string, font: BitmapFont, options: LineOptions): GlyphLine {
  const { size, width, align, ellipsisWidth } = options
  const glyphs: PlacedGlyph[] = []
  let x = 0
  for (const { key, at } of splitIntoGlyphs(text, font)) {
    const { src = '', width = 0, height = 0 } = font.glyph[key] ?? {}
    const glyphWidth = height ? (size * width) / height : 0
    glyphs.push({ key, src, x, width: glyphWidth, at })
    x += glyphWidth
  }
  if (ellipsisWidth !== undefined && x > width) {
    const kept = glyphs.filter(glyph => glyph.x + glyph.width <= width - ellipsisWidth)
    const last = kept.at(-1)
    return { glyphs: kept, x: 0, end: last ? last.x + last.width : 0 }
  }
  return { glyphs, x: { start: 0, center: (width - x) / 2, end: width - x }[align] ?? (width - x) / 2 }
}

/** The longest keys go first, wherever they stand: "101" is "10" and "1", not three digits. */
export function splitIntoGlyphs(text: string, { glyph }: BitmapFont): { key: string; at: number }[] {
  const keys = Object.keys(glyph)
    .filter(key => key && glyph[key]?.src)
    .sort(compareGlyphKeys)
  const found = new Map<number, string>()
  const taken = new Set<number>()
  for (const key of keys) {
    for (let at = text.indexOf(key); at >= 0; at = text.indexOf(key, at + key.length)) {
      const places = Array.from({ length: key.length }, (_, index) => at + index)
      if (!places.some(place => taken.has(place))) {
        found.set(at, key)
        for (const place of places) {
          taken.add(place)
        }
      }
    }
  }
  return [...found].sort(([a], [b]) => a - b).map(([at, key]) => ({ key, at }))
}

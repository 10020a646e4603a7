import { Environment } from '../../../share/constant/environment'
import type { NamedPath } from '../../../share/types/propertyValues'
import { loadable } from '../../desktop/files'
import { type ImageSize, readImageSize } from '../../desktop/images'
import { getComingBitmapFont } from '../../flow/editing/importFonts'
import type { RootState } from '../../store/rootReducer'
import { getBitmapFont } from '../../store/select/settings'
import { EmptyBitmapFont, type NewGlyph } from '../../store/setting'

/** `ts` is the time of its last change: a file can be replaced under the same name. */
export type Glyph = NewGlyph & { ts: number }
/** A bitmap font while it is edited. One that is new has no `id` before it is saved. */
export type FontDraft = { id: string; size: number; glyph: Readonly<Record<string, Glyph>> }

export function readDraft(state: RootState, id: string): FontDraft {
  const ts = Date.now()
  const coming = id ? getComingBitmapFont(id) : undefined
  if (coming) {
    const glyphs = Object.entries(coming.glyph).map(([key, glyph]) => [key, { ...glyph, ts }])
    return { ...coming, glyph: Object.fromEntries(glyphs) }
  }
  const stored = id ? getBitmapFont(id)(state) : undefined
  const glyphs = Object.entries(stored?.glyph ?? {}).map(([key, { src, width, height }]) => [
    key,
    { copied: true, path: '', url: src, width, height, ts },
  ])
  return { id, size: stored?.size ?? EmptyBitmapFont.size, glyph: Object.fromEntries(glyphs) }
}

const NEW_GLYPH: Glyph = { copied: false, path: '', url: '', width: 0, height: 0, ts: 0 }

/** Without a file, the text only gets its row. */
export const addGlyph = (font: FontDraft, key: string, path = ''): FontDraft => ({
  ...font,
  glyph: {
    ...font.glyph,
    [key]: path ? { ...NEW_GLYPH, path, url: makeUrl(path), ts: Date.now() } : NEW_GLYPH,
  },
})

export const removeGlyph = (font: FontDraft, key: string): FontDraft => ({
  ...font,
  glyph: Object.fromEntries(Object.entries(font.glyph).filter(([other]) => other !== key)),
})

/** The letter of a drive keeps its colon. */
export const makeUrl = (path: string): string =>
  `file://${path
    .replaceAll('\\', '/')
    .split('/')
    .map(part => (/[a-z]:/i.test(part) ? part : encodeURIComponent(part)))
    .join('/')}`

/** The address of the picture for the page, as the file is at that time. Nothing for a text that has none. */
export function getPictureAddress({ path, url, ts }: Glyph): string | undefined {
  const address = path ? `file://${path}` : url
  return address ? `${loadable(address)}?${ts}` : undefined
}

/** Whether the page can draw the file. */
export async function isPicture({ path }: NamedPath): Promise<boolean> {
  try {
    const { naturalWidth, naturalHeight } = await readImageSize(`file://${path}`)
    return naturalWidth > 0 && naturalHeight > 0
  } catch {
    return false
  }
}

/** A picture that is too large gets smaller on its way into the project. */
export function calculateImageHeight({ naturalWidth, naturalHeight }: ImageSize): number {
  const { MAX_IMAGE_SIZE } = Environment
  if (Math.max(naturalWidth, naturalHeight) <= MAX_IMAGE_SIZE) {
    return naturalHeight
  }
  return naturalHeight >= naturalWidth ? MAX_IMAGE_SIZE : Math.round((MAX_IMAGE_SIZE / naturalWidth) * naturalHeight)
}

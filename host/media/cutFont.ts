import { readFile } from 'node:fs/promises'
import { memoize } from '../../share/util/memoize'
import { getVersionKey } from './versionKey'

/** Bytes up to which the page can as well take the whole font. */
const SMALL = 1 << 20
/** The colours of letters and the distances between some of them, which would get lost. */
const LOST_TABLES = /CBDT|COLR|kern|sbix/
const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, index) => index + 32))
const MAX_FONTS = 100

/** The font with few more than these letters. Nothing when it has to stay whole. */
export async function cutFont(file: string, letters: string) {
  // The browser joins letters with their accents, or takes them apart, as the font has them.
  const all = new Set(ASCII + letters + letters.normalize('NFC') + letters.normalize('NFKD'))
  return cut(file, await getVersionKey(file), [...all].sort().join(''))
}

const cut = memoize(async (file: string, _version: string, letters: string) => {
  const font = await readFile(file)
  const tables = font.toString('latin1', 12, 12 + 16 * font.readUInt16BE(4))
  if (font.length <= SMALL || LOST_TABLES.test(tables)) {
    return undefined
  }
  const { default: subsetFont } = await import('subset-font')
  return new Uint8Array(await subsetFont(font, letters))
}, MAX_FONTS)

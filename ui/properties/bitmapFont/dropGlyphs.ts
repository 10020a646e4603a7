import type { NamedPath } from '../../../share/types/propertyValues'
import { isDefined } from '../../../share/util/lists'
import { runSomeAtOnce } from '../../../share/util/someAtOnce'
import { checkFiles } from '../../desktop/fileSelector'
import { pathOf } from '../../desktop/files'
import { addGlyph, type FontDraft, isPicture } from './fontDraft'

type DropResult = {
  /** Each picture by the text that it stands for. */
  pictures: [key: string, path: string][]
  /** Names of files that can't be drawn. */
  invalid: string[]
}

/** A file is for the text that it is named after. */
export async function readDroppedGlyphs(dropped: readonly File[]): Promise<DropResult> {
  const named = await Promise.all(dropped.map(async file => ({ name: file.name, path: await pathOf(file) })))
  const images = checkFiles('image', named.map(({ path }) => path).filter(isDefined)).files
  const others = named.filter(({ path }) => !images.some(image => image.path === path))
  const areDrawable = await runSomeAtOnce(images, isPicture)
  const getKey = ({ name }: NamedPath) => name.replace(/\.[^.]*$/, '')
  return {
    pictures: images.filter((_, index) => areDrawable[index]).map(image => [getKey(image), image.path]),
    invalid: [...others.map(({ name }) => name), ...images.filter((_, index) => !areDrawable[index]).map(getKey)],
  }
}

/** Texts that have no row yet get their pictures at once; `taken` is for the designer to decide. */
export function takeDroppedGlyphs(font: FontDraft, { pictures }: DropResult) {
  const taken = pictures.filter(([key]) => Object.hasOwn(font.glyph, key))
  const added = pictures.filter(([key]) => !Object.hasOwn(font.glyph, key))
  return { font: addAll(font, added), taken }
}

export const addAll = (font: FontDraft, pictures: DropResult['pictures']): FontDraft =>
  pictures.reduce((latest, [key, path]) => addGlyph(latest, key, path), font)

const list = (names: readonly string[]) => names.map(name => `'${name}'`).join(', ')

export const describeInvalid = (names: readonly string[]): string =>
  `${list(names)} ${names.length > 1 ? 'are' : 'is'} invalid or unsupported.`
export const describeTaken = (keys: readonly string[]): string =>
  `${list(keys)} already ${keys.length > 1 ? 'exist' : 'exists'}. Do you want to replace it?`

import type { FontInfo } from '../../../share/types/propertyValues'
import type { Entry } from '../../controls/list/options'
import { SystemFonts, TrueTypeFonts } from '../../model/templates/systemFonts'
import { getFontFamily, quoteFamily } from '../../model/texts/textMeasurement'
import { createDocumentSelector } from '../../store/createDocumentSelector'
import type { RootState } from '../../store/rootReducer'
import { getBitmapFontIds, getCustomFonts, getDefaultTrueTypeFont } from '../../store/select/settings'
import { getBitmapFontIdValuesInUse, getTrueTypeFontIdValuesInUse } from '../../store/select/textValues'

/** No font has a blank name. */
export const ADD_FONT_VALUE = ' '
const [WATCH_FONT] = SystemFonts

/** The fonts to choose from. `customValue` marks those that something on the face uses. */
export const getFontOptions = createDocumentSelector(
  [getCustomFonts, getTrueTypeFontIdValuesInUse],
  (customFonts, used): Entry<string>[] => [
    { label: 'Add Font', value: ADD_FONT_VALUE },
    { label: 'Sync', options: [{ label: WATCH_FONT?.name ?? '', value: WATCH_FONT?.value ?? '' }] },
    {
      label: 'Custom',
      options: customFonts.map(({ name, value }) => ({ label: name, value, customValue: used.includes(value) })),
    },
    { label: 'System', options: TrueTypeFonts.map(({ name }) => ({ label: name, value: name })) },
  ],
)

export const getBitmapFontOptions = createDocumentSelector(
  [getBitmapFontIds, getBitmapFontIdValuesInUse],
  (names, used): Entry<string>[] => [
    { label: 'Add Bitmap Font', value: ADD_FONT_VALUE },
    {
      label: 'Bitmap font',
      options: names.map(name => ({ label: name, value: name, customValue: used.includes(name) })),
    },
  ],
)

/** A font of the application, or else one of the project. */
export const findFont = (state: RootState, value: string): FontInfo | undefined =>
  [...SystemFonts, ...getCustomFonts(state)].find(font => font.value === value)

/** The page tells fonts apart by their names, and ignores the case of these. */
export function isFontNameTaken(state: RootState, name: string): boolean {
  const wanted = name.toLowerCase()
  return [...SystemFonts, ...getCustomFonts(state)].some(font =>
    [font.name, font.type === 'system' ? font.value : ''].some(one => one.toLowerCase() === wanted),
  )
}

/** The face in which a font's own name stands. The watch's font has none here. */
export const getNameFace = (font: FontInfo | undefined): string | undefined =>
  font && font.value !== WATCH_FONT?.value ? quoteFamily(getFontFamily(font)) : undefined

/** Whether nothing needs the font any more. */
export const isFontDeletable = (state: RootState, value: string): boolean =>
  getCustomFonts(state).some(font => font.value === value) &&
  !getTrueTypeFontIdValuesInUse(state).includes(value) &&
  getDefaultTrueTypeFont(state).value !== value

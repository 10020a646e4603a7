/*
 * Lists the fonts known to the application and finds one by its file, value or name. Both lists
 * are deeply frozen, so a font has to be copied before it is changed.
 */
import type { FontInfo } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { DefaultFont } from './properties'

const NAMES = [
  'AnonymousPro-Bold',
  'AnonymousPro-Regular',
  'Fredoka-Light',
  'Fredoka-Medium',
  'Fredoka-Regular',
  'Fredoka-SemiBold',
  'Montserrat-Bold',
  'Montserrat-Light',
  'Montserrat-Medium',
  'Montserrat-Regular',
  'Oswald-Bold',
  'Oswald-Light',
  'Oswald-Medium',
  'Oswald-Regular',
  'PaletteMosaic-Regular',
  'Roboto-Black',
  'Roboto-Bold',
  'Roboto-Light',
  'Roboto-Medium',
  'Roboto-Regular',
  'Rubik-Bold',
  'Rubik-Light',
  'Rubik-Medium',
  'Rubik-Regular',
  'ShareTechMono-Regular',
  'SplineSansMono-Bold',
  'SplineSansMono-Light',
  'SplineSansMono-Medium',
  'SplineSansMono-Regular',
  'SplineSansMono-SemiBold',
]

/** The fonts that ship with the application. */
export const TrueTypeFonts: readonly FontInfo[] = deepFreeze(
  NAMES.map(name => ({ type: 'system', name, value: name, file: `${name}.ttf` })),
)
/** The watch's own font, which has no file, and those that ship with the application. */
export const SystemFonts: readonly FontInfo[] = deepFreeze([DefaultFont, ...TrueTypeFonts])

/**
 * Searches by file name unless told otherwise: "Roboto-Bold.ttf" is found by default,
 * "Roboto-Bold" only by `value` or `name`. The watch's own font has no file, so it needs one of
 * those two as well. An unknown key gives undefined.
 */
export const findSystemFont = (key: string, field: 'file' | 'value' | 'name' = 'file'): FontInfo | undefined =>
  SystemFonts.find(font => font[field] === key)

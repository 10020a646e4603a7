/*
 * Reads the theme colours of the face from the state and works out which colour an element shows
 * under them. The selectors for the sets and the default index all go through getThemeColors, so
 * they read the same present face. getThemeColor takes no state: its caller passes the theme, a
 * colour and an element's settings, such as those from getThemeColorInfo.
 */
import type { ColorPart, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { ThemeColorUse } from '../../../share/types/propertyValues'
import type { ThemeColorSet, ThemeColors } from '../../../share/types/styleGroup'
import { ColorWhite, colorToHex, isEqualRgba, multiplyColor } from '../../../share/util/colors'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import * as shown from '../watchface/shownStyleGroups'
import { selectAllValues, selectValues } from './selectedValues'

export const getThemeColors = (state: RootState): ThemeColors => state.watchface.present.themeColor
export const getThemeColorList = (state: RootState): readonly ThemeColorSet[] => getThemeColors(state).themeColorList
export const getThemeColorCount = (state: RootState): number => getThemeColorList(state).length
export const getDefaultThemeColorIndex = (state: RootState): number | undefined =>
  getThemeColors(state).defaultThemeColorIndex
/**
 * White stands in when there are no sets or the last set has no colours.
 */
export const getLastThemeColor = (state: RootState): RgbaColor =>
  getThemeColorList(state).at(-1)?.colors[0] ?? ColorWhite

/** The theme-colour settings of an element's fill or outline. */
export const getThemeColorInfo = (element: Element, part: ColorPart = 'color'): ThemeColorUse | undefined =>
  part === 'stroke' ? element.categories.stroke?.properties.themeColorInfo.value : element

export const getApplyThemeColorValues = selectAllValues(({ applyThemeColor }) => applyThemeColor ?? false)
/**
 * The type is an index into the colours of a set, so an element without one counts as using the
 * first colour.
 */
export const getApplyThemeColorTypeValues = selectAllValues(({ applyThemeColorType }) => applyThemeColorType ?? 0)
export const getStrokeThemeColors = selectValues(element => getThemeColorInfo(element, 'stroke'))

/** Whether an element of the face follows the theme colours. */
export const isThemeColorApplied = (state: RootState): boolean => shown.isThemeColorApplied(state.watchface.present)

/** The sets with each of their colours once. */
export const getCombinedThemeColorList = createDocumentSelector([getThemeColorList], list =>
  list.map(({ colors }) => ({
    colors: colors.filter((color, index) => colors.findIndex(other => isEqualRgba(other, color)) === index),
  })),
)

/** The sets as the written face has them. */
export const getConvertedThemeColorList = createDocumentSelector(
  [isThemeColorApplied, getThemeColorList],
  (isApplied, list) => (isApplied ? list.map(({ colors }) => colors.map(colorToHex)) : undefined),
)

/** The colour that an element shows once the theme tints it; the very same record where nothing does. */
export function getThemeColor(
  themeColors: ThemeColors,
  color: RgbaColor,
  use: ThemeColorUse | undefined,
  withFirstSet = false,
): RgbaColor {
  const { defaultThemeColorIndex, themeColorList } = themeColors
  if (!use?.applyThemeColor) {
    return color
  }
  // The first set goes ahead of the default one only if the list has a set. Without a default
  // index there is no tint.
  const index = withFirstSet && themeColorList.length > 0 ? 0 : defaultThemeColorIndex
  // With index 1 and type 2 the tint is the third colour of the second set. An index past the end
  // of either list gives undefined, and the colour then comes back unchanged.
  const tint = index === undefined ? undefined : themeColorList[index]?.colors[use.applyThemeColorType]
  return tint ? multiplyColor(tint, color, false) : color
}

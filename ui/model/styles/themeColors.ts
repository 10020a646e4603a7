import type { RgbaColor } from '../../../share/types/color'
import type { StyleGroupEntry, ThemeColorSet, ThemeColors } from '../../../share/types/styleGroup'
import { moveItemTo } from '../../../share/util/lists'
import { isThemeColorInfo } from './styleGroups'

/** The number of theme-colour sets that a document can have. */
export const MAX_THEME_COLOR_COUNT = 30
/** The number of sets above which the wearer has a choice, so that the list of style sets has an entry for it. */
export const THEME_COLOR_PRESENT_MIN_COUNT = 1

// The following edits change the record in place and return it.

export function addThemeColor(themeColors: ThemeColors, added: ThemeColorSet): ThemeColors {
  themeColors.themeColorList.push(added)
  return arrangedThemeColor(themeColors)
}

export function removeThemeColor(themeColors: ThemeColors, index: number): ThemeColors {
  themeColors.themeColorList.splice(index, 1)
  return arrangedThemeColor(themeColors, index)
}

/** Chooses the default: an added set, or after a removal the same set as before, where it is still there. */
function arrangedThemeColor(themeColors: ThemeColors, removedIndex?: number): ThemeColors {
  const last = Math.max(themeColors.themeColorList.length - 1, 0)
  const current = themeColors.defaultThemeColorIndex
  if (removedIndex === undefined || current === undefined) {
    themeColors.defaultThemeColorIndex = last
  } else {
    themeColors.defaultThemeColorIndex = Math.min(removedIndex < current ? current - 1 : current, last)
  }
  return themeColors
}

export function changeThemeColor(
  themeColors: ThemeColors,
  setIndex: number,
  colorIndex: number,
  color: RgbaColor,
): ThemeColors {
  if (setIndex < 0 || colorIndex < 0) {
    console.log('failed to find target theme color')
    return themeColors
  }
  const colors = themeColors.themeColorList[setIndex]?.colors
  if (colors && colorIndex < colors.length) {
    colors[colorIndex] = color
  }
  return themeColors
}

/** Moves a set to another place in the list, together with its option among the style sets. */
export function changeThemeColorOrder(
  themeColors: ThemeColors,
  styleGroups: readonly StyleGroupEntry[],
  from: number,
  to: number,
): ThemeColors {
  const { themeColorList } = themeColors
  if (from !== to && from in themeColorList && to in themeColorList) {
    moveItemTo(themeColorList, from, to)
    const options = styleGroups.find(isThemeColorInfo)?.styleOptions
    if (options && from in options && to in options) {
      moveItemTo(options, from, to)
    }
  }
  return themeColors
}

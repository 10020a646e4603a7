import type { Background } from '../../../share/types/projectDocument'
import type { StyleGroupState, ThemeColors } from '../../../share/types/styleGroup'
import { blackColor } from '../../../share/util/colors'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { ColorCategoryWithColor } from './shapeCategories'

export const ColorBackground = blackColor

/** The canvas of a scene. A document has one for each scene. */
export const BackgroundElement: Background = deepFreeze({
  applyThemeColor: false,
  categories: { color: ColorCategoryWithColor(ColorBackground), aodColor: ColorCategoryWithColor(ColorBackground) },
})

export const DefaultStyleGroup: StyleGroupState = deepFreeze({
  styleGroups: [],
  selectedGroupIndex: 0,
  selectedElements: [],
  selectionStart: { id: '' },
})

export const DefaultThemeColor: ThemeColors = deepFreeze({ themeColorList: [] })

/** The time that a watch face shows on its picture in lists. */
export const DEFAULT_PREVIEW_TIME = '10:08:32'

/** The number of colours in a theme-colour set. */
export const THEME_COLOR_SET_MAX = 3

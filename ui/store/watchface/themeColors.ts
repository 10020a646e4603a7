import type { PayloadAction } from '@reduxjs/toolkit'
import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { ThemeColorSet } from '../../../share/types/styleGroup'
import {
  createThemeColorInfo,
  isThemeColorInfo,
  makeInitStyleOptions,
  removeGroupInfo,
} from '../../model/styles/styleGroups'
import {
  addThemeColor,
  changeThemeColor,
  changeThemeColorOrder,
  removeThemeColor,
  THEME_COLOR_PRESENT_MIN_COUNT,
} from '../../model/styles/themeColors'
import {
  canThemeColorApplyElement,
  type ThemeColorRequest,
  updateEnableApplyThemeColor,
} from '../../model/styles/themeColorUse'
import { THEME_COLOR_SET_MAX } from '../../model/templates/documentTemplates'
import { createEdits, findElement, findElements, findScene } from './createEdits'
import { getAllDescendantsOfSelectedElements, getCurrentElements, getParentByChildId } from './sceneSelectors'
import type { WatchfaceState } from './state'

const TRANSPARENT: RgbaColor = { r: 0, g: 0, b: 0, a: 0 }

/** Edits of the colours from which the wearer chooses, and of the elements that follow them. */
const themeColorEdits = createEdits({
  addThemeColorSet(state, { payload }: PayloadAction<{ themeColorSet: ThemeColorSet }>) {
    const { themeColor, styleGroup } = state
    addThemeColor(themeColor, payload.themeColorSet)
    const entry = styleGroup.styleGroups.find(isThemeColorInfo)
    if (entry) {
      entry.styleOptions.push(...makeInitStyleOptions(1))
    } else if (hasChoice(state)) {
      styleGroup.styleGroups.push(createThemeColorInfo(themeColor.themeColorList.length))
    }
  },
  removeThemeColorSet(state, { payload: { index } }: PayloadAction<{ index: number }>) {
    const { themeColor, styleGroup } = state
    if (!(index in themeColor.themeColorList)) {
      return
    }
    removeThemeColor(themeColor, index)
    const entry = styleGroup.styleGroups.find(isThemeColorInfo)
    if (entry && hasChoice(state)) {
      entry.styleOptions.splice(index, 1)
    } else if (entry) {
      styleGroup.styleGroups = removeGroupInfo(styleGroup.styleGroups, entry.id)
    }
  },
  /** `setIndex` is the place of the colour in its set. */
  setThemeColor(
    { themeColor },
    { payload }: PayloadAction<{ listIndex: number; setIndex?: number; color?: RgbaColor }>,
  ) {
    changeThemeColor(themeColor, payload.listIndex, payload.setIndex ?? 0, payload.color ?? TRANSPARENT)
  },
  changeThemeColorListOrder(
    { themeColor, styleGroup },
    { payload }: PayloadAction<{ originalIndex: number; targetIndex: number }>,
  ) {
    changeThemeColorOrder(themeColor, styleGroup.styleGroups, payload.originalIndex, payload.targetIndex)
  },
  setDefaultThemeColorIndex({ themeColor }, { payload }: PayloadAction<number | undefined>) {
    themeColor.defaultThemeColorIndex = payload
  },
  /** Goes on to the next theme colour: from none over each colour of a set back to none. */
  toggleApplyThemeColorProperty(state, { payload }: PayloadAction<{ ids: string[] }>) {
    for (const element of findElements(state, payload.ids)) {
      const next = element.applyThemeColor ? element.applyThemeColorType + 1 : 0
      element.applyThemeColor = next < THEME_COLOR_SET_MAX
      element.applyThemeColorType = next % THEME_COLOR_SET_MAX
    }
  },
  /** Sets the theme colour of the elements, or of the selected ones where no ids are given. */
  setApplyThemeColorProperty(
    state,
    { payload }: PayloadAction<Omit<ThemeColorRequest, 'ids'> & Partial<Pick<ThemeColorRequest, 'ids'>>>,
  ) {
    updateEnableApplyThemeColor(findScene(state), { ids: state.selectedElements, ...payload })
  },
  /** Switches theme colours on, or off when all were on, for the selected elements and all in selected containers. */
  toggleAllApplyThemeColorProperty(state) {
    const all = [...getCurrentElements(state), ...getAllDescendantsOfSelectedElements(state)]
    const candidates = all.filter(element => canFollowTheme(state, element))
    const isAnyOff = candidates.some(({ applyThemeColor }) => !applyThemeColor)
    for (const { id } of candidates) {
      findElement(state, id).applyThemeColor = isAnyOff
    }
  },
})

const hasChoice = ({ themeColor }: WatchfaceState): boolean =>
  themeColor.themeColorList.length > THEME_COLOR_PRESENT_MIN_COUNT

function canFollowTheme(state: WatchfaceState, element: Element): boolean {
  const parent = getParentByChildId(state, element.id)
  return !!parent && canThemeColorApplyElement(parent, element)
}

export const themeColorReducer = themeColorEdits.reducer
export const {
  addThemeColorSet,
  removeThemeColorSet,
  setThemeColor,
  changeThemeColorListOrder,
  setDefaultThemeColorIndex,
  toggleApplyThemeColorProperty,
  setApplyThemeColorProperty,
  toggleAllApplyThemeColorProperty,
} = themeColorEdits.actions

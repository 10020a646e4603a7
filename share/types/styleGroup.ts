import type { RgbaColor } from './color'
import type { NamedPath } from './propertyValues'

export type StyleOption = { stylePreviews?: NamedPath; stringResId: string }

/** Elements that change to the same style together. */
export type StyleGroupInfo = {
  id: string
  name: string
  collapse: boolean
  /** Element ids in list order. */
  elements: string[]
  styleOptions: StyleOption[]
  stringResId: string
}
/** The entry that lets the wearer choose a theme colour. It has no `elements`, unlike style sets. */
export type ThemeColorInfo = {
  id: string
  name: string
  collapse: boolean
  stringResId: string
  styleOptions: StyleOption[]
}
export type StyleGroupEntry = StyleGroupInfo | ThemeColorInfo

/** A selected element with its set as `parentId`, or a selected set, which has none. */
export type StyleGroupItem = { id: string; parentId?: string }
export type StyleGroupState = {
  styleGroups: StyleGroupEntry[]
  selectedGroupIndex: number
  selectedElements: StyleGroupItem[]
  selectionStart: StyleGroupItem
}

/** A set of three colours. */
export type ThemeColorSet = { colors: RgbaColor[] }
export type ThemeColors = { defaultThemeColorIndex?: number; themeColorList: ThemeColorSet[] }

import type { Category } from '../../../share/types/category'
import type { RgbaColor } from '../../../share/types/color'
import type { ContainerElement, Scene } from '../../../share/types/element'
import type { ProjectBuildData, ProjectDocument, ProjectSettings } from '../../../share/types/projectDocument'
import type { ComplicationType, StyleEntry } from '../../../share/types/propertyValues'
import type { StyleGroupState, ThemeColors } from '../../../share/types/styleGroup'

// Records as older versions stored them.

export type StoredSettings = Partial<ProjectSettings>
export type StoredDocument = Omit<Partial<ProjectDocument>, 'themeColors' | 'buildData' | 'styleGroup' | 'settings'> & {
  scene: [Scene, ...Scene[]]
  settings: StoredSettings
  themeColors?: ThemeColors | SingleThemeColors
  buildData?: ProjectBuildData | LabeledBuildData
  styleGroup?: Partial<StyleGroupState>
}

/** From the time when a theme colour was one colour instead of a set of three. */
export type SingleThemeColors = { defaultThemeColor: RgbaColor; themeColorList: RgbaColor[] }

/** From the time when the app's name and its translations stood here themselves. */
export type LabeledBuildData = Omit<ProjectBuildData, 'appLabel'> & {
  appLabel: string
  localizationVisible?: boolean
  localizationArray?: { key: string; value: string }[]
}

/** A style of a hand from before the style sets: its place among the options, which could have gaps. */
export type PlacedStyleEntry = StyleEntry & { groupIndex?: number }

/** The predecessor of the complication slot: one type, with all its layouts. */
export type ComplicationGroup = Omit<ContainerElement, 'type'> & {
  type: 'complicationGroup'
  complicationType: ComplicationType
  layouts?: Record<string, { activated?: boolean; elements?: ContainerElement['child'] } | undefined>
  currentLayout?: string
  categories: { complicationPreview?: Category }
}

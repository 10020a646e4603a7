import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit'
import type { BitmapFonts, ProjectSettings } from '../../share/types/projectDocument'
import type { FontInfo } from '../../share/types/propertyValues'
import { deepClone } from '../../share/util/objects'
import { DEFAULT_PREVIEW_TIME } from '../model/templates/documentTemplates'
import { DefaultBitmapFont, DefaultFont } from '../model/templates/properties'
import { makeSetter } from './makeSetter'

export const EmptyBitmapFont = { size: 24, glyph: {} }

/** The settings that are saved with a project, their keys in this order. */
const DefaultSettings: ProjectSettings = {
  profileType: 'watch',
  clockType: 'analog',
  shape: 'circle',
  width: 450,
  height: 450,
  previewTime: DEFAULT_PREVIEW_TIME,
  tickPerSecond: 15,
  stepGoal: 10000,
  hrMeasuringInterval: 60,
  customFonts: [],
  bitmapFonts: { [DefaultBitmapFont.name]: EmptyBitmapFont },
  defaultFont: DefaultFont,
  defaultBitmapFont: DefaultBitmapFont,
  isCropped: true,
  stepGoalSyncToDevice: true,
}

export const getDefaultSettings = (): ProjectSettings => deepClone(DefaultSettings)

/** The defaults with the record's values laid over them. Fields that the defaults lack are left out. */
export function newSettings(partial: Partial<ProjectSettings>): ProjectSettings {
  const known = Object.entries(partial).filter(([key]) => Object.hasOwn(DefaultSettings, key))
  return { ...getDefaultSettings(), ...Object.fromEntries(known) }
}

/** A bitmap font as a form hands it over. The picture of a glyph that is not yet in the project lies at `path`. */
export type NewBitmapFont = { id: string; size: number; glyph: Record<string, NewGlyph> }
export type NewGlyph = { copied: boolean; path: string; url: string; width: number; height: number }

const set = makeSetter<ProjectSettings>()

/** The settings and fonts of the open project. */
export const settingSlice = createSlice({
  name: 'setting',
  initialState: getDefaultSettings,
  reducers: {
    loadSettings(state, { payload }: PayloadAction<Partial<ProjectSettings>>) {
      Object.assign(state, payload)
    },
    updateSetting(state, { payload: { id, value } }: PayloadAction<{ id: string; value: unknown }>) {
      if (Object.hasOwn(state, id)) {
        Object.assign(state, { [id]: value })
      }
    },
    /** A request: the flow copies the file into the project. */
    addFont(
      _state,
      _action: PayloadAction<{
        id: string
        name: string
        path: string
        onSuccess?: (name: string, path: string) => void
      }>,
    ) {},
    addFontSuccess(state, { payload: { name, path } }: PayloadAction<{ name: string; path: string }>) {
      state.customFonts.push({ type: 'custom', name, value: path })
    },
    addFontFail(_state, _action: PayloadAction<unknown>) {},
    deleteCustomFont(state, { payload }: PayloadAction<FontInfo>) {
      state.customFonts = state.customFonts.filter(({ name }) => name !== payload.name)
    },
    setWatchWidthHeight(state, { payload }: PayloadAction<{ width: number; height: number }>) {
      state.width = payload.width
      state.height = payload.height
    },
    setHealthStepGoal: set('stepGoal'),
    /** A request: the flow copies and measures the pictures. */
    addBitmapFont(
      _state,
      _action: PayloadAction<{ bitmapFont: NewBitmapFont; onComplete?: (isStored: boolean, id: string) => void }>,
    ) {},
    addBitmapFontSuccess(state, { payload }: PayloadAction<{ bitmapFont: NewBitmapFont }>) {
      const { id, size, glyph } = payload.bitmapFont
      const pictures = Object.entries(glyph).map(([key, { url, width, height }]) => [key, { src: url, width, height }])
      // Setting a key would lose a font that is named "__proto__".
      const fonts = Object.entries(original(state.bitmapFonts) ?? {})
      state.bitmapFonts = Object.fromEntries([...fonts, [id, { size, glyph: Object.fromEntries(pictures) }]])
    },
    addBitmapFontFail(_state, _action: PayloadAction<unknown>) {},
    deleteBitmapFont(state, { payload: id }: PayloadAction<string>) {
      delete state.bitmapFonts[id]
    },
    setBitmapFonts: set('bitmapFonts'),
    addBitmapFonts(state, { payload }: PayloadAction<BitmapFonts>) {
      Object.assign(state.bitmapFonts, payload)
    },
    updateDefaultFont: set('defaultFont'),
    updateDefaultBitmapFont: set('defaultBitmapFont'),
    setShape: set('shape'),
    setProfile: set('profileType'),
    setIsCropped: set('isCropped'),
    setStepGoalSyncToDevice: set('stepGoalSyncToDevice'),
  },
})

export const {
  loadSettings,
  updateSetting,
  addFont,
  addFontSuccess,
  addFontFail,
  deleteCustomFont,
  setWatchWidthHeight,
  setHealthStepGoal,
  addBitmapFont,
  addBitmapFontSuccess,
  addBitmapFontFail,
  deleteBitmapFont,
  setBitmapFonts,
  addBitmapFonts,
  updateDefaultFont,
  updateDefaultBitmapFont,
  setShape,
  setProfile,
  setIsCropped,
  setStepGoalSyncToDevice,
} = settingSlice.actions

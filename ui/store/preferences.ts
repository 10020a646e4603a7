import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { LayerNaming } from '../model/templates/newElement'

export type GeneralPreference = {
  /** The page with which the launcher opens. */
  projectOnLaunch: string
  /** The folder of projects, "" until the designer has chosen one. */
  workspacePath: string
  toolTipVisibility: boolean
  layerNaming: LayerNaming
  userThemeMode: 'system' | 'light' | 'dark'
  /** Whether the theme in force is the dark one. */
  darkmode: boolean
}

export type ViewPreference = {
  previewGridVisibility: boolean
  gridColor: string
  gridStyle: 'Lines' | 'Dashed line'
  /** The pixels between two lines, as typed. */
  gridlineEvery: string
  /** The parts of a grid cell, as typed. */
  subdivisions: string
  previewAxesVisibility: boolean
  rulerGuidelinesLock: boolean
  rulerGuidelinesVisibility: boolean
  elementHighlightVisibility: boolean
  elementOutlineWithLabelVisibility: boolean
  elementOutlineVisibility: boolean
  elementPivotVisibility: boolean
  rulerVisibility: boolean
  enableMovableSnap: boolean
  enableMovableSnapToAlign: boolean
  enableMovableSnapToGuidelines: boolean
  enableMovableSnapToGrid: boolean
  enableMovableSnapToObject: boolean
}
type LabsPreference = { labDataTable: Record<string, unknown> }

type PreferenceState = {
  generalPreference: GeneralPreference
  labsPreference: LabsPreference
  viewPreference: ViewPreference
  /** The silenced notices by their names. */
  doNotShowAgain: Record<string, boolean>
}

export const PreferencePersistenceInitialState: PreferenceState = {
  generalPreference: {
    projectOnLaunch: 'recent',
    workspacePath: '',
    toolTipVisibility: true,
    layerNaming: 'File',
    userThemeMode: 'system',
    darkmode: false,
  },
  labsPreference: { labDataTable: {} },
  viewPreference: {
    previewGridVisibility: false,
    gridColor: '#ff0000fe',
    gridStyle: 'Lines',
    gridlineEvery: '25',
    subdivisions: '4',
    previewAxesVisibility: false,
    rulerGuidelinesLock: false,
    rulerGuidelinesVisibility: false,
    elementHighlightVisibility: true,
    elementOutlineWithLabelVisibility: false,
    elementOutlineVisibility: false,
    elementPivotVisibility: true,
    rulerVisibility: false,
    enableMovableSnap: false,
    enableMovableSnapToAlign: true,
    enableMovableSnapToGuidelines: true,
    enableMovableSnapToGrid: true,
    enableMovableSnapToObject: false,
  },
  doNotShowAgain: {},
}

type Switch = { [Key in keyof ViewPreference]: ViewPreference[Key] extends boolean ? Key : never }[keyof ViewPreference]
const toggle =
  (name: Switch) =>
  ({ viewPreference }: PreferenceState): void => {
    viewPreference[name] = !viewPreference[name]
  }

/** The designer's choices for all projects. */
export const preferencepersistenceSlice = createSlice({
  name: 'preferencePersistence',
  initialState: PreferencePersistenceInitialState,
  reducers: {
    /** Replaces each of the given records as a whole. */
    setPreferencesData(state, { payload }: PayloadAction<Partial<Omit<PreferenceState, 'doNotShowAgain'>>>) {
      const { generalPreference, labsPreference, viewPreference } = payload
      state.generalPreference = generalPreference ?? state.generalPreference
      state.labsPreference = labsPreference ?? state.labsPreference
      state.viewPreference = viewPreference ?? state.viewPreference
    },
    setWorkspacePath(state, { payload }: PayloadAction<{ workspacePath: string }>) {
      state.generalPreference.workspacePath = payload.workspacePath
    },
    setDarkMode(state, { payload }: PayloadAction<boolean>) {
      state.generalPreference.darkmode = payload
    },
    setUserThemeMode(state, { payload }: PayloadAction<GeneralPreference['userThemeMode']>) {
      state.generalPreference.userThemeMode = payload
    },
    setProjectOnLaunch(state, { payload }: PayloadAction<string>) {
      state.generalPreference.projectOnLaunch = payload
    },
    togglePreviewGridVisibility: toggle('previewGridVisibility'),
    togglePreviewAxesVisibility: toggle('previewAxesVisibility'),
    toggleRulerGuidelinesLock: toggle('rulerGuidelinesLock'),
    toggleRulerGuidelinesVisibility: toggle('rulerGuidelinesVisibility'),
    toggleElementHighlightVisibility: toggle('elementHighlightVisibility'),
    toggleElementOutlineWithLabelVisibility: toggle('elementOutlineWithLabelVisibility'),
    /** Shows or hides the outlines together with their labels. */
    toggleElementOutlineVisibility({ viewPreference }) {
      const isVisible = !viewPreference.elementOutlineVisibility
      viewPreference.elementOutlineVisibility = isVisible
      viewPreference.elementOutlineWithLabelVisibility = isVisible
    },
    toggleElementPivotVisibility: toggle('elementPivotVisibility'),
    toggleRulerVisibility: toggle('rulerVisibility'),
    toggleEnableSnapVisibility: toggle('enableMovableSnap'),
    toggleEnableMovableSnapToAlign: toggle('enableMovableSnapToAlign'),
    toggleSnapToGuidelinesVisibility: toggle('enableMovableSnapToGuidelines'),
    toggleEnableMovableSnapToGrid: toggle('enableMovableSnapToGrid'),
    toggleEnableMovableSnapToObject: toggle('enableMovableSnapToObject'),
    addDoNotShowAgain(state, { payload }: PayloadAction<{ key: string; value: boolean }>) {
      state.doNotShowAgain[payload.key] = payload.value
    },
    clearDoNotShowAgain(state) {
      state.doNotShowAgain = Object.fromEntries(Object.keys(state.doNotShowAgain).map(key => [key, false]))
    },
  },
})

export const {
  setPreferencesData,
  setWorkspacePath,
  setDarkMode,
  setUserThemeMode,
  setProjectOnLaunch,
  togglePreviewGridVisibility,
  togglePreviewAxesVisibility,
  toggleRulerGuidelinesLock,
  toggleRulerGuidelinesVisibility,
  toggleElementHighlightVisibility,
  toggleElementOutlineWithLabelVisibility,
  toggleElementOutlineVisibility,
  toggleElementPivotVisibility,
  toggleRulerVisibility,
  toggleEnableSnapVisibility,
  toggleEnableMovableSnapToAlign,
  toggleSnapToGuidelinesVisibility,
  toggleEnableMovableSnapToGrid,
  toggleEnableMovableSnapToObject,
  addDoNotShowAgain,
  clearDoNotShowAgain,
} = preferencepersistenceSlice.actions

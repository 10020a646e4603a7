import type { GeneralPreference, ViewPreference } from '../preferences'
import type { RootState } from '../rootReducer'
import { makeReader } from './makeReader'

export const getGeneralPreferenceData = (state: RootState): GeneralPreference =>
  state.preferencePersistence.generalPreference
export const getViewPreferenceData = (state: RootState): ViewPreference => state.preferencePersistence.viewPreference

const general = makeReader(getGeneralPreferenceData)
const view = makeReader(getViewPreferenceData)

export const getProjectOnLaunch = general('projectOnLaunch')
export const getWorkspacePath = general('workspacePath')
export const getToolTipVisibility = general('toolTipVisibility')
export const getLayerNaming = general('layerNaming')
export const getUserThemeMode = general('userThemeMode')
export const getDarkMode = general('darkmode')

export const getPreviewGridVisibility = view('previewGridVisibility')
export const getPreviewAxesVisibility = view('previewAxesVisibility')
export const getRulerGuidelinesLock = view('rulerGuidelinesLock')
export const getRulerGuidelinesVisibility = view('rulerGuidelinesVisibility')
export const getElementHighlightVisibility = view('elementHighlightVisibility')
export const getElementOutlineWithLabelVisibility = view('elementOutlineWithLabelVisibility')
export const getElementOutlineVisibility = view('elementOutlineVisibility')
export const getElementPivotVisibility = view('elementPivotVisibility')
export const getRulerVisibility = view('rulerVisibility')
export const getEnableMovableSnap = view('enableMovableSnap')
export const getEnableMovableSnapToAlign = view('enableMovableSnapToAlign')
export const getEnableMovableSnapToGuidelines = view('enableMovableSnapToGuidelines')
export const getEnableMovableSnapToGrid = view('enableMovableSnapToGrid')
export const getEnableMovableSnapToObject = view('enableMovableSnapToObject')

/** Whether a notice is silenced. */
export const getDoNotShowAgain =
  (key: string) =>
  ({ preferencePersistence: { doNotShowAgain } }: RootState): boolean =>
    Object.hasOwn(doNotShowAgain, key) && doNotShowAgain[key] === true

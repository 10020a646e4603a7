import type { ProjectBuildData, StringResourceTable } from '../../../share/types/projectDocument'
import type { RootState } from '../rootReducer'
import { getDialogVisibility, getMemoryFootPrintState, getRunOnDeviceState, isOPRAnalyzingProcessing } from './editor'
import { getProfileType } from './settings'
import { getUserStringResourceById } from './texts'

export const getBuildData = (state: RootState): ProjectBuildData => state.build
export const getBuildProgressValue = (state: RootState): number => state.build.buildProgress
export const getBuildResultData = (state: RootState) => state.build.buildResult
export const getCreateNewKeyStoreResult = (state: RootState) => state.build.createNewKeyStoreResult
export const getBuildPackageName = (state: RootState): string => state.build.packageName
export const getBuildAppLabel = (state: RootState) => state.build.appLabel

export const canDoBuild = (state: RootState): boolean =>
  getProfileType(state) === 'watch' && !isOPRAnalyzingProcessing(state) && !getDialogVisibility('BuildDialog')(state)

export const getBuildDialogButtonEnabled = (state: RootState): boolean =>
  !getMemoryFootPrintState(state) && !getRunOnDeviceState(state)
export const getRunOnDeviceDialogButtonEnabled = (state: RootState): boolean => !getMemoryFootPrintState(state)
export const getMemoryFootPrintCheckDialogButtonEnabled = (state: RootState): boolean => !getRunOnDeviceState(state)

/** The package's own names, in each language that the project's label has. */
export function getAppLabelAndSchemeVerStringResource(state: RootState): StringResourceTable {
  const label = getUserStringResourceById(state, getBuildAppLabel(state).stringResId)
  const name = label?.defaultValue ?? ''
  const translated = label?.localizationArray.map(({ langLoc, value }) => [langLoc, { app_name: value }]) ?? []
  return {
    ...Object.fromEntries(translated),
    default: { app_name: name, watchface_title: name, title_runtime: 'Module Runtime' },
  }
}

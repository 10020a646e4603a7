/*
 * Reads the state of the build and gathers the texts that go into a package. The texts take two
 * paths: one collects the Text IDs in use and cuts the designer's table down to them, the other
 * derives the package's own names from the label or the project's name. getPackageTexts joins
 * both, language by language. The remaining selectors tell the dialogs what is running and which
 * buttons may be pressed.
 */
import type { ProjectBuildData, StringResourceTable } from '../../../share/types/projectDocument'
import { isSystemStringResourceId } from '../../data/texts/systemTexts'
import { createDocumentSelector, createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getDialogVisibility, getMemoryFootPrintState, getRunOnDeviceState, isOPRAnalyzingProcessing } from './editor'
import { getProjectName } from './projects'
import { getProfileType } from './settings'
import { getRawStyleGroups } from './styles'
import { getAllActionEnabledValues } from './tapActions'
import { getUserStringResourceById, getUserStringResourceValue } from './texts'

export const getBuildData = (state: RootState): ProjectBuildData => state.build
export const isBuildAtWork = (state: RootState): boolean => state.build.isBuilding
export const getBuildProgressValue = (state: RootState): number => state.build.buildProgress
export const getBuildResultData = (state: RootState) => state.build.buildResult
export const getCreateNewKeyStoreResult = (state: RootState) => state.build.createNewKeyStoreResult
export const getBuildPackageName = (state: RootState): string => state.build.packageName
export const getBuildAppLabel = (state: RootState) => state.build.appLabel

export const canDoBuild = (state: RootState): boolean =>
  getProfileType(state) === 'watch' && !isOPRAnalyzingProcessing(state) && !getDialogVisibility('BuildDialog')(state)

/**
 * The memory check and the run on a device exclude each other, and a build waits for both. The two
 * selectors below therefore each test only the other job.
 */
export const getBuildDialogButtonEnabled = (state: RootState): boolean =>
  !getMemoryFootPrintState(state) && !getRunOnDeviceState(state)
export const getRunOnDeviceDialogButtonEnabled = (state: RootState): boolean => !getMemoryFootPrintState(state)
export const getMemoryFootPrintCheckDialogButtonEnabled = (state: RootState): boolean => !getRunOnDeviceState(state)

/** The package's own names, in each language that the project's label has. The text of the label may be deleted. */
export function getAppLabelAndSchemeVerStringResource(state: RootState): StringResourceTable {
  // A deleted label gives undefined here. The name then falls back to the project's, as it also
  // does for an empty default text, and no translations are added.
  const label = getUserStringResourceById(state, getBuildAppLabel(state).stringResId)
  const name = label?.defaultValue || getProjectName(state)
  const translated = label?.localizationArray.map(({ langLoc, value }) => [langLoc, { app_name: value }]) ?? []
  return {
    ...Object.fromEntries(translated),
    default: { app_name: name, watchface_title: name, title_runtime: 'Module Runtime' },
  }
}

/**
 * The Text IDs that the package needs: of apps that taps open, of the face itself, and of everything that the wearer
 * chooses, also while it is hidden.
 */
export const retrieveActiveStringResourcesId = createListSelector(
  [getAllActionEnabledValues, getBuildAppLabel, getRawStyleGroups],
  (actions, label, styleGroups): readonly string[] => {
    // An app of another type than 'custom' is left out, though its value may hold a stringResId
    // too.
    const apps = actions.flatMap(({ type, value }) =>
      type === 'openApp' && value.type === 'custom' ? [value.stringResId] : [],
    )
    const choices = styleGroups.flatMap(({ stringResId, styleOptions }) => [
      stringResId,
      ...styleOptions.map(option => option.stringResId),
    ])
    // Two taps that open the same app share an ID, and the set keeps the first. An empty ID can
    // still be in the list; the next selector drops it.
    return [...new Set([...apps, label.stringResId, ...choices])]
  },
)

/** The designer's texts that go into the package. Where an older face names one that is gone, its Text ID stands. */
export const retrieveActiveStringResources = createDocumentSelector(
  [getUserStringResourceValue, retrieveActiveStringResourcesId],
  (table, ids): StringResourceTable => {
    // A language stays in the result even when none of its texts is in use; it is then an empty
    // record.
    const keep = (texts: Readonly<Record<string, string>>) =>
      Object.fromEntries(Object.entries(texts).filter(([id]) => ids.includes(id)))
    const kept = Object.entries(table).map(([locale, texts]) => [locale, keep(texts)])
    const own = ids.filter(id => id && !isSystemStringResourceId(id)).map(id => [id, id])
    return { ...Object.fromEntries(kept), default: { ...Object.fromEntries(own), ...keep(table.default) } }
  },
)

/** All texts of a package, by language. */
export function getPackageTexts(state: RootState): StringResourceTable {
  const active = retrieveActiveStringResources(state)
  const own = getAppLabelAndSchemeVerStringResource(state)
  const locales = [...new Set([...Object.keys(active), ...Object.keys(own)])]
  // A language may occur on one side only, since spreading undefined adds nothing. The package's
  // own names come last and win over a designer's text with the same key, such as app_name.
  return { default: {}, ...Object.fromEntries(locales.map(name => [name, { ...active[name], ...own[name] }])) }
}

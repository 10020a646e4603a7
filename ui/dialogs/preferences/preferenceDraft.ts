import { IPC_MESSAGE_CHECK_PROJECT_DUPLICATION } from '../../../share/constant/ipcMessages'
import type { Plugin } from '../../../share/types/plugin'
import { clamp } from '../../../share/util/math'
import { toWesternDigits } from '../../../share/util/text'
import { ipcSendSync } from '../../desktop/hostMessages'
import { keepPackages } from '../../flow/plugins/keptPackages'
import { applyPluginChanges, type PluginChange } from '../../flow/plugins/managePlugins'
import { isEditorShown } from '../../flow/route'
import { setNotice } from '../../store/editor/editor'
import {
  type GeneralPreference,
  setPreferencesData,
  setWorkspacePath,
  type ViewPreference,
} from '../../store/preferences'
import { setProjectFile, setSaveLocation } from '../../store/projects'
import type { AppStore, RootState } from '../../store/rootReducer'
import { getActivatePluginList } from '../../store/select/plugins'
import {
  getDarkMode,
  getGeneralPreferenceData,
  getViewPreferenceData,
  getWorkspacePath,
} from '../../store/select/preferences'
import { getProjectName, getSaveLocation } from '../../store/select/projects'

/** An installed plug-in, or one whose package lies ready at `path`. */
type PluginEntry = Pick<Plugin, 'name' | 'version'> & PluginChange

/** All that the dialog edits. Nothing of it counts before "OK". */
type PreferenceDraft = {
  general: GeneralPreference
  view: ViewPreference
  /** The colour that the grid's list has as "Custom". */
  customColor: string
  plugins: readonly PluginEntry[]
}

/** The props of every page. All of them edit one working copy. */
export type PreferencePageProps = {
  draft: PreferenceDraft
  onChange: (part: Partial<PreferenceDraft>) => void
  /** The draft as it is later, such as when the host has answered. */
  readDraft: () => PreferenceDraft
}

export function openPreferences(state: RootState): PreferenceDraft {
  const view = getViewPreferenceData(state)
  return {
    general: getGeneralPreferenceData(state),
    view,
    customColor: isCustomColor(view.gridColor) ? view.gridColor : '#ffffffff',
    plugins: getActivatePluginList(state).map(({ name, version }) => ({ name, version, status: 'INSTALL' })),
  }
}

/** The colours of the list end with "fe", those that the designer has mixed mostly with "ff". */
const isCustomColor = (color: string): boolean => color[8] === 'f'

export async function applyPreferences(store: AppStore, { general, view, plugins }: PreferenceDraft): Promise<void> {
  changeWorkspace(store, general.workspacePath)
  // The system may have changed its theme while the dialog was open.
  const generalPreference = { ...general, darkmode: getDarkMode(store.getState()) }
  store.dispatch(setPreferencesData({ generalPreference, viewPreference: view }))
  const forgetPackages = keepPackages()
  await applyPluginChanges(store, plugins)
  await forgetPackages()
}

function changeWorkspace({ dispatch, getState }: AppStore, workspacePath: string): void {
  const state = getState()
  const old = getWorkspacePath(state)
  if (!workspacePath || workspacePath === old) {
    return
  }
  dispatch(setWorkspacePath({ workspacePath }))
  const isAtHome = isEditorShown() && getSaveLocation(state) === old
  // The next save would overwrite a namesake in that folder.
  if (isAtHome && !hasNamesake(state, workspacePath)) {
    dispatch(setSaveLocation({ workspacePath }))
    dispatch(setProjectFile('none'))
    dispatch(setNotice(`From now on this project is saved in ${workspacePath}`))
  }
}

/** Whether the folder holds another project with the name of the open one. */
export const hasNamesake = (state: RootState, folder: string): boolean =>
  ipcSendSync(IPC_MESSAGE_CHECK_PROJECT_DUPLICATION, folder, getProjectName(state)) ?? false

/** The pixels of a typed spacing; undefined while the text is none. */
export function readGridSpacing(typed: string): string | undefined {
  const text = toWesternDigits(typed)
  if (!/^\d{2,4}$/.test(text)) {
    return undefined
  }
  const pixels = clamp(Number(text), 10, 1000)
  return pixels === Number(text) ? text : String(pixels)
}

/** A package that has passed the check takes the place of the plug-in of its name. */
export const addPackage = (plugins: readonly PluginEntry[], added: Omit<PluginEntry, 'status'>): PluginEntry[] => {
  const entry: PluginEntry = { ...added, status: 'INSTALL' }
  return plugins.some(({ name }) => name === added.name)
    ? plugins.map(known => (known.name === added.name ? entry : known))
    : [...plugins, entry]
}

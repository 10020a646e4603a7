import type { Point } from '../../../share/types/geometry'
import type { Plugin } from '../../../share/types/plugin'
import type { ProjectSettingBucket } from '../../../share/types/pluginCode'
import {
  LOWEST_LAYER_COLOR,
  SUPPORTED_ACTIONS,
  SUPPORTED_COMPONENTS,
  SUPPORTED_CONDITIONS,
  SUPPORTED_EVENTS,
  SUPPORTED_PROJECT_SIZE,
  UNSUPPORTED_DATE_SOURCES,
  UNSUPPORTED_SWEEP_FREQUENCIES,
} from '../../model/profiles'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getProfileType } from './settings'

export const getPluginList = (state: RootState): readonly Plugin[] => state.plugin.pluginList
export const getActivatePluginList = createDocumentSelector([getPluginList], list =>
  list.filter(({ _active }) => _active),
)
export const getActivatePluginNames = createDocumentSelector([getActivatePluginList], list =>
  list.map(({ name }) => name),
)
export const isActivatePlugin = (state: RootState, name: string): boolean =>
  getActivatePluginNames(state).includes(name)

export const getCustomProjectSettingBuckets = (state: RootState): readonly ProjectSettingBucket[] =>
  state.plugin.customProjectSettingBuckets

/** The open project's kind, if a plug-in has brought it. */
export const getCurrentProjectSettingBucket = ({ setting, plugin }: RootState): ProjectSettingBucket | undefined =>
  isUsualWatchFace(setting)
    ? undefined
    : plugin.customProjectSettingBuckets.find(
        ({ width, height, shape }) => width === setting.width && height === setting.height && shape === setting.shape,
      )

/** Whether the project is a usual watch face. No plug-in can claim these, or they would not open without it. */
const isUsualWatchFace = ({ profileType, shape, width, height }: RootState['setting']): boolean =>
  profileType !== 'mobile' &&
  shape === 'circle' &&
  SUPPORTED_PROJECT_SIZE.watch.some(({ w, h }) => w === width && h === height)
export const getShapeCornerRadius = (state: RootState): Point | undefined =>
  getCurrentProjectSettingBucket(state)?.cornerRadius
export const findCurrentActivePlugins = (state: RootState): Plugin[] =>
  getActivatePluginList(state).filter(({ name }) => name === getCurrentProjectSettingBucket(state)?.pluginName)

type PluginDescription = { name: string; version: string; isBeta: boolean }

/** The plug-in behind each kind of project. */
export const getPluginDescriptions = createDocumentSelector(
  [getActivatePluginList, getCustomProjectSettingBuckets],
  (plugins, buckets): Record<string, PluginDescription> =>
    Object.fromEntries(
      plugins.flatMap(({ name, version }) => {
        const kind = buckets.find(({ pluginName }) => pluginName === name)?.hints?.TYPE
        return kind ? [[kind, { name, version, isBeta: version.toLowerCase().includes('beta') }]] : []
      }),
    ),
)
export const getPluginVersionTextGetter = createDocumentSelector(
  [getPluginDescriptions],
  descriptions => (kind: string) => (descriptions[kind]?.isBeta ? '(Beta)' : ''),
)
export const getPluginTypes = createDocumentSelector(
  [getActivatePluginNames, getCustomProjectSettingBuckets],
  (names, buckets) => [
    ...new Set(
      buckets.flatMap(({ pluginName, hints }) => (pluginName && names.includes(pluginName) ? (hints?.TYPE ?? []) : [])),
    ),
  ],
)

export const getSupportedActions = (state: RootState) => SUPPORTED_ACTIONS[getProfileType(state)]
export const getSupportedComponents = (state: RootState) => SUPPORTED_COMPONENTS[getProfileType(state)]
export const getSupportedConditionType = (state: RootState) => SUPPORTED_CONDITIONS[getProfileType(state)]
export const getSupportedEventType = (state: RootState) => SUPPORTED_EVENTS[getProfileType(state)]
export const getUnsupportedIcuDateTimeSource = (state: RootState) => UNSUPPORTED_DATE_SOURCES[getProfileType(state)]
export const getUnsupportedSweepFrequency = (state: RootState) => UNSUPPORTED_SWEEP_FREQUENCIES[getProfileType(state)]
export const getLowestLayerColor = (state: RootState) => LOWEST_LAYER_COLOR[getProfileType(state)]

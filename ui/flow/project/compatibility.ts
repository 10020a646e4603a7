import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_CHECK_COMPATIBILITY,
  IPC_MESSAGE_GET_PLUGIN_INFO,
  IPC_MESSAGE_MAKE_FULL_PATH,
} from '../../../share/constant/ipcMessages'
import type { ProjectReference } from '../../../share/types/project'
import type { ProjectSettings } from '../../../share/types/projectDocument'
import { invalidProjectFileMsg } from '../../../share/util/projectNames'
import { SUPPORTED_PROJECT_SIZE } from '../../model/profiles'
import { openDialog } from '../../store/dialogs'
import { getActivatePluginNames, getCustomProjectSettingBuckets } from '../../store/select/plugins'
import { askHostNow, type Flow, select } from '../effects'
import { describeUnopened } from './diskFaults'
import { warn } from './questions'

/** Whether this version with its plug-ins can open the project. If not, a dialog tells why. */
export function* isCompatibleProject(project: ProjectReference, password: string): Flow<boolean> {
  try {
    const isKnownVersion = yield* askHostNow(IPC_MESSAGE_CHECK_COMPATIBILITY, project, password)
    if (typeof isKnownVersion === 'string') {
      yield effects.put(warn(describeUnopened(isKnownVersion)))
      return false
    }
    if (isKnownVersion === undefined) {
      yield effects.put(warn(invalidProjectFileMsg))
      return false
    }
    if (!isKnownVersion) {
      yield effects.put(openDialog('OldVersionWarningDialog'))
      return false
    }
    if (!(yield* hasActivePlugins(project, password))) {
      yield effects.put(openDialog('WarningDialog', { msg: 'Plugin not installed.', size: 'medium' }))
      return false
    }
    return true
  } catch (error) {
    console.error(`failed to check "${project.projectName}":`, error)
    yield effects.put(warn(invalidProjectFileMsg))
    return false
  }
}

/** A project that names no plug-in needs none. */
function* hasActivePlugins({ dirPath, projectName }: ProjectReference, password: string): Flow<boolean> {
  const file = (yield* askHostNow(IPC_MESSAGE_MAKE_FULL_PATH, dirPath, projectName)) ?? ''
  const used = yield* askHostNow(IPC_MESSAGE_GET_PLUGIN_INFO, file, { password })
  const active = yield* select(getActivatePluginNames)
  return used?.plugins?.every(({ name }) => active.includes(name)) ?? true
}

export function* isSupportedSize({ width, height, profileType }: ProjectSettings): Flow<boolean> {
  const buckets = yield* select(getCustomProjectSettingBuckets)
  const isKnown =
    SUPPORTED_PROJECT_SIZE[profileType ?? 'watch']?.some(({ w, h }) => w === width && h === height) ||
    buckets.some(kind => kind.profile === profileType && kind.width === width && kind.height === height)
  if (!isKnown) {
    const msg = `Unsuppoerted Project Size (${width} x ${height})`
    yield effects.put(openDialog('WarningDialog', { msg, size: 'medium' }))
  }
  return isKnown
}

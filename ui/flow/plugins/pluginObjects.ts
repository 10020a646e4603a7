import { Environment } from '../../../share/constant/environment'
import type { PluginObjects } from '../../../share/types/pluginCode'
import { isLeft } from '../../../share/util/either'
import { type FeatureFlags, featureFlags, getFlagsFromLocalStorage } from '../../model/featureFlags'
import { setPluginList } from '../../store/plugin'
import type { AppStore } from '../../store/rootReducer'
import { getAll } from './requests'

/** What the code of plug-ins finds in the page. */
export function publishPluginObjects(): void {
  const olzCommon: PluginObjects['olzCommon'] = { apiVersion: Environment.apiVersion }
  Object.assign(globalThis, { olzCommon: Object.freeze(olzCommon) })
}

/** Asks the host which plug-ins are installed. Without an answer the list stays as it is. */
export async function updatePluginList({ dispatch }: AppStore): Promise<void> {
  const answer = await getAll()
  if (answer && !isLeft(answer)) {
    dispatch(setPluginList({ pluginList: answer.right }))
  } else if (answer) {
    console.error('failed to list the plug-ins:', answer.left)
  }
}

/** The switches as plug-ins read and change them: those of this run, with what is stored for the next one over them. */
export const getFlagRecord = (): FeatureFlags => ({ ...featureFlags, ...getFlagsFromLocalStorage() })

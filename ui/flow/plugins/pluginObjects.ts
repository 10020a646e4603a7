import { Environment } from '../../../share/constant/environment'
import { IPC_MESSAGE_GET_SYSTEM_PATH, IPC_MESSAGE_OPEN_PLUGIN_DIALOG } from '../../../share/constant/ipcMessages'
import type { PluginObjects } from '../../../share/types/pluginCode'
import { ipcSendSync } from '../../desktop/hostMessages'
import {
  type FeatureFlags,
  type FeatureName,
  featureFlags,
  getFlagsFromLocalStorage,
  LOCAL_STORAGE_KEY,
} from '../../model/featureFlags'
import { openDialog } from '../../store/dialogs'
import { addCustomProjectSettingBucket, removeCustomProjectSettingBucket } from '../../store/plugin'
import type { AppStore } from '../../store/rootReducer'
import { connectedDeviceList, getSelectedDevice } from '../../store/select/projects'
import { getProfileType, getProjectHeight, getProjectShape, getProjectWidth } from '../../store/select/settings'
import { setProfile, setShape, setWatchWidthHeight } from '../../store/setting'
import { getValueCustomString, setValueCustomString } from '../../wff/writerState'
import { sendAdbCommand } from './adbCommands'
import { createImage, createRectangle } from './elementHandles'

/** Puts the objects into the page that the code of plug-ins calls. */
export function publishPluginObjects(store: AppStore): void {
  const objects: PluginObjects = {
    olzCommon: { apiVersion: Environment.apiVersion },
    olzUI: makeUIObject(store),
    olzUtil: makeUtilObject(store),
    olzSetting: makeSettingObject(store),
  }
  for (const [name, object] of Object.entries(objects)) {
    Object.assign(globalThis, { [name]: Object.freeze(object) })
  }
}

const makeUIObject = (store: AppStore): PluginObjects['olzUI'] => ({
  createRectangle: () => createRectangle(store),
  createImage: file => createImage(store, file),
  showOpenDialog: () => ipcSendSync(IPC_MESSAGE_OPEN_PLUGIN_DIALOG),
  openCustomDialog(title, text, icon) {
    const content = { text: text || 'text content', icon: icon || 'Warning' }
    store.dispatch(openDialog('CustomDialog', { title: title || 'title', content }))
  },
})

function makeUtilObject({ getState }: AppStore): PluginObjects['olzUtil'] {
  const flags = getFlagRecord()
  return {
    getSystemPath: name => ipcSendSync(IPC_MESSAGE_GET_SYSTEM_PATH, name),
    getFeatureFlag: name => isFeature(name) && featureFlags[name],
    setFeatureFlag(name, value) {
      if (isFeature(name)) {
        flags[name] = value
        localStorage.setItem(LOCAL_STORAGE_KEY, JSON.stringify(flags))
        console.log(`FeatureFlag is changed [${name}:${value}]`)
      }
    },
    setXMLValueCustomString: setValueCustomString,
    getXMLValueCustomString: getValueCustomString,
    getConnectedDeviceIds: () => connectedDeviceList(getState()).map(({ id }) => id),
    getSelectedDeviceId: () => getSelectedDevice(getState())?.id,
    sendADBCommand: sendAdbCommand,
  }
}

/** The switches as plug-ins change them: those of this run, with what is stored for the next one over them. */
const getFlagRecord = (): FeatureFlags => ({ ...featureFlags, ...getFlagsFromLocalStorage() })

function isFeature(name: string): name is FeatureName {
  const isKnown = Object.hasOwn(featureFlags, name)
  if (!isKnown) {
    console.error('Not Supported feature:', name)
  }
  return isKnown
}

const makeSettingObject = ({ dispatch, getState }: AppStore): PluginObjects['olzSetting'] => ({
  setDeviceProfile: profile => void dispatch(setProfile(profile)),
  getDeviceProfile: () => getProfileType(getState()),
  setDeviceShape: shape => void dispatch(setShape(shape)),
  getDeviceShape: () => getProjectShape(getState()),
  setDeviceSize: (width, height) => void dispatch(setWatchWidthHeight({ width, height })),
  getDeviceSize: () => ({ width: getProjectWidth(getState()), height: getProjectHeight(getState()) }),
  addSettingBucket: bucket => void dispatch(addCustomProjectSettingBucket(bucket)),
  removeSettingBucket: id => void dispatch(removeCustomProjectSettingBucket(id)),
})

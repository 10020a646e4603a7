import { WebAddresses } from '../../share/constant/webAddresses'
import type { MenuEntry } from '../controls/menu/menuLine'
import { openWebPage } from '../desktop/webPages'
import { featureFlags } from '../model/featureFlags'
import { openDialog } from '../store/dialogs'
import { setConnectedDeviceDialogCommand } from '../store/editor/editor'
import { runMemoryFootPrint, runProject } from '../store/projects'
import type { RootState } from '../store/rootReducer'
import {
  canDoBuild,
  getBuildDialogButtonEnabled,
  getMemoryFootPrintCheckDialogButtonEnabled,
  getRunOnDeviceDialogButtonEnabled,
} from '../store/select/build'
import { getReverseRunOnDeviceState, getRunOnDeviceState } from '../store/select/editor'
import { getProfileType } from '../store/select/settings'
import * as keys from '../store/shortcutRecords'
import { type Command, makeButton, send } from './command'

const isCheckWanted = featureFlags.RUN_ON_DEVICE_OPR_CHECK

/** Before a face leaves the editor, the always-on check sees how much of the screen it lights. */
const checkBefore = (nextStep: 'build' | 'runOnDevice') => openDialog('CheckOffScreenAODDialog', { nextStep })

export const runOnDeviceCommand: Command = {
  shortcut: keys.RunOnDeviceShortcut,
  isEnabled: getReverseRunOnDeviceState,
  run: ({ dispatch }) => {
    dispatch(runProject())
    dispatch(setConnectedDeviceDialogCommand('runOnDevice'))
    dispatch(isCheckWanted ? checkBefore('runOnDevice') : openDialog('ConnectedDeviceDialog'))
  },
}

export const publishCommand: Command = {
  shortcut: keys.BuildShortcut,
  isEnabled: canDoBuild,
  run: send(() => checkBefore('build')),
}

// The toolbar shows what else is running, and alone can publish without the check.

export const runOnDeviceButton = makeButton(runOnDeviceCommand, { isEnabled: getRunOnDeviceDialogButtonEnabled })
export const publishButton = makeButton(publishCommand, {
  isEnabled: getBuildDialogButtonEnabled,
  run: isCheckWanted ? publishCommand.run : send(() => openDialog('BuildDialog')),
})
export const diagnosisButton: Command = {
  name: 'Diagnosis',
  isEnabled: getMemoryFootPrintCheckDialogButtonEnabled,
  run: send(runMemoryFootPrint),
}

const uploadCommand: Command = { name: 'Upload', run: () => openWebPage(WebAddresses.upload) }
const settingsCommand: Command = {
  name: 'Settings',
  run: send(() => openDialog('SettingDialog', { tabType: 'GENERAL' })),
}

export function getProjectMenu(state: RootState): readonly MenuEntry[] {
  const runOnDevice: Command = {
    ...runOnDeviceCommand,
    isEnabled: state => !getRunOnDeviceState(state),
  }
  const publish: Command = { ...publishCommand, isEnabled: () => true }
  return [runOnDevice, ...(getProfileType(state) === 'watch' ? [publish, uploadCommand] : []), settingsCommand]
}

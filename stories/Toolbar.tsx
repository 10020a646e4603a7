import type { UnknownAction } from '@reduxjs/toolkit'
import { IPC_MESSAGE_CHECK_WRITABLE_FILE } from '../share/constant/ipcMessages'
import { CommandKeys } from '../ui/command/CommandKeys'
import { keyCommands } from '../ui/command/keyCommands'
import { launcherMenu } from '../ui/command/menus'
import { provideHost } from '../ui/desktop/hostMessages'
import { Toolbar } from '../ui/frame/editor/Toolbar'
import { MainMenu } from '../ui/frame/MainMenu'
import { setMemoryFootPrintState, setRunOnDeviceState } from '../ui/store/editor/editor'
import { setRecentProjectList, setSoftwareVersionUpdateVisibility } from '../ui/store/persistence'
import { setProfile } from '../ui/store/setting'
import { GlobalShortcutName } from '../ui/store/shortcuts'
import { WithFace } from './page/WithFace'

const RECENT = [
  '/home/mira/Olzara/workspace/Meridian.olz',
  '/home/mira/Documents/Watch faces/Museum collection/Drafts for the harbour museum/Slow Hour.olz',
]
const recent = setRecentProjectList({
  projectList: RECENT.map(projectPath => ({ projectPath, previewPath: '', isStarred: 'none' })),
})

/** Each action makes one of the states that are hard to reach. */
const show = (selected: readonly number[], isWritable: boolean, ...actions: UnknownAction[]) => (
  <WithFace
    face="rectangles"
    selected={selected}
    prepare={({ dispatch }) => {
      for (const action of [recent, ...actions]) {
        dispatch(action)
      }
      provideHost({ [IPC_MESSAGE_CHECK_WRITABLE_FILE]: () => isWritable })
    }}
  >
    <CommandKeys name={GlobalShortcutName} commands={keyCommands} />
    <Toolbar />
  </WithFace>
)

export const TwoSelected = () => show([0, 1], true)
export const ReadOnlyWithNews = () => show([], false, setSoftwareVersionUpdateVisibility(true))
export const Diagnosis = () => show([0], true, setMemoryFootPrintState(true))
export const RunningOnDevice = () => show([0], true, setRunOnDeviceState(true))
export const PhoneProject = () => show([0], true, setProfile('mobile'))
export const InLauncher = () => (
  <WithFace>
    <MainMenu menuInfos={launcherMenu} />
  </WithFace>
)

/*
 * Shows the dialogs for building a face, creating a key and reading a memory diagnosis. For the
 * build form, show installs the host's answers, openForm fills the store and opens the dialog, and
 * the story's own step then acts on the open form. NewKeystore and the diagnosis stories do
 * without the form and draw their dialog directly.
 */
import * as channel from '../share/constant/ipcMessages'
import type { NewKeyStoreRequest } from '../share/types/build'
import type { MemoryFootprintResult } from '../share/types/pluginCode'
import { type HostAnswers, provideHost } from '../ui/desktop/hostMessages'
import { CustomDialog } from '../ui/dialogs/message/CustomDialog'
import { CreateNewKeyDialog } from '../ui/dialogs/publish/CreateNewKeyDialog'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { buildProgress, initBuildSlice, setPackageName, startBuild } from '../ui/store/build'
import { openDialog } from '../ui/store/dialogs'
import { setKeyStoreInfo } from '../ui/store/persistence'
import { setWorkspacePath } from '../ui/store/preferences'
import { setProjectFile, setProjectName } from '../ui/store/projects'
import type { AppStore } from '../ui/store/rootReducer'
import { updateUserStringResource } from '../ui/store/stringResource'
import { WithFace } from './page/WithFace'

/**
 * Takes the place of a look at the disk: "/home/mira/key.jks" counts as there, while "key.jks" and
 * an empty path do not.
 */
const isAbsolute = (path: string) => path.startsWith('/')
/** A host on which every file is there, and that answers a key with its path. */
const answers = {
  [channel.IPC_MESSAGE_CHECK_VALID_WORKSPACE]: () => true,
  [channel.IPC_MESSAGE_CHECK_VALID_DIRECTORY]: isAbsolute,
  [channel.IPC_MESSAGE_MAKE_DIRECTORY]: isAbsolute,
  [channel.IPC_MESSAGE_CHECK_FILE_EXISTENCE]: isAbsolute,
  [channel.IPC_MESSAGE_GET_PROCESSING_STATE]: () => false,
  [channel.IPC_MESSAGE_GET_KEYSTORE_PATH]: () => '/home/mira/Olzara/keystore/keystore.jks',
  [channel.IPC_MESSAGE_CHECK_KEYSTORE_PATH]: isAbsolute,
  // The open project is read-only, so there is nothing to save.
  [channel.IPC_MESSAGE_CHECK_WRITABLE_FILE]: () => false,
  // The build never ends.
  [channel.IPC_MESSAGE_START_BUILD]: () => new Promise<boolean>(() => {}),
  // One fixed password succeeds and brings the request back with a result added; all others get
  // the failure and its message, so both outcomes can be reached by typing. The const assertions
  // keep each result a literal, by which the two shapes can be told apart.
  [channel.IPC_MESSAGE_CREATE_NEW_KEYSTORE]: ({ buildKeyStorePassword, ...keyStore }: NewKeyStoreRequest) =>
    buildKeyStorePassword === 'secret'
      ? ({ ...keyStore, buildKeyStorePassword, result: 'success' } as const)
      : ({ result: 'fail', message: 'Keystore password was incorrect' } as const),
}

function openForm({ dispatch, getState }: AppStore): void {
  dispatch(setWorkspacePath({ workspacePath: '/home/mira/Olzara' }))
  dispatch(setProjectFile('readOnly'))
  // The text has to exist before the label below refers to it by id.
  dispatch(updateUserStringResource({ ID_APP_LABEL: { defaultValue: 'Meridian', localizationArray: [] } }))
  // Read after the steps above, so that the spread carries the current slice over and only the
  // label and the path are replaced.
  const { build } = getState()
  const label = { stringResId: 'ID_APP_LABEL' }
  dispatch(initBuildSlice({ ...build, appLabel: label, locationPath: '/home/mira/Olzara/build/Meridian' }))
  // Sent after initBuildSlice, whose payload was copied from the state before this name was set.
  dispatch(setPackageName('com.olzara.meridian'))
  dispatch(setKeyStoreInfo({ buildKeyStorePath: '/home/mira/key.jks', buildKeyAlias: 'key0' }))
  // Opened last, so the form begins with everything set above.
  dispatch(openDialog('BuildDialog'))
}
/**
 * The story's answers are spread after the common ones and win where both have the same name.
 */
function show(prepare: (store: AppStore) => void = () => {}, others: HostAnswers = {}) {
  // The host is there before the store begins, whose flows look for it then.
  provideHost({ ...answers, ...others })
  return (
    <WithFace
      prepare={store => {
        openForm(store)
        prepare(store)
      }}
    >
      <DialogWrapperGroup />
    </WithFace>
  )
}

export const Form = () => show()
/** The project that this one was copied from is still there, and has the same package. */
export const Copy = () =>
  show(({ dispatch }) => dispatch(setProjectName({ projectName: 'Meridian by night', isSaveAs: true })), {
    // The common answers have none for this question, nor for the one below.
    [channel.IPC_MESSAGE_CHECK_PROJECT_EXISTENCE]: () => true,
    // No save ever ends.
    [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: () => new Promise(() => {}),
  })
export const Building = () =>
  show(({ dispatch, getState }) => {
    // Takes the slice as openForm left it. Since the host's promise for a build never settles, no
    // ending can overtake the 60 percent reported next.
    dispatch(startBuild(getState().build))
    dispatch(buildProgress({ progress: 60 }))
  })
export const NewKeystore = () => {
  // This story does not go through show, so it has to provide the answers itself.
  provideHost(answers)
  return (
    <WithFace>
      <CreateNewKeyDialog onClose={() => {}} onSetNewData={() => {}} />
    </WithFace>
  )
}

const diagnose = (diagnosis: MemoryFootprintResult | undefined) => (
  <WithFace>
    <CustomDialog options={{ title: 'Diagnosis', size: 'large', content: { diagnosis } }} onClose={() => {}} />
  </WithFace>
)
/**
 * The sizes are finished texts and nothing is compared here: that 112 MB is over the limit of 100
 * MB is stated by hasExceeded, which has to be kept in step with them.
 */
export const Diagnosis = () =>
  diagnose({
    memoryFootprint: [
      { type: 'Normal', currentMemory: '112 MB', limit: '/ 100 MB', hasExceeded: true },
      { type: 'Always on', currentMemory: '4 MB', limit: '/ 10 MB', hasExceeded: false },
    ],
  })
export const DiagnosisWithoutPlugin = () => diagnose(undefined)

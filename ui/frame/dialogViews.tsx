import { type ComponentType, useEffect, useReducer } from 'react'
import { hasHost } from '../desktop/hostMessages'
import { closeDialog, type DialogInfo, type DialogName, type DialogProps } from '../store/dialogs'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { shouldShowReleaseNote } from '../store/select/editor'
import { getWorkspaceDialogVisibility } from '../store/select/projects'
import { ErrorBoundary } from './ErrorBoundary'
import { KeptWorkNotice } from './KeptWorkNotice'
import { loadView } from './loadView'

const DrawnElsewhere = loadView<DialogProps<'ColorPickerDialog'>>(async () => () => null)

type LoadedDialog<Props extends object> = ReturnType<typeof loadView<Props>>

/** The view of each dialog, loaded when it is first opened. A name without a view does not compile. */
const DIALOG_VIEWS: { [Name in DialogName]: LoadedDialog<DialogProps<Name>> } = {
  WarningDialog: loadView(async () => (await import('../dialogs/message/MessageDialog')).WarningDialog),
  NoticeDialog: loadView(async () => (await import('../dialogs/message/MessageDialog')).NoticeDialog),
  BuildDialog: loadView(async () => (await import('../dialogs/publish/BuildDialog')).BuildDialog),
  SaveProjectDialog: loadView(async () => (await import('../dialogs/project/SaveProjectDialog')).SaveProjectDialog),
  OldVersionWarningDialog: loadView(
    async () => (await import('../dialogs/message/OldVersionWarningDialog')).OldVersionWarningDialog,
  ),
  CustomDialog: loadView(async () => (await import('../dialogs/message/CustomDialog')).CustomDialog),
  RunOnDeviceResultDialog: loadView(
    async () => (await import('../dialogs/devices/RunOnDeviceResultDialog')).RunOnDeviceResultDialog,
  ),
  FontDialog: loadView(async () => (await import('../dialogs/fonts/FontDialog')).FontDialog),
  AboutDialog: loadView(async () => (await import('../dialogs/information/AboutDialog')).AboutDialog),
  OpenSourceDialog: loadView(async () => (await import('../dialogs/information/TextFileDialogs')).OpenSourceDialog),
  TermsOfServiceDialog: loadView(
    async () => (await import('../dialogs/information/TextFileDialogs')).TermsOfServiceDialog,
  ),
  PluginEULADialog: loadView(async () => (await import('../dialogs/plugins/PluginEULADialog')).PluginEULADialog),
  PluginInfoDialog: loadView(async () => (await import('../dialogs/plugins/PluginInfoDialog')).PluginInfoDialog),
  ExecutePluginDialog: loadView(
    async () => (await import('../dialogs/plugins/ExecutePluginDialog')).ExecutePluginDialog,
  ),
  StyleGroupDialog: loadView(async () => (await import('../panels/styles/StyleSetEditor')).StyleSetEditor),
  ExportEncryptedDialog: loadView(
    async () => (await import('../dialogs/project/ExportEncryptedDialog')).ExportEncryptedDialog,
  ),
  ConnectedDeviceDialog: loadView(
    async () => (await import('../dialogs/devices/ConnectedDeviceDialog')).ConnectedDeviceDialog,
  ),
  CheckOffScreenAODDialog: loadView(
    async () => (await import('../dialogs/publish/CheckOffScreenAODDialog')).CheckOffScreenAODDialog,
  ),
  PreferencesDialog: loadView(async () => (await import('../dialogs/preferences/PreferencesDialog')).PreferencesDialog),
  SettingDialog: loadView(async () => (await import('../dialogs/settings/SettingDialog')).SettingDialog),
  AddNewOrEditIdDialog: loadView(
    async () => (await import('../dialogs/settings/AddNewOrEditIdDialog')).AddNewOrEditIdDialog,
  ),
  ImportImageSequenceDialog: loadView(
    async () => (await import('../dialogs/pictures/ImportAnimationDialog')).ImportImageSequenceDialog,
  ),
  ImportMultimediaDialog: loadView(
    async () => (await import('../dialogs/pictures/ImportAnimationDialog')).ImportMultimediaDialog,
  ),
  ImportFileDialog: loadView(async () => (await import('../dialogs/pictures/ImportFileDialog')).ImportFileDialog),
  AnalogClockAddImageDialog: loadView(
    async () => (await import('../dialogs/pictures/AnalogClockAddImageDialog')).AnalogClockAddImageDialog,
  ),
  ColorPickerDialog: DrawnElsewhere,
}

/** Those that read their own state. */
const EditorWarning = loadView(
  async () => (await import('../dialogs/message/EditorWarningDialogWrapper')).EditorWarningDialogWrapper,
)
const MigrationWarning = loadView(
  async () => (await import('../dialogs/message/MigrationWarningDialogWrapper')).MigrationWarningDialogWrapper,
)
const Decrypted = loadView(async () => (await import('../dialogs/project/DecryptedDialog')).DecryptedDialogWrapper)
const Workspace = loadView(async () => (await import('../dialogs/project/WorkspaceDialog')).WorkspaceDialog)
const ImportPreview = loadView(
  async () => (await import('../dialogs/pictures/ImportPreviewDialog')).ImportMultimediaThumbnailDialogWrapper,
)
const ReleaseNote = loadView(async () => (await import('../dialogs/information/ReleaseNoteDialog')).ReleaseNoteDialog)

/** Draws the open dialogs, the one opened last on top. Each opening begins with a new view. */
export function DialogWrapperGroup() {
  const dispatch = useAppDispatch()
  const infos = useLoadedDialogs()
  const isNewVersion = useAppSelector(shouldShowReleaseNote)
  const hasNoWorkspace = useAppSelector(state => hasHost() && getWorkspaceDialogVisibility(state))
  if (isNewVersion || hasNoWorkspace) {
    // They open by themselves, so whatever asks a question waits until they have been answered.
    return isNewVersion ? <ReleaseNote /> : <Workspace />
  }
  return (
    <>
      <EditorWarning />
      <MigrationWarning />
      <ImportPreview />
      {infos.map(({ dialog, options }) => {
        const View = DIALOG_VIEWS[dialog] as ComponentType<{ options: unknown; onClose: () => void }>
        return (
          <ErrorBoundary key={dialog} onFailure={() => dispatch(closeDialog(dialog))}>
            <View options={options} onClose={() => dispatch(closeDialog(dialog))} />
          </ErrorBoundary>
        )
      })}
      <Decrypted />
      <KeptWorkNotice />
    </>
  )
}

/** The open dialogs, up to the one that is still being loaded: whichever comes to the page last lies on top. */
function useLoadedDialogs(): DialogInfo[] {
  const dialogInfos = useAppSelector(state => state.editor.dialogInfos)
  const [, drawAgain] = useReducer((count: number) => count + 1, 0)
  const infos = Object.values(dialogInfos).filter(({ dialog, visibility }) => visibility && dialog in DIALOG_VIEWS)
  const missing = infos.find(({ dialog }) => !DIALOG_VIEWS[dialog].isLoaded())
  const name = missing?.dialog
  useEffect(() => {
    if (name) {
      DIALOG_VIEWS[name].load().then(drawAgain, drawAgain)
    }
  }, [name])
  return missing ? infos.slice(0, infos.indexOf(missing) + 1) : infos
}

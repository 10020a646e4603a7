import { type ComponentType, lazy, Suspense } from 'react'
import { hasHost } from '../desktop/hostMessages'
import { closeDialog, type DialogName, type DialogProps } from '../store/dialogs'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { shouldShowReleaseNote } from '../store/select/editor'
import { getWorkspaceDialogVisibility } from '../store/select/projects'
import { ErrorBoundary } from './ErrorBoundary'
import { useKeptWork } from './useKeptWork'

const load = <Props,>(find: () => Promise<ComponentType<Props>>) => lazy(async () => ({ default: await find() }))

const DrawnElsewhere = () => null

/** The view of each dialog, loaded when it is first opened. A name without a view does not compile. */
const DIALOG_VIEWS: { [Name in DialogName]: ComponentType<DialogProps<Name>> } = {
  WarningDialog: load(async () => (await import('../dialogs/message/MessageDialog')).WarningDialog),
  NoticeDialog: load(async () => (await import('../dialogs/message/MessageDialog')).NoticeDialog),
  BuildDialog: load(async () => (await import('../dialogs/publish/BuildDialog')).BuildDialog),
  SaveProjectDialog: load(async () => (await import('../dialogs/project/SaveProjectDialog')).SaveProjectDialog),
  OldVersionWarningDialog: load(
    async () => (await import('../dialogs/message/OldVersionWarningDialog')).OldVersionWarningDialog,
  ),
  CustomDialog: load(async () => (await import('../dialogs/message/CustomDialog')).CustomDialog),
  RunOnDeviceResultDialog: load(
    async () => (await import('../dialogs/devices/RunOnDeviceResultDialog')).RunOnDeviceResultDialog,
  ),
  FontDialog: load(async () => (await import('../dialogs/fonts/FontDialog')).FontDialog),
  AboutDialog: load(async () => (await import('../dialogs/information/AboutDialog')).AboutDialog),
  OpenSourceDialog: load(async () => (await import('../dialogs/information/TextFileDialogs')).OpenSourceDialog),
  TermsOfServiceDialog: load(async () => (await import('../dialogs/information/TextFileDialogs')).TermsOfServiceDialog),
  PluginEULADialog: load(async () => (await import('../dialogs/plugins/PluginEULADialog')).PluginEULADialog),
  PluginInfoDialog: load(async () => (await import('../dialogs/plugins/PluginInfoDialog')).PluginInfoDialog),
  ExecutePluginDialog: load(async () => (await import('../dialogs/plugins/ExecutePluginDialog')).ExecutePluginDialog),
  StyleGroupDialog: load(async () => (await import('../panels/styles/StyleSetEditor')).StyleSetEditor),
  ExportEncryptedDialog: load(
    async () => (await import('../dialogs/project/ExportEncryptedDialog')).ExportEncryptedDialog,
  ),
  ConnectedDeviceDialog: load(
    async () => (await import('../dialogs/devices/ConnectedDeviceDialog')).ConnectedDeviceDialog,
  ),
  CheckOffScreenAODDialog: load(
    async () => (await import('../dialogs/publish/CheckOffScreenAODDialog')).CheckOffScreenAODDialog,
  ),
  PreferencesDialog: load(async () => (await import('../dialogs/preferences/PreferencesDialog')).PreferencesDialog),
  SettingDialog: load(async () => (await import('../dialogs/settings/SettingDialog')).SettingDialog),
  AddNewOrEditIdDialog: load(
    async () => (await import('../dialogs/settings/AddNewOrEditIdDialog')).AddNewOrEditIdDialog,
  ),
  ImportImageSequenceDialog: load(
    async () => (await import('../dialogs/pictures/ImportAnimationDialog')).ImportImageSequenceDialog,
  ),
  ImportMultimediaDialog: load(
    async () => (await import('../dialogs/pictures/ImportAnimationDialog')).ImportMultimediaDialog,
  ),
  ImportFileDialog: load(async () => (await import('../dialogs/pictures/ImportFileDialog')).ImportFileDialog),
  AnalogClockAddImageDialog: load(
    async () => (await import('../dialogs/pictures/AnalogClockAddImageDialog')).AnalogClockAddImageDialog,
  ),
  ColorPickerDialog: DrawnElsewhere,
}

/** Those that read their own state. */
const EditorWarning = load(
  async () => (await import('../dialogs/message/EditorWarningDialogWrapper')).EditorWarningDialogWrapper,
)
const MigrationWarning = load(
  async () => (await import('../dialogs/message/MigrationWarningDialogWrapper')).MigrationWarningDialogWrapper,
)
const Decrypted = load(async () => (await import('../dialogs/project/DecryptedDialog')).DecryptedDialogWrapper)
const Workspace = load(async () => (await import('../dialogs/project/WorkspaceDialog')).WorkspaceDialog)
const ImportPreview = load(
  async () => (await import('../dialogs/pictures/ImportPreviewDialog')).ImportMultimediaThumbnailDialogWrapper,
)
const ReleaseNote = load(async () => (await import('../dialogs/information/ReleaseNoteDialog')).ReleaseNoteDialog)

/** Draws the open dialogs, the one opened last on top. Each opening begins with a new view. */
export function DialogWrapperGroup() {
  const dispatch = useAppDispatch()
  useKeptWork()
  const dialogInfos = useAppSelector(state => state.editor.dialogInfos)
  const isNewVersion = useAppSelector(shouldShowReleaseNote)
  const hasNoWorkspace = useAppSelector(state => hasHost() && getWorkspaceDialogVisibility(state))
  if (isNewVersion || hasNoWorkspace) {
    // They open by themselves, so whatever asks a question waits until they have been answered.
    return <Suspense>{isNewVersion ? <ReleaseNote /> : <Workspace />}</Suspense>
  }
  return (
    <Suspense>
      <EditorWarning />
      <MigrationWarning />
      <ImportPreview />
      {Object.values(dialogInfos)
        .filter(info => info.visibility)
        .map(({ dialog, options }) => {
          const View = DIALOG_VIEWS[dialog] as ComponentType<{ options: unknown; onClose: () => void }> | undefined
          return (
            View && (
              // While one is loaded, those below it stay as they are.
              <Suspense key={dialog}>
                <ErrorBoundary onFailure={() => dispatch(closeDialog(dialog))}>
                  <View options={options} onClose={() => dispatch(closeDialog(dialog))} />
                </ErrorBoundary>
              </Suspense>
            )
          )
        })}
      <Decrypted />
    </Suspense>
  )
}

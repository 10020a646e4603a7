import { type ComponentType, lazy, Suspense } from 'react'
import { hasHost } from '../desktop/hostMessages'
import { closeDialog, type DialogName, type DialogProps } from '../store/dialogs'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { shouldShowReleaseNote } from '../store/select/editor'
import { getWorkspaceDialogVisibility } from '../store/select/projects'
import { ErrorBoundary } from './ErrorBoundary'
import { useKeptWork } from './useKeptWork'

const DrawnElsewhere = () => null

/** The view of each dialog, loaded when it is first opened. A name without a view does not compile. */
const DIALOG_VIEWS: { [Name in DialogName]: ComponentType<DialogProps<Name>> } = {
  WarningDialog: lazy(async () => ({ default: (await import('../dialogs/message/MessageDialog')).WarningDialog })),
  NoticeDialog: lazy(async () => ({ default: (await import('../dialogs/message/MessageDialog')).NoticeDialog })),
  BuildDialog: lazy(async () => ({ default: (await import('../dialogs/publish/BuildDialog')).BuildDialog })),
  SaveProjectDialog: lazy(async () => ({
    default: (await import('../dialogs/project/SaveProjectDialog')).SaveProjectDialog,
  })),
  OldVersionWarningDialog: lazy(async () => ({
    default: (await import('../dialogs/message/OldVersionWarningDialog')).OldVersionWarningDialog,
  })),
  CustomDialog: lazy(async () => ({ default: (await import('../dialogs/message/CustomDialog')).CustomDialog })),
  RunOnDeviceResultDialog: lazy(async () => ({
    default: (await import('../dialogs/devices/RunOnDeviceResultDialog')).RunOnDeviceResultDialog,
  })),
  FontDialog: lazy(async () => ({ default: (await import('../dialogs/fonts/FontDialog')).FontDialog })),
  AboutDialog: lazy(async () => ({ default: (await import('../dialogs/information/AboutDialog')).AboutDialog })),
  OpenSourceDialog: lazy(async () => ({
    default: (await import('../dialogs/information/TextFileDialogs')).OpenSourceDialog,
  })),
  TermsOfServiceDialog: lazy(async () => ({
    default: (await import('../dialogs/information/TextFileDialogs')).TermsOfServiceDialog,
  })),
  PluginEULADialog: lazy(async () => ({
    default: (await import('../dialogs/plugins/PluginEULADialog')).PluginEULADialog,
  })),
  PluginInfoDialog: lazy(async () => ({
    default: (await import('../dialogs/plugins/PluginInfoDialog')).PluginInfoDialog,
  })),
  ExecutePluginDialog: lazy(async () => ({
    default: (await import('../dialogs/plugins/ExecutePluginDialog')).ExecutePluginDialog,
  })),
  StyleGroupDialog: lazy(async () => ({ default: (await import('../panels/styles/StyleSetEditor')).StyleSetEditor })),
  ExportEncryptedDialog: lazy(async () => ({
    default: (await import('../dialogs/project/ExportEncryptedDialog')).ExportEncryptedDialog,
  })),
  ConnectedDeviceDialog: lazy(async () => ({
    default: (await import('../dialogs/devices/ConnectedDeviceDialog')).ConnectedDeviceDialog,
  })),
  CheckOffScreenAODDialog: lazy(async () => ({
    default: (await import('../dialogs/publish/CheckOffScreenAODDialog')).CheckOffScreenAODDialog,
  })),
  PreferencesDialog: lazy(async () => ({
    default: (await import('../dialogs/preferences/PreferencesDialog')).PreferencesDialog,
  })),
  SettingDialog: lazy(async () => ({ default: (await import('../dialogs/settings/SettingDialog')).SettingDialog })),
  AddNewOrEditIdDialog: lazy(async () => ({
    default: (await import('../dialogs/settings/AddNewOrEditIdDialog')).AddNewOrEditIdDialog,
  })),
  ImportImageSequenceDialog: lazy(async () => ({
    default: (await import('../dialogs/pictures/ImportAnimationDialog')).ImportImageSequenceDialog,
  })),
  ImportMultimediaDialog: lazy(async () => ({
    default: (await import('../dialogs/pictures/ImportAnimationDialog')).ImportMultimediaDialog,
  })),
  ImportFileDialog: lazy(async () => ({
    default: (await import('../dialogs/pictures/ImportFileDialog')).ImportFileDialog,
  })),
  AnalogClockAddImageDialog: lazy(async () => ({
    default: (await import('../dialogs/pictures/AnalogClockAddImageDialog')).AnalogClockAddImageDialog,
  })),
  ColorPickerDialog: DrawnElsewhere,
}

/** Those that read their own state. */
const EditorWarning = lazy(async () => ({
  default: (await import('../dialogs/message/EditorWarningDialogWrapper')).EditorWarningDialogWrapper,
}))
const MigrationWarning = lazy(async () => ({
  default: (await import('../dialogs/message/MigrationWarningDialogWrapper')).MigrationWarningDialogWrapper,
}))
const Decrypted = lazy(async () => ({
  default: (await import('../dialogs/project/DecryptedDialog')).DecryptedDialogWrapper,
}))
const Workspace = lazy(async () => ({ default: (await import('../dialogs/project/WorkspaceDialog')).WorkspaceDialog }))
const ImportPreview = lazy(async () => ({
  default: (await import('../dialogs/pictures/ImportPreviewDialog')).ImportMultimediaThumbnailDialogWrapper,
}))
const ReleaseNote = lazy(async () => ({
  default: (await import('../dialogs/information/ReleaseNoteDialog')).ReleaseNoteDialog,
}))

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

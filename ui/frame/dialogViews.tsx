import { type ComponentType, useEffect, useState } from 'react'
import { hasHost } from '../desktop/hostMessages'
import { closeDialog, type DialogInfo, type DialogName, type DialogProps, openDialog } from '../store/dialogs'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { shouldShowReleaseNote } from '../store/select/editor'
import { getWorkspaceDialogVisibility } from '../store/select/projects'
import { ErrorBoundary } from './ErrorBoundary'
import { KeptWorkNotice } from './KeptWorkNotice'
import { loadView } from './loadView'

const DrawnElsewhere = loadView<DialogProps<'ColorPickerDialog'>>(async () => () => null)

type LoadedDialog<Props extends object> = ReturnType<typeof loadView<Props>>

/** The view of each dialog, loaded soon after the start, or when it is wanted before. A name without a view does not compile. */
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

/** Dialogs that read their own state. */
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
  useEarlyLoading()
  const infos = useDialogsInTurn()
  const giveUp = (dialog: DialogName) => {
    dispatch(closeDialog(dialog))
    if (dialog !== 'WarningDialog') {
      dispatch(openDialog('WarningDialog', { msg: 'This dialog can not be shown. Your work is still there.' }))
    }
  }
  const isNewVersion = useAppSelector(shouldShowReleaseNote)
  const hasNoWorkspace = useAppSelector(state => hasHost() && getWorkspaceDialogVisibility(state))
  if (isNewVersion || hasNoWorkspace) {
    // Both open by themselves, so whatever asks a question waits until they have been answered.
    return isNewVersion ? <ReleaseNote /> : <Workspace />
  }
  return (
    <>
      <EditorWarning />
      <MigrationWarning />
      <ImportPreview />
      {infos.map(({ dialog, options, turn = 0 }) => {
        const View = DIALOG_VIEWS[dialog] as ComponentType<{ options: unknown; onClose: () => void }>
        return (
          <ErrorBoundary key={dialog + turn} onFailure={() => giveUp(dialog)}>
            <View options={options} onClose={() => dispatch(closeDialog(dialog))} />
          </ErrorBoundary>
        )
      })}
      <Decrypted />
      <KeptWorkNotice />
    </>
  )
}

/**
 * Soon after the start all dialogs are at hand, also the one in which a project is saved: an update may replace the files
 * of the application while it runs. A dialog that can't be loaded is tried again when it is opened, and then shows why.
 */
function useEarlyLoading() {
  useEffect(() => void loadInTurn(), [])
}

async function loadInTurn() {
  for (const view of Object.values(DIALOG_VIEWS).filter(({ isLoaded }) => !isLoaded())) {
    await new Promise(resolve => requestIdleCallback(resolve))
    await view.load().catch(() => {})
  }
}

/**
 * The open dialogs, up to the one that is just coming: whichever comes to the page last lies on top, and of two that came
 * together the lower one would keep the focus and hide the other from screen readers.
 */
function useDialogsInTurn(): DialogInfo[] {
  const dialogInfos = useAppSelector(state => state.editor.dialogInfos)
  const [settled, setSettled] = useState<readonly DialogName[]>([])
  const infos = Object.values(dialogInfos).filter(({ dialog, visibility }) => visibility && dialog in DIALOG_VIEWS)
  const coming = infos.findIndex(({ dialog }) => !settled.includes(dialog))
  const name = infos[coming]?.dialog
  useEffect(() => {
    if (!name) {
      return
    }
    let isGone = false
    waitForFocus(name).then(() => !isGone && setSettled(names => [...names, name]))
    return () => {
      isGone = true
    }
  }, [name])
  if (settled.some(one => !dialogInfos[one]?.visibility)) {
    setSettled(settled.filter(one => dialogInfos[one]?.visibility))
  }
  return coming === -1 ? infos : infos.slice(0, coming + 1)
}

/** A dialog takes the focus in the frame after the one in which it is drawn. */
async function waitForFocus(name: DialogName): Promise<void> {
  await DIALOG_VIEWS[name].load().catch(() => {})
  await new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))
}

import { createAction } from '@reduxjs/toolkit'
import type { ReactNode } from 'react'
import type { MemoryFootprintResult } from '../../share/types/pluginCode'
import type { UsedPluginInfo } from '../../share/types/project'
import type { NamedPath } from '../../share/types/propertyValues'
import type { StringResourceByIdInfo } from '../data/texts/stringResources'

/** What a dialog shows that tells something or asks a question. */
export type MessageOptions = {
  /** A text stands beside a sign, anything else alone. */
  msg?: ReactNode
  /** "Warning", when absent. */
  icon?: 'Warning' | 'Error' | 'Info' | 'Complete'
  cancelable?: boolean
  /** A press outside stands for Cancel. */
  backdropAutoClose?: boolean
  /** In place of the buttons. */
  bottom?: ReactNode
  size?: DialogSize
  /** Called with true for OK and with false for Cancel, before the dialog closes. */
  handleClose?: (isConfirmed: boolean) => void
}
/** A ready view, a text, or the answer of the plug-in that measures a face. */
export type CustomContent =
  | { component: ReactNode }
  | { text: string; icon?: MessageOptions['icon'] }
  | { diagnosis: MemoryFootprintResult | undefined }
type CustomOptions = Pick<MessageOptions, 'cancelable' | 'bottom' | 'size' | 'handleClose'> & {
  title: string
  content: CustomContent
}
/** The terms of packages, or of installed plug-ins by their addresses. */
export type PluginTermsOptions = {
  pluginUrl?: string | readonly string[]
  /** "OK" for terms that are only read. Else the host waits for an answer. */
  bottomOption?: 'AgreeAndCancel' | 'OK'
}
/** For a new Text ID, or with one that is to be changed. */
export type TextIdOptions = {
  title: 'Add new ID' | 'Edit ID'
  textId?: string
  /** Those that there are. */
  userTextIds: readonly string[]
  stringResourceById?: StringResourceByIdInfo
  handleUpdateId: (textId: string, texts: StringResourceByIdInfo) => void
}
export type DialogSize = 'small' | 'medium' | 'large' | 'max' | 'custom'

/**
 * Every dialog by its name, with the options that its view gets; `undefined` where it has none. The views stand in
 * `ui/frame/dialogViews.tsx`.
 */
export type Dialogs = {
  WarningDialog: MessageOptions
  NoticeDialog: MessageOptions
  BuildDialog: undefined
  SaveProjectDialog: undefined
  OldVersionWarningDialog: undefined
  CustomDialog: CustomOptions
  FontDialog: undefined
  RunOnDeviceResultDialog: undefined
  AboutDialog: undefined
  OpenSourceDialog: undefined
  TermsOfServiceDialog: undefined
  PluginEULADialog: PluginTermsOptions
  PluginInfoDialog: UsedPluginInfo
  ExecutePluginDialog: undefined
  StyleGroupDialog: undefined
  /** Only says that one is open: what has opened it draws it. */
  ColorPickerDialog: undefined
  ExportEncryptedDialog: undefined
  ConnectedDeviceDialog: undefined
  /** How much of the always-on screen is lit. It leads on to the dialog of the next step. */
  CheckOffScreenAODDialog: { nextStep: 'build' | 'runOnDevice' }
  PreferencesDialog: undefined
  SettingDialog: { tabType: 'GENERAL' | 'DATA' } | undefined
  AddNewOrEditIdDialog: TextIdOptions
  ImportImageSequenceDialog: undefined
  ImportMultimediaDialog: undefined
  /** Pictures from elsewhere, with their full paths. */
  ImportFileDialog: { files: readonly NamedPath[] }
  AnalogClockAddImageDialog: { title: string; type: 'addStyle' | 'imageSwap' }
}
export type DialogName = keyof Dialogs

/** The inputs of every dialog's view. */
export type DialogProps<Name extends DialogName> = { options: Dialogs[Name]; onClose: () => void }

/** Whether it is open, and how it was opened. */
export type DialogInfo<Name extends DialogName = DialogName> = {
  dialog: Name
  visibility: boolean
  options?: Dialogs[Name]
  /** Messages that came while this one was open. Each is shown when the one before it has been read or answered. */
  waiting?: readonly DialogInfo<Name>[]
  /** How many messages it has waited for, so that each gets a view of its own. */
  turn?: number
}

export const updateDialogInfo = createAction<DialogInfo>('editor/updateDialogInfo')

/** Opens a dialog, or gives new options to one that is open; a message then waits until the open one is closed. */
export const openDialog = <Name extends DialogName>(
  dialog: Name,
  ...[options]: undefined extends Dialogs[Name] ? [options?: Dialogs[Name]] : [options: Dialogs[Name]]
) => updateDialogInfo({ dialog, visibility: true, options })

export const closeDialog = (dialog: DialogName) => updateDialogInfo({ dialog, visibility: false })

/** For a flow that waits until the designer has read what it tells. */
export const isClosing =
  (dialog: DialogName) =>
  (action: unknown): boolean =>
    updateDialogInfo.match(action) && action.payload.dialog === dialog && !action.payload.visibility

const MESSAGES: readonly DialogName[] = ['WarningDialog', 'NoticeDialog', 'CustomDialog']

/** What a dialog's record becomes when another one comes for it. */
export function followDialog(before: DialogInfo | undefined, next: DialogInfo): DialogInfo {
  if (!before?.visibility || !MESSAGES.includes(next.dialog)) {
    return next
  }
  const { waiting = [], turn = 0 } = before
  if (!next.visibility) {
    const [first, ...others] = waiting
    return first ? { ...first, waiting: others, turn: turn + 1 } : next
  }
  const text = getPlainText(next)
  const isKnown = text !== undefined && [before, ...waiting].some(message => getPlainText(message) === text)
  return isKnown ? before : { ...before, waiting: [...waiting, next] }
}

/** Of a message that nobody has to answer. To read it twice would tell nothing new. */
const getPlainText = ({ options }: DialogInfo) =>
  options && 'msg' in options && !options.handleClose && typeof options.msg === 'string' ? options.msg : undefined

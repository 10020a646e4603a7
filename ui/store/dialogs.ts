import { createAction } from '@reduxjs/toolkit'
import type { ReactNode } from 'react'
import type { MemoryFootprintResult } from '../../share/types/pluginCode'
import type { UsedPluginInfo } from '../../share/types/project'
import type { NamedPath } from '../../share/types/propertyValues'
import type { StringResourceByIdInfo } from '../data/texts/stringResources'

/** The content of a dialog that tells something or asks a question. */
export type MessageOptions = {
  /** The message. A text stands beside a sign, any other view alone. */
  msg?: ReactNode
  /** The sign beside the text, "Warning" when absent. */
  icon?: 'Warning' | 'Error' | 'Info' | 'Complete'
  cancelable?: boolean
  /** Whether a press outside stands for Cancel. */
  backdropAutoClose?: boolean
  /** A view in place of the buttons. */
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
  /** The buttons: "OK" for terms that are only read. In other cases the host waits for an answer. */
  bottomOption?: 'AgreeAndCancel' | 'OK'
}
/** The options of the dialog for a Text ID, be it new or changed. */
type TextIdOptions = {
  title: 'Add new ID' | 'Edit ID'
  textId?: string
  /** All Text IDs of the project. */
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
  /** A mark that a colour dialog is open. The control that has opened it draws it. */
  ColorPickerDialog: undefined
  ExportEncryptedDialog: undefined
  ConnectedDeviceDialog: undefined
  /** Measures the lit share of the always-on screen, and leads on to the dialog of the next step. */
  CheckOffScreenAODDialog: { nextStep: 'build' | 'runOnDevice' }
  PreferencesDialog: undefined
  SettingDialog: { tabType: 'GENERAL' | 'DATA' } | undefined
  AddNewOrEditIdDialog: TextIdOptions
  ImportImageSequenceDialog: undefined
  ImportMultimediaDialog: undefined
  /** The pictures that come from outside, with their full paths. */
  ImportFileDialog: { files: readonly NamedPath[] }
  AnalogClockAddImageDialog: { title: string; type: 'addStyle' | 'imageSwap' }
}
export type DialogName = keyof Dialogs

/** The inputs of every dialog's view. */
export type DialogProps<Name extends DialogName> = { options: Dialogs[Name]; onClose: () => void }

/** The state of a dialog: whether it is open, and with which options. */
export type DialogInfo<Name extends DialogName = DialogName> = {
  dialog: Name
  visibility: boolean
  options?: Dialogs[Name]
  /** Messages that came while this one was open. Each is shown when the one before it has been read or answered. */
  waiting?: readonly DialogInfo<Name>[]
  /** How often the dialog was closed before, so that each opening gets a view of its own. */
  turn?: number
}

export const updateDialogInfo = createAction<DialogInfo>('editor/updateDialogInfo')

/** Opens a dialog, or gives new options to one that is open; a message then waits until the open one is closed. */
export const openDialog = <Name extends DialogName>(
  dialog: Name,
  ...[options]: undefined extends Dialogs[Name] ? [options?: Dialogs[Name]] : [options: Dialogs[Name]]
) => updateDialogInfo({ dialog, visibility: true, options })

export const closeDialog = (dialog: DialogName) => updateDialogInfo({ dialog, visibility: false })

/** Tells the action that closes a dialog, for a flow that waits until the designer has read its message. */
export const isClosing =
  (dialog: DialogName) =>
  (action: unknown): boolean =>
    updateDialogInfo.match(action) && action.payload.dialog === dialog && !action.payload.visibility

const MESSAGES: readonly DialogName[] = ['WarningDialog', 'NoticeDialog', 'CustomDialog']

/** The new record of a dialog that is opened, also while it is open already. */
export function followDialog(before: DialogInfo | undefined, next: DialogInfo): DialogInfo {
  const { waiting = [], turn = 0 } = before ?? {}
  if (!next.visibility) {
    const [first = next, ...others] = waiting
    return { ...first, waiting: others, turn: turn + 1 }
  }
  if (!before?.visibility || !MESSAGES.includes(next.dialog)) {
    return { ...next, turn }
  }
  const text = getPlainText(next)
  const isKnown = text !== undefined && [before, ...waiting].some(message => getPlainText(message) === text)
  return isKnown ? before : { ...before, waiting: [...waiting, next] }
}

/** The text of a message that asks nothing. Such a message is shown once: to read it twice would tell nothing new. */
const getPlainText = ({ options }: DialogInfo) =>
  options && 'msg' in options && !options.handleClose && typeof options.msg === 'string' ? options.msg : undefined

import {
  IPC_MESSAGE_CHECK_FILE_EXISTENCE,
  IPC_MESSAGE_LOAD_STRINGRESOURCES_DATA,
  IPC_MESSAGE_OPEN_GENERAL_DIALOG,
  IPC_MESSAGE_OPEN_SAVE_DIALOG,
  IPC_MESSAGE_SAVE_STRINGRESOURCES_DATA,
} from '../../../share/constant/ipcMessages'
import { getErrorCode, getErrorMessage } from '../../../share/util/errors'
import { getFileName, ZIP_EXTENSION } from '../../../share/util/fileTypes'
import { getDuplicateStringResourceIds } from '../../data/texts/stringResources'
import { ipcInvoke, ipcSendSync } from '../../desktop/hostMessages'
import { describeFault } from '../../flow/project/diskFaults'
import { openDialog } from '../../store/dialogs'
import { setNotice } from '../../store/editor/editor'
import type { AppStore } from '../../store/rootReducer'
import { getOpening } from '../../store/select/projects'
import { getSystemTextIdInStringResource, getUserStringResourceValue, getUserTextsById } from '../../store/select/texts'
import { updateUserStringResource } from '../../store/stringResource'
import { mergeTexts, readImportedTexts } from './textIdRules'

/** Reads the texts that a translator has sent back. */
export async function importTexts(store: AppStore): Promise<void> {
  const { dispatch, getState } = store
  const opening = getOpening(getState())
  const [file] = ipcSendSync(IPC_MESSAGE_OPEN_GENERAL_DIALOG, 'Custom File Type', ['zip'], false) ?? []
  if (!file) {
    return
  }
  const answer = await ipcInvoke(IPC_MESSAGE_LOAD_STRINGRESOURCES_DATA, file).catch(error => ({
    err: { message: getErrorMessage(error) },
  }))
  if (!answer || getOpening(getState()) !== opening) {
    return
  }
  if ('err' in answer) {
    warn(store, answer.err.message)
    return
  }
  const imported = readImportedTexts(answer.result, getSystemTextIdInStringResource(getState()))
  const merge = () =>
    dispatch(updateUserStringResource(mergeTexts(getUserTextsById(getState()), imported, answer.result)))
  if (getDuplicateStringResourceIds(imported, getUserTextsById(getState())).length > 0) {
    const msg = 'The file contains existing text ID, Do you want to overwrite it?'
    const handleClose = (isConfirmed: boolean) => isConfirmed && merge()
    dispatch(openDialog('WarningDialog', { msg, cancelable: true, handleClose }))
  } else if (Object.keys(imported).length > 0) {
    merge()
  }
}

/** Writes the project's own texts as an archive of Android's string files. */
export async function exportTexts(store: AppStore): Promise<void> {
  const typed = ipcSendSync(IPC_MESSAGE_OPEN_SAVE_DIALOG)
  if (!typed) {
    return
  }
  const file = typed.endsWith(ZIP_EXTENSION) ? typed : typed + ZIP_EXTENSION
  // The system's dialog has asked about the name as it was typed.
  if (file !== typed && ipcSendSync(IPC_MESSAGE_CHECK_FILE_EXISTENCE, file)) {
    const msg = `"${getFileName(file)}" exists already. Do you want to overwrite it?`
    const handleClose = (isConfirmed: boolean) => isConfirmed && void writeArchive(store, file)
    store.dispatch(openDialog('WarningDialog', { msg, cancelable: true, handleClose }))
  } else {
    await writeArchive(store, file)
  }
}

async function writeArchive(store: AppStore, file: string): Promise<void> {
  try {
    await ipcInvoke(IPC_MESSAGE_SAVE_STRINGRESOURCES_DATA, file, getUserStringResourceValue(store.getState()))
    store.dispatch(setNotice(`Exported ${getFileName(file)}`))
  } catch (error) {
    warn(store, `The texts could not be exported. ${describeFault(getErrorCode(error))}`)
  }
}

const warn = ({ dispatch }: AppStore, msg: string) => dispatch(openDialog('WarningDialog', { msg }))

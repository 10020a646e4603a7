import * as effects from 'redux-saga/effects'
import { isClosing } from '../../store/dialogs'
import { initEditorSlice, setEditorWarningDialogInfo, setOverwriteDialogResult } from '../../store/editor/editor'
import { getDialogVisibility, getEditorWarningDialogInfo } from '../../store/select/editor'
import { type Flow, select } from '../effects'

/** Tells the designer something, and goes on at once. */
export const warn = (content: string) => setEditorWarningDialogInfo({ open: true, content, cancelable: false })

/** Waits until the designer has closed all messages of the kind, or a project that opens has. */
export function* untilRead(dialog: 'WarningDialog' | 'NoticeDialog'): Flow {
  while (yield* select(getDialogVisibility(dialog))) {
    yield effects.take([isClosing(dialog), initEditorSlice])
  }
}

/** Asks the designer, once all that was told before has been read. A project that closes meanwhile has answered "no". */
export function* ask(content: string): Flow<boolean> {
  while ((yield* select(getEditorWarningDialogInfo)).open) {
    yield effects.take([setEditorWarningDialogInfo, initEditorSlice])
  }
  yield effects.put(setEditorWarningDialogInfo({ open: true, content, cancelable: true }))
  const answer = yield effects.take([setOverwriteDialogResult, initEditorSlice])
  return setOverwriteDialogResult.match(answer) && answer.payload
}

import * as effects from 'redux-saga/effects'
import { isClosing } from '../../store/dialogs'
import { initEditorSlice, setEditorWarningDialogInfo, setOverwriteDialogResult } from '../../store/editor/editor'
import { getDialogVisibility } from '../../store/select/editor'
import { type Flow, select } from '../effects'

/** Tells the designer something, and goes on at once. */
export const warn = (content: string) => setEditorWarningDialogInfo({ open: true, content, cancelable: false })

/** Waits until the designer has closed all messages of the kind, or a project that opens has. */
export function* untilRead(dialog: 'WarningDialog' | 'NoticeDialog'): Flow {
  while (yield* select(getDialogVisibility(dialog))) {
    yield effects.take([isClosing(dialog), initEditorSlice])
  }
}

/** Asks the designer. A project that closes meanwhile, or another message in its place, has answered "no". */
export function* ask(content: string): Flow<boolean> {
  yield effects.put(setEditorWarningDialogInfo({ open: true, content, cancelable: true }))
  const answer = yield effects.take(
    (action: unknown) =>
      setOverwriteDialogResult.match(action) ||
      initEditorSlice.match(action) ||
      (setEditorWarningDialogInfo.match(action) && action.payload.open),
  )
  return setOverwriteDialogResult.match(answer) && answer.payload
}

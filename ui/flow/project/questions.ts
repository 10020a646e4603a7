import * as effects from 'redux-saga/effects'
import { initEditorSlice, setEditorWarningDialogInfo, setOverwriteDialogResult } from '../../store/editor/editor'
import type { Flow } from '../effects'

/** Tells the designer something, and goes on at once. */
export const warn = (content: string) => setEditorWarningDialogInfo({ open: true, content, cancelable: false })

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

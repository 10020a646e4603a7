import * as effects from 'redux-saga/effects'
import { initEditorSlice, setEditorWarningDialogInfo, setOverwriteDialogResult } from '../../store/editor/editor'
import type { Flow } from '../effects'

/** Tells the designer something about a project's file, and goes on at once. */
export const warn = (content: string) => setEditorWarningDialogInfo({ open: true, content, cancelable: false })

/** Asks the designer. A project that closes meanwhile has answered "no". */
export function* ask(content: string): Flow<boolean> {
  yield effects.put(setEditorWarningDialogInfo({ open: true, content, cancelable: true }))
  const answer = yield effects.take([setOverwriteDialogResult, initEditorSlice])
  return setOverwriteDialogResult.match(answer) && answer.payload
}

import * as effects from 'redux-saga/effects'
import { initEditorSlice, setEditorWarningDialogInfo, setOverwriteDialogResult } from '../../store/editor/editor'
import type { RootState } from '../../store/rootReducer'
import { getDialogVisibility, getEditorWarningDialogInfo } from '../../store/select/editor'
import { type Flow, waitUntil } from '../effects'

/** Tells the designer something, and goes on at once. */
export const warn = (content: string) => setEditorWarningDialogInfo({ open: true, content, cancelable: false })

/** Waits until the designer has closed all messages of the kind, or a project that opens has. */
export const untilRead = (dialog: 'WarningDialog' | 'NoticeDialog'): Flow =>
  waitUntil(state => !getDialogVisibility(dialog)(state))

/** Whether nothing is being told or asked that would go with the open project. */
export const isAllRead = (state: RootState): boolean =>
  !getDialogVisibility('WarningDialog')(state) && !getEditorWarningDialogInfo(state).open

/**
 * Asks the designer, once all that was told before has been read. The answer is "no" as well when the project closes, and
 * when another question takes this one's place, such as the same one after a second press on the close button.
 */
export function* ask(content: string): Flow<boolean> {
  yield* waitUntil(state => !isUnread(state))
  yield effects.put(setEditorWarningDialogInfo({ open: true, content, cancelable: true }))
  const answer = yield effects.take([setOverwriteDialogResult, initEditorSlice, isQuestion])
  return setOverwriteDialogResult.match(answer) && answer.payload
}

function isUnread(state: RootState): boolean {
  const { open, cancelable } = getEditorWarningDialogInfo(state)
  return open && !cancelable
}

const isQuestion = (action: unknown): boolean => setEditorWarningDialogInfo.match(action) && action.payload.cancelable

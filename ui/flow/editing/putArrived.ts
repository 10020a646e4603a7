import type { UnknownAction } from '@reduxjs/toolkit'
import { put, take } from 'redux-saga/effects'
import { redo, undo, undoableEnd, undoableStart } from '../../store/history'
import type { RootState } from '../../store/rootReducer'
import { getSelectedIds } from '../../store/select/selection'
import { changeCurrentElementsDone } from '../../store/watchface/selection'
import { type Flow, putUndoable, select } from '../effects'

/** What was selected by the latest file that came, and not by the designer. */
let selectedByFile: readonly string[] | undefined

/**
 * Puts what the host has copied into the face. New layers are selected, unless the designer is at work on something else
 * by then: what is typed or chosen belongs to the layers of before. `selected` are those of the request.
 */
export function* putArrived(action: UnknownAction, selected: readonly string[], andThen?: () => void): Flow {
  while (yield* select(isInGesture)) {
    // Else it would belong to the undo step of a drag.
    yield take([undoableEnd, undo, redo])
  }
  const current = yield* select(getSelectedIds)
  const hasChosen = current !== selectedByFile && current.join() !== selected.join()
  const isElsewhere = hasChosen || (yield* select(isDialogOrTextOpen))
  yield put(undoableStart())
  try {
    yield* putUndoable(action, andThen)
    const next = yield* select(getSelectedIds)
    if (next === current) {
      return
    }
    if (isElsewhere) {
      yield put(changeCurrentElementsDone({ elements: [...current] }))
    } else {
      selectedByFile = next
    }
  } finally {
    yield put(undoableEnd())
  }
}

const isInGesture = ({ watchface }: RootState): boolean => !!watchface.open?.general

/** Each of them keeps the keys for itself. */
const isDialogOrTextOpen = ({ shortcuts }: RootState): boolean =>
  shortcuts.shortcutsTaken.some(({ preventDefault, isTyping }) => preventDefault || isTyping)

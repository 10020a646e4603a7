import type { Dispatch, UnknownAction } from '@reduxjs/toolkit'
import {
  undoableColorPickerEnd,
  undoableColorPickerResume,
  undoableColorPickerStart,
  undoableEnd,
  undoableStart,
} from './history'

// Brackets of undo steps for views. Flows put the bracket actions themselves.

/** Makes one undo step of the action and of everything that it leads to at once. */
export const dispatchUndoable = (dispatch: Dispatch, action: UnknownAction): void =>
  runUndoable(dispatch, () => dispatch(action))

/** Makes one undo step of all that is dispatched while the function runs. */
export function runUndoable(dispatch: Dispatch, run: () => void): void {
  dispatchUndoableStart(dispatch)
  try {
    run()
  } finally {
    dispatchUndoableEnd(dispatch)
  }
}

export function dispatchUndoableStart(dispatch: Dispatch): void {
  dispatch(undoableStart())
}

export function dispatchUndoableEnd(dispatch: Dispatch): void {
  dispatch(undoableEnd())
}

/** Does the same for the colour dialog, whose own bracket outlasts an undo. */
export const dispatchColorPickerUndoable = (dispatch: Dispatch, action: UnknownAction): void =>
  runColorPickerUndoable(dispatch, () => dispatch(action))

export function runColorPickerUndoable(dispatch: Dispatch, run: () => void): void {
  dispatchColorPickerUndoableStart(dispatch)
  try {
    run()
  } finally {
    dispatchColorPickerUndoableEnd(dispatch)
  }
}

export function dispatchColorPickerUndoableStart(dispatch: Dispatch): void {
  dispatch(undoableColorPickerStart())
}

/** Opens the latest step again, in place of a start. */
export function dispatchColorPickerUndoableResume(dispatch: Dispatch): void {
  dispatch(undoableColorPickerResume())
}

export function dispatchColorPickerUndoableEnd(dispatch: Dispatch): void {
  dispatch(undoableColorPickerEnd())
}

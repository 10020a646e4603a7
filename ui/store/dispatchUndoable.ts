import type { Dispatch, UnknownAction } from '@reduxjs/toolkit'
import { undoableColorPickerEnd, undoableColorPickerStart, undoableEnd, undoableStart } from './history'

// For views. Flows put the bracket actions themselves.

/** Makes one undo step of the action and of everything that it leads to at once. */
export function dispatchUndoable(dispatch: Dispatch, action: UnknownAction): void {
  dispatchUndoableStart(dispatch)
  try {
    dispatch(action)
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

/** Repeated changes of one colour or opacity become a single step. */
export function dispatchColorPickerUndoable(dispatch: Dispatch, action: UnknownAction): void {
  dispatchColorPickerUndoableStart(dispatch)
  try {
    dispatch(action)
  } finally {
    dispatchColorPickerUndoableEnd(dispatch)
  }
}

export function dispatchColorPickerUndoableStart(dispatch: Dispatch): void {
  dispatch(undoableColorPickerStart())
}

export function dispatchColorPickerUndoableEnd(dispatch: Dispatch): void {
  dispatch(undoableColorPickerEnd())
}

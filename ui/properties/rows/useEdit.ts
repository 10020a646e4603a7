import type { UnknownAction } from '@reduxjs/toolkit'
import { runUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch, useAppStore, useStateValue } from '../../store/hooks'
import type { AppStore, RootState } from '../../store/rootReducer'
import type { Edit } from '../edits/edit'

/** What a row shows of an edit, and the one undo step that a change is. */
export function useEdit<Value>(edit: Edit<Value>) {
  const change = useUndoable()
  const read = useStateValue(state => ({
    values: edit.getValues(state),
    disabled: edit.isLocked?.(state) ?? false,
    hasTags: edit.tags?.isAllowed(state) ?? false,
  }))
  return { ...read, onChange: (value: Value) => change(state => edit.change(value, state)) }
}

/** Makes one undo step of all the actions. */
export function useUndoable() {
  const store = useAppStore()
  return (getActions: (state: RootState) => readonly UnknownAction[]) => dispatchAll(store, getActions)
}

export const dispatchAll = (
  { dispatch, getState }: AppStore,
  getActions: (state: RootState) => readonly UnknownAction[],
): void =>
  runUndoable(dispatch, () => {
    for (const action of getActions(getState())) {
      dispatch(action)
    }
  })

/** Makes one undo step of all that is dispatched meanwhile. */
export function useStep() {
  const dispatch = useAppDispatch()
  return (run: () => void) => runUndoable(dispatch, run)
}

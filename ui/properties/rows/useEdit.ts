import type { UnknownAction } from '@reduxjs/toolkit'
import { runUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch, useAppStore, useStateValue } from '../../store/hooks'
import type { AppStore, RootState } from '../../store/rootReducer'
import type { Edit } from '../edits/edit'

/** The part of a control that a row gives it: the values, whether they are locked, and a change as one undo step. */
export function useEdit<Value>(edit: Edit<Value>, isOff = false) {
  const { tags } = edit
  const change = useUndoable()
  const { hasTags, ...shown } = useStateValue(state => ({
    values: edit.getValues(state),
    disabled: isOff || (edit.isLocked?.(state) ?? false),
    hasTags: tags?.isAllowed(state) ?? false,
  }))
  return {
    ...shown,
    onChange: (value: Value) => change(state => edit.change(value, state)),
    /** Nothing where the value can't follow the watch. */
    onTagChange: tags && hasTags ? (text: string) => change(() => [tags.change(text)]) : undefined,
  }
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

import type { UnknownAction } from '@reduxjs/toolkit'
import type { RootState } from '../../store/rootReducer'

/** One value that the selected elements share, and how the designer changes it. It has no view. */
export type Edit<Value> = {
  /** One for each selected element that has it. */
  getValues: (state: RootState) => readonly Value[]
  /** The actions that give the value to all of them; together they are one undo step. */
  change: (value: Value, state: RootState) => readonly UnknownAction[]
}

import { combineReducers } from '@reduxjs/toolkit'
import { ConditionalLineReducer } from './conditionalLine'
import { undoable } from './history'
import { initWatchfaceSlice } from './watchface/document'
import { watchfaceReducer } from './watchface/reducer'

/** A slice joins with its key here. */
export const rootReducer = combineReducers({
  watchface: undoable(watchfaceReducer, initWatchfaceSlice.match),
  conditionalLine: ConditionalLineReducer,
})

export type RootState = ReturnType<typeof rootReducer>

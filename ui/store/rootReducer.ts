import { combineReducers } from '@reduxjs/toolkit'
import { ConditionalLineReducer } from './conditionalLine'
import { dataSourceSlice } from './dataSource'
import { undoable } from './history'
import { stringResourceSlice } from './stringResource'
import { initWatchfaceSlice } from './watchface/document'
import { watchfaceReducer } from './watchface/reducer'

/** A slice joins with its key here. */
export const rootReducer = combineReducers({
  watchface: undoable(watchfaceReducer, initWatchfaceSlice.match),
  datasource: dataSourceSlice.reducer,
  conditionalLine: ConditionalLineReducer,
  stringResource: stringResourceSlice.reducer,
})

export type RootState = ReturnType<typeof rootReducer>

import { combineReducers, type Store } from '@reduxjs/toolkit'
import { buildSlice } from './build'
import { clipboardSlice } from './clipboard'
import { ConditionalLineReducer } from './conditionalLine'
import { dataSourceSlice } from './dataSource'
import { editorSlice } from './editor/editor'
import { undoable } from './history'
import { persistenceSlice } from './persistence'
import { pluginSlice } from './plugin'
import { preferencepersistenceSlice } from './preferences'
import { projectsSlice } from './projects'
import { settingSlice } from './setting'
import { shortcutsReducer } from './shortcuts'
import { stringResourceSlice } from './stringResource'
import { initWatchfaceSlice } from './watchface/document'
import { watchfaceReducer } from './watchface/reducer'

/** All slices by their keys in the state. */
export const rootReducer = combineReducers({
  watchface: undoable(watchfaceReducer, initWatchfaceSlice.match),
  clipboard: clipboardSlice.reducer,
  persistence: persistenceSlice.reducer,
  setting: settingSlice.reducer,
  editor: editorSlice.reducer,
  projects: projectsSlice.reducer,
  shortcuts: shortcutsReducer,
  build: buildSlice.reducer,
  datasource: dataSourceSlice.reducer,
  preferencePersistence: preferencepersistenceSlice.reducer,
  conditionalLine: ConditionalLineReducer,
  plugin: pluginSlice.reducer,
  stringResource: stringResourceSlice.reducer,
})

export type RootState = ReturnType<typeof rootReducer>
export type AppStore = Store<RootState>

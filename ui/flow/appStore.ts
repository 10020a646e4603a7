import { configureStore, Tuple } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { type AppStore, rootReducer } from '../store/rootReducer'
import { rootFlow } from './rootFlow'

/** The state and the flows that answer its actions: one for the page, and one for each test and story. */
export function createAppStore(): AppStore {
  const runner = createSagaMiddleware()
  const store = configureStore({
    reducer: rootReducer,
    middleware: () => new Tuple(runner),
    // Actions carry the passwords of projects and keystores.
    devTools: false,
    enhancers: getDefault => getDefault({ autoBatch: false }),
  })
  runner.run(rootFlow)
  return store
}

import { configureStore, Tuple } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { type AppStore, rootReducer } from '../store/rootReducer'
import { keepState, restoreState, type Storage } from './keptState'
import { rootFlow } from './rootFlow'

/** The state and the flows that answer its actions: one for the page, and one for each test and story. */
export function createAppStore(
  storage?: Storage,
): AppStore & { persistor: { flush: () => void }; endFlows: () => void } {
  const runner = createSagaMiddleware()
  const store = configureStore({
    reducer: rootReducer,
    // The kept state comes before anything is drawn, so that the first frame looks as the last run has left it.
    preloadedState: restoreState(rootReducer(undefined, { type: '' }), storage),
    middleware: () => new Tuple(runner),
    // Actions carry the passwords of projects and keystores.
    devTools: false,
    enhancers: getDefault => getDefault({ autoBatch: false }),
  })
  const persistor = keepState(store, storage)
  runner.setContext({ persistor })
  const flows = runner.run(rootFlow)
  return Object.assign(store, { persistor, endFlows: () => flows.cancel() })
}

/*
 * Checks, against the real root reducer, that takeEvery confines an error to the handler it arose
 * in. Two handlers listen to the same action, and the first puts a change to an element that does
 * not exist.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { call, put } from 'redux-saga/effects'
import { expect, test, vi } from 'vitest'
import { copySelected } from '../store/clipboard'
import { rootReducer } from '../store/rootReducer'
import { setProperty } from '../store/watchface/properties'
import type { Flow } from './effects'
import { takeEvery } from './takeActions'

test('a handler whose action is refused ends alone, and hears the next one', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const runner = createSagaMiddleware()
  const store = configureStore({ reducer: rootReducer, middleware: () => new Tuple(runner) })
  const heard: string[] = []
  runner.run(function* (): Flow {
    yield takeEvery(copySelected, function* (): Flow {
      heard.push('refused')
      yield put(
        setProperty({ id: 'gone', category: 'color', propName: 'color', propValue: { r: 0, g: 0, b: 0, a: 255 } }),
      )
      heard.push('never')
    })
    yield takeEvery(copySelected, function* (): Flow {
      yield call(() => heard.push('other'))
    })
  })
  store.dispatch(copySelected())
  store.dispatch(copySelected())
  // Handlers here run inside the dispatch, so nothing is awaited. Each of the two dispatches adds
  // "refused" and "other" and logs one error, while "never" stays out because the put throws.
  expect(heard).toEqual(['refused', 'other', 'refused', 'other'])
  expect(logged).toHaveBeenCalledTimes(2)
  logged.mockRestore()
})

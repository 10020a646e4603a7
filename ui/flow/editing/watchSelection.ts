import { put } from 'redux-saga/effects'
import { finishEditing } from '../../store/finishEditing'
import { changeCurrentElements, changeCurrentElementsDone } from '../../store/watchface/selection'
import type { Flow } from '../effects'
import { takeEvery } from '../takeActions'

export function* watchSelection(): Flow {
  yield takeEvery(changeCurrentElements, function* ({ payload }): Flow {
    // What was typed for the elements of before still goes to them.
    finishEditing('selection')
    yield put(changeCurrentElementsDone(payload))
  })
}

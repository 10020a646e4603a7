import { put } from 'redux-saga/effects'
import { finishEditing } from '../../store/finishEditing'
import { deleteSelected, deleteSelectedDone } from '../../store/watchface/layerTree'
import { changeCurrentElements, changeCurrentElementsDone } from '../../store/watchface/selection'
import type { Flow } from '../effects'
import { takeEvery } from '../takeActions'

/** Requests about the elements of the face. None of them waits, so that all belongs to the undo step of its request. */
export function* watchElement(): Flow {
  yield takeEvery(changeCurrentElements, function* ({ payload }): Flow {
    // What was typed for the elements of before still goes to them.
    finishEditing('selection')
    yield put(changeCurrentElementsDone(payload))
  })
  yield takeEvery(deleteSelected, function* (): Flow {
    yield put(deleteSelectedDone())
  })
}

import { put } from 'redux-saga/effects'
import { clearCurrentConditionalLineFrames, clearSelectedConditionalLineItem } from '../../store/conditionalLine'
import { finishEditing } from '../../store/finishEditing'
import type { RootState } from '../../store/rootReducer'
import { getIsLayerSearching } from '../../store/select/editor'
import { dropDescentOfContainedParent, getAllElementIds, searchTree } from '../../store/select/face'
import { deleteSelected, deleteSelectedDone } from '../../store/watchface/layerTree'
import {
  changeCurrentElements,
  changeCurrentElementsDone,
  setSelectedElementAll,
  setSelectedElementAllDone,
} from '../../store/watchface/selection'
import { type Flow, select } from '../effects'
import { takeEvery } from '../takeActions'
import { watchNewElements } from './newElements'

/** Requests about the elements of the face. None of them waits, so that all belongs to the undo step of its request. */
export function* watchElement(): Flow {
  yield* watchNewElements()
  yield takeEvery(deleteSelected, function* (): Flow {
    yield put(deleteSelectedDone())
    yield put(clearCurrentConditionalLineFrames())
    yield put(clearSelectedConditionalLineItem())
  })
  yield takeEvery(setSelectedElementAll, function* (): Flow {
    yield put(setSelectedElementAllDone({ currentScene: 0, elements: yield* select(listSelectable) }))
  })
  yield takeEvery(changeCurrentElements, function* ({ payload }): Flow {
    // A typed value still goes to the elements for which it was typed.
    finishEditing('selection')
    yield put(changeCurrentElementsDone(payload))
  })
}

/** The layers that the list shows. A container stands for its children. */
function listSelectable(state: RootState): string[] {
  const listed = getIsLayerSearching(state) ? searchTree(state) : getAllElementIds(state)
  return dropDescentOfContainedParent(state, listed)
}

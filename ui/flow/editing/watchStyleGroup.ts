import { isAnyOf, type UnknownAction } from '@reduxjs/toolkit'
import { put } from 'redux-saga/effects'
import { clearHistory, redo, undo } from '../../store/history'
import type { RootState } from '../../store/rootReducer'
import { getScenes } from '../../store/select/face'
import { getRawStyleGroups } from '../../store/select/styles'
import { initWatchfaceSlice, loadScene, setStyleGroup } from '../../store/watchface/document'
import { setMultipleTransformProperty } from '../../store/watchface/geometry'
import type { Flow } from '../effects'
import { select } from '../effects'
import { takeEvery } from '../takeActions'
import { findGoneMembers, findMemberCorrections, findOldSelection, findStyleCorrections } from './styleGroupCorrections'

const anyAction = { match: (_action: unknown): _action is UnknownAction => true }
/** Actions that bring a face with its style sets, which are left as they were. */
const isNoEdit = isAnyOf(undo, redo, clearHistory, initWatchfaceSlice, loadScene, setStyleGroup)
/** A step of a drag on the canvas, which has to be quick and changes no style. */
const isDragStep = setMultipleTransformProperty.match

/** Keeps the style sets in step with the face. Nothing here waits, so it all belongs to the undo step of its cause. */
export function* watchStyleGroup(): Flow {
  yield takeEvery([undo, redo, clearHistory], () => correct(findGoneMembers))
  yield takeEvery([undo, redo], () => correct(findOldSelection))
  let [scenes, sets] = yield* select(getParts)
  yield takeEvery(anyAction, function* (action): Flow {
    const [scenesBefore, setsBefore] = [scenes, sets]
    ;[scenes, sets] = yield* select(getParts)
    if (!isNoEdit(action) && !isDragStep(action) && (scenes !== scenesBefore || sets !== setsBefore)) {
      yield* correct(findMemberCorrections)
      yield* correct(findStyleCorrections)
    }
  })
}

const getParts = (state: RootState) => [getScenes(state), getRawStyleGroups(state)] as const

function* correct(findCorrections: (state: RootState) => UnknownAction[]): Flow {
  for (const correction of yield* select(findCorrections)) {
    yield put(correction)
  }
}

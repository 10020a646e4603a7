import { isAnyOf, type UnknownAction } from '@reduxjs/toolkit'
import { put } from 'redux-saga/effects'
import type { Element } from '../../../share/types/element'
import { clearHistory, redo, undo } from '../../store/history'
import type { RootState } from '../../store/rootReducer'
import { getAllElements } from '../../store/select/face'
import { getRawStyleGroups } from '../../store/select/styles'
import { initWatchfaceSlice, loadScene, setStyleGroup } from '../../store/watchface/document'
import type { Flow } from '../effects'
import { select } from '../effects'
import { takeEvery } from '../takeActions'
import { findGoneMembers, findMemberCorrections, findOldSelection, findStyleCorrections } from './styleGroupCorrections'

const anyAction = { match: (_action: unknown): _action is UnknownAction => true }
/** Actions that bring a face with its style sets, which are left as they were. */
const isNoEdit = isAnyOf(undo, redo, clearHistory, initWatchfaceSlice, loadScene, setStyleGroup)

/** Keeps the style sets in step with the face. Nothing here waits, so it all belongs to the undo step of its cause. */
export function* watchStyleGroup(): Flow {
  yield takeEvery([undo, redo, clearHistory], () => correct(findGoneMembers))
  yield takeEvery([undo, redo], () => correct(findOldSelection))
  let [all, sets] = yield* select(getParts)
  yield takeEvery(anyAction, function* (action): Flow {
    const [allBefore, setsBefore] = [all, sets]
    ;[all, sets] = yield* select(getParts)
    if (!isNoEdit(action) && (sets !== setsBefore || !haveSameStyles(all, allBefore))) {
      yield* correct(findMemberCorrections)
      yield* correct(findStyleCorrections)
    }
  })
}

const getParts = (state: RootState) => [getAllElements(state), getRawStyleGroups(state)] as const

/** Whether nothing has changed on which the sets depend, as while layers are moved. */
const haveSameStyles = (all: readonly Element[], before: readonly Element[]): boolean =>
  all === before ||
  (all.length === before.length &&
    all.every((element, at) => {
      const last = before[at] as Element
      return (
        element === last ||
        (FIELDS.every(field => element[field] === last[field]) &&
          CATEGORIES.every(category => element.categories[category] === last.categories[category]))
      )
    }))
const FIELDS = ['id', 'visible', 'visibleOnAOD', 'clipper'] as const
const CATEGORIES = ['style', 'image', 'multimedia', 'textAppearance'] as const

function* correct(findCorrections: (state: RootState) => UnknownAction[]): Flow {
  for (const correction of yield* select(findCorrections)) {
    yield put(correction)
  }
}

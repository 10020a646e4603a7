import type { UnknownAction } from '@reduxjs/toolkit'
import { put } from 'redux-saga/effects'
import { clearHistory, redo, undo } from '../../store/history'
import type { RootState } from '../../store/rootReducer'
import { makeMask, ungroupTarget, unmask } from '../../store/watchface/grouping'
import { importMultipleImageDone } from '../../store/watchface/imageImports'
import { showElement, showSelected, toggleVisibilitySelected } from '../../store/watchface/layerStates'
import { deleteSelectedDone, moveAfter, moveBefore, moveToGroup, moveToRoot } from '../../store/watchface/layerTree'
import { importMultipleMultimediaDone } from '../../store/watchface/multimediaImports'
import { pasteElementsOfClipboard, pasteStyleOfClipboard } from '../../store/watchface/newLayers'
import {
  changeComplicationSlotFixedType,
  changeComplicationSlotLayout,
  changeComplicationSlotSelectedType,
  deleteComplicationSlotLayout,
} from '../../store/watchface/slots'
import { removeImageReferenceInfo } from '../../store/watchface/styleChoices'
import { makeStyleGroup, moveStyleGroupSelectedElements, ungroupStyleGroup } from '../../store/watchface/styleGroups'
import { setFontProperty, setFontStyleProperty } from '../../store/watchface/texts'
import type { Flow } from '../effects'
import { select } from '../effects'
import { takeEvery } from '../takeActions'
import {
  findGoneMembers,
  findLostSets,
  findMemberCorrections,
  findOldSelection,
  findStyleCorrections,
} from './styleGroupCorrections'

/** What can change which elements have styles, or which of them gives a mask its shape. */
const faceEdits = [
  importMultipleImageDone,
  importMultipleMultimediaDone,
  setFontStyleProperty,
  setFontProperty,
  deleteSelectedDone,
  pasteElementsOfClipboard,
  pasteStyleOfClipboard,
  removeImageReferenceInfo,
  makeMask,
  unmask,
  ungroupTarget,
  moveAfter,
  moveBefore,
  moveToRoot,
  moveToGroup,
  changeComplicationSlotLayout,
  changeComplicationSlotSelectedType,
  changeComplicationSlotFixedType,
  deleteComplicationSlotLayout,
]

/** Keeps the style sets in step with the face. Nothing here waits, so it all belongs to the undo step of its cause. */
export function* watchStyleGroup(): Flow {
  yield takeEvery([undo, redo, clearHistory], () => correct(findGoneMembers))
  yield takeEvery([undo, redo], () => correct(findOldSelection))
  yield takeEvery(faceEdits, function* (): Flow {
    yield* correct(findMemberCorrections)
    yield* correct(findStyleCorrections)
  })
  yield takeEvery([showSelected, showElement, toggleVisibilitySelected], function* (): Flow {
    yield* correct(findLostSets)
    yield* correct(findStyleCorrections)
  })
  yield takeEvery([makeStyleGroup, moveStyleGroupSelectedElements, ungroupStyleGroup], () =>
    correct(findStyleCorrections),
  )
}

function* correct(findCorrections: (state: RootState) => UnknownAction[]): Flow {
  for (const correction of yield* select(findCorrections)) {
    yield put(correction)
  }
}

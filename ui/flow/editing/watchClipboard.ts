import { put } from 'redux-saga/effects'
import {
  copySelected,
  copySelectedSuccess,
  duplicateSelected,
  duplicateSelectedSuccess,
  pasteSelected,
  pasteSelectedSuccess,
  styleCopySelected,
  styleCopySelectedSuccess,
  stylePasteSelected,
  stylePasteSelectedSuccess,
} from '../../store/clipboard'
import { setNotice } from '../../store/editor/editor'
import type { RootState } from '../../store/rootReducer'
import { getClipboardContent, getStyleCopyInfo } from '../../store/select/clipboard'
import { getSelectedElements, getSelectedElementsFromTop } from '../../store/select/selection'
import { pasteElementsOfClipboard, pasteStyleOfClipboard } from '../../store/watchface/newLayers'
import { type Flow, putUndoable, select } from '../effects'
import { takeEvery } from '../takeActions'

/** Copying and pasting within the editor. The clipboard holds text, so that a copy stays as it was copied. */
export function* watchClipboard(): Flow {
  yield takeEvery(copySelected, function* (): Flow {
    yield put(copySelectedSuccess({ content: yield* select(copyElementContent), clipboardType: 'Layer' }))
  })
  yield takeEvery(pasteSelected, function* (): Flow {
    yield* putUndoable(pasteElementsOfClipboard({ content: yield* select(getClipboardContent) }))
    yield put(pasteSelectedSuccess())
  })
  yield takeEvery(duplicateSelected, function* (): Flow {
    yield* putUndoable(pasteElementsOfClipboard({ content: yield* select(copyElementContent) }))
    yield put(duplicateSelectedSuccess())
  })
  yield takeEvery(styleCopySelected, function* (): Flow {
    yield put(styleCopySelectedSuccess({ content: yield* select(copyStyle), clipboardType: 'Style' }))
    yield put(setNotice('Style copied'))
  })
  yield takeEvery(stylePasteSelected, function* (): Flow {
    const content = yield* select(getClipboardContent)
    yield* putUndoable(pasteStyleOfClipboard({ content, styleCopyInfo: yield* select(getStyleCopyInfo) }))
    yield put(stylePasteSelectedSuccess())
  })
}

const copyElementContent = (state: RootState): string => JSON.stringify(getSelectedElementsFromTop(state))
/** In selection order: the style of the first element counts. */
const copyStyle = (state: RootState): string => JSON.stringify(getSelectedElements(state))

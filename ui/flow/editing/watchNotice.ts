import { put } from 'redux-saga/effects'
import type { Element } from '../../../share/types/element'
import { isEqual } from '../../../share/util/objects'
import { setNotice } from '../../store/editor/editor'
import { clearHistory, redo, undo, undoableColorPickerEnd, undoableEnd } from '../../store/history'
import { exportEncryptedProject, saveAsProject, saveProject } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { getCurrentScene } from '../../store/watchface/sceneSelectors'
import { type Flow, select } from '../effects'
import { takeEvery } from '../takeActions'

/** What the footer says holds until the next save or edit. A gesture counts as one when it has ended. */
export function* watchNotice(): Flow {
  yield takeEvery([saveProject, saveAsProject, exportEncryptedProject], () => tell(''))
  let last = yield* select(getFace)
  yield takeEvery([undoableEnd, undoableColorPickerEnd, undo, redo, clearHistory], function* (): Flow {
    const before = last
    const face = yield* select(getFace)
    last = face
    if (STORED.some(key => before[key] !== face[key])) {
      const isShared = face.aodMode && !looksSame(getCurrentScene(before), getCurrentScene(face))
      yield* tell(isShared ? 'Also changes the normal face' : '')
    }
  })
}

function* tell(notice: string): Flow {
  yield put(setNotice(notice))
}

const getFace = ({ watchface }: RootState) => watchface.present

/** The rest is what is picked and shown. */
const STORED = ['scenes', 'background', 'themeColor', 'styleGroup'] as const

/** In the normal view. */
function looksSame(before: Element, after: Element): boolean {
  if (before === after) {
    return true
  }
  const [old, now] = [getShown(before), getShown(after)]
  return (
    isEqual(getLook(before), getLook(after)) &&
    old.length === now.length &&
    old.every((element, at) => looksSame(element, now[at] ?? element))
  )
}

const getShown = ({ child = [] }: Element) => child.filter(({ visible }) => visible)

/** Without what it holds, what the always-on view has for itself, and what only the editor shows. */
const getLook = ({ child, visibleOnAOD, name, lock, pivotVisibility, layerItemColor, collapse, ...look }: Element) =>
  look

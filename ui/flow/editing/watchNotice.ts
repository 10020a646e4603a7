import { put } from 'redux-saga/effects'
import type { Element } from '../../../share/types/element'
import { isEqual } from '../../../share/util/objects'
import { endNotice, setNotice } from '../../store/editor/editor'
import { clearHistory, redo, undo, undoableColorPickerEnd, undoableEnd } from '../../store/history'
import { exportEncryptedProject, saveAsProject, saveProject } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { setIsAodEnabled } from '../../store/watchface/layerStates'
import { getCurrentScene } from '../../store/watchface/sceneSelectors'
import { type Flow, select, waitUntil } from '../effects'
import { makeProjectData } from '../project/projectDocument'
import { takeEvery, takeLatest } from '../takeActions'

const SHARED = 'Also changes the normal face'

/**
 * The footer's notice stands until the document changes, a save begins, or the other view is opened. One that tells of an
 * edit stands until the next one has ended.
 */
export function* watchNotice(): Flow {
  yield takeEvery([saveProject, saveAsProject, exportEncryptedProject, setIsAodEnabled], () => tell(''))
  yield takeLatest(setNotice, function* ({ payload: notice }): Flow {
    if (notice && notice !== SHARED) {
      const document = yield* select(makeProjectData)
      yield* waitUntil(state => !isEqual(makeProjectData(state), document))
      yield put(endNotice(notice))
    }
  })
  let last = yield* select(getFace)
  yield takeEvery([undoableEnd, undoableColorPickerEnd, undo, redo, clearHistory], function* (): Flow {
    const before = last
    const face = yield* select(getFace)
    last = face
    if (STORED.some(key => before[key] !== face[key])) {
      const isShared = face.aodMode && !looksSame(getCurrentScene(before), getCurrentScene(face))
      yield* tell(isShared ? SHARED : '')
    }
  })
}

function* tell(notice: string): Flow {
  yield put(setNotice(notice))
}

const getFace = ({ watchface }: RootState) => watchface.present

/** The stored parts of the face. The others tell what is picked and shown. */
const STORED = ['scenes', 'background', 'themeColor', 'styleGroup'] as const

/** Whether the element has kept its look in the normal view. */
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

/** The element without its children, the settings of its always-on view, and those that only the editor shows. */
const getLook = ({ child, visibleOnAOD, name, lock, pivotVisibility, layerItemColor, collapse, ...look }: Element) =>
  look

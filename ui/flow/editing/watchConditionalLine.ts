import { put } from 'redux-saga/effects'
import type { ConditionalLine } from '../../../share/types/conditionalLine'
import { isLeft } from '../../../share/util/either'
import { INIT_CONDITIONALLINE } from '../../model/conditionalLines/conditionalLine'
import {
  getAddConditionalLineItemInfo,
  getDeleteConditionalLineItemInfo,
  handleConditionalLineLoopInfo,
} from '../../model/conditionalLines/conditionalLineBars'
import { pasteFrames } from '../../model/conditionalLines/pasteFrames'
import {
  addConditionalLineItem,
  clearCurrentConditionalLineFrames,
  clearSelectedConditionalLineItem,
  deleteConditionalLineItem,
  loopConditionalLineItem,
  pasteConditionalLineItem,
  setActivatedConditionalLine,
  unloopConditionalLineItem,
  updateSelectedConditionalLineItem,
} from '../../store/conditionalLine'
import {
  getCopiedConditionalLineFrameBlock,
  getSelectedConditionalLineFrameBlock,
  getSelectedConditionalLineItem,
} from '../../store/select/conditionalLine'
import { findElementById } from '../../store/select/face'
import { updateConditionalLineToElement } from '../../store/watchface/conditionalLines'
import { changeCurrentElements, clearCurrentElements } from '../../store/watchface/selection'
import { type Flow, select } from '../effects'
import { takeEvery } from '../takeActions'

/** Requests of the timeline. None of them waits, so that all belongs to the undo step of its request. */
export function* watchConditionalLine(): Flow {
  yield takeEvery(clearCurrentElements, function* (): Flow {
    yield put(clearCurrentConditionalLineFrames())
  })
  yield takeEvery(changeCurrentElements, function* (): Flow {
    yield put(clearSelectedConditionalLineItem())
  })
  yield takeEvery(addConditionalLineItem, ({ payload }) =>
    changeLine(payload.item.id, line => getAddConditionalLineItemInfo(line, payload)),
  )
  yield takeEvery(deleteConditionalLineItem, function* (): Flow {
    const { conditionIndex, pickerId, barId } = yield* select(getSelectedConditionalLineItem)
    yield* changeLine(pickerId, line => getDeleteConditionalLineItemInfo(line, { conditionIndex, barId }))
    yield put(updateSelectedConditionalLineItem({ conditionIndex, item: { id: pickerId, barId: '' } }))
  })
  yield takeEvery(setActivatedConditionalLine, function* ({ payload: { id, activatedCondition } }): Flow {
    const { pickerId } = yield* select(getSelectedConditionalLineItem)
    yield* changeLine(id ?? pickerId, line => ({ ...line, ...NO_ITEMS, activatedCondition }))
  })
  yield takeEvery(loopConditionalLineItem, function* (): Flow {
    const block = yield* select(getSelectedConditionalLineFrameBlock)
    yield* changeLine(block.frames.at(-1)?.pickerId, line => handleConditionalLineLoopInfo(line, block))
  })
  yield takeEvery(unloopConditionalLineItem, function* (): Flow {
    const { frames } = yield* select(getSelectedConditionalLineFrameBlock)
    yield* changeLine(frames.at(-1)?.pickerId, line => ({ ...line, ...NO_LOOP }))
  })
  yield takeEvery(pasteConditionalLineItem, function* (): Flow {
    const block = yield* select(getSelectedConditionalLineFrameBlock)
    const copied = yield* select(getCopiedConditionalLineFrameBlock)
    yield* changeLine(block.frames[0]?.pickerId, line => {
      const result = pasteFrames(line, block, copied)
      if (isLeft(result)) {
        console.log(result.left)
        return line
      }
      return result.right
    })
  })
}

const { timeItems, batteryItems, stepsItems, weatherItems, hourItem, event } = INIT_CONDITIONALLINE
const NO_ITEMS = { timeItems, batteryItems, stepsItems, weatherItems, hourItem, event }
const NO_LOOP = { isLoop: false, timeLoop: [], batteryLoop: [], stepsLoop: [] }

/** Changes nothing without an id, or when its element is gone. */
function* changeLine(id: string | undefined, change: (line: ConditionalLine) => ConditionalLine): Flow {
  const element = yield* select(state => findElementById(state, id))
  const line = element && change(element.conditionalLine)
  if (line && line !== element.conditionalLine) {
    yield put(updateConditionalLineToElement({ ...line, id: element.id }))
  }
}

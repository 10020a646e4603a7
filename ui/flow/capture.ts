import * as effects from 'redux-saga/effects'
import { initEditorSlice, setCaptureRequest, setCaptureResult } from '../store/editor/editor'
import type { CaptureKind, CaptureOption } from '../store/editor/state'
import { getCaptureResult, getCaptureState } from '../store/select/editor'
import { type Flow, select } from './effects'

/** Milliseconds after which a picture is given up. The options of all style sets can be many. */
const PATIENCE: Record<CaptureKind, number> = {
  StartCapture: 10_000,
  StartCaptureStyle: 60_000,
  StartCaptureMultimedia: 10_000,
}

/**
 * The one way to ask for a picture of the face: it waits until none is being taken, asks, and gives the answer. That is
 * undefined after a failure, from a view that never answers, and when the project is closed meanwhile.
 */
export function* takePicture(type: CaptureKind, option?: CaptureOption): Flow<string | undefined> {
  const { value } = yield effects.race({
    value: effects.call(askForPicture, type, option),
    isLate: effects.delay(PATIENCE[type]),
    isClosed: effects.take(initEditorSlice),
  })
  if ((yield* select(getCaptureState)) === type) {
    yield effects.put(setCaptureRequest({}))
  }
  return value
}

/** A picture that is asked for right after this shows the face as it is at that moment. */
export function* untilNoPictureIsTaken(): Flow {
  while (yield* select(getCaptureState)) {
    yield effects.take([setCaptureResult, setCaptureRequest])
  }
}

function* askForPicture(type: CaptureKind, option?: CaptureOption): Flow<string | undefined> {
  yield* untilNoPictureIsTaken()
  yield effects.put(setCaptureRequest({ type, option }))
  yield effects.take(setCaptureResult)
  const result = yield* select(getCaptureResult)
  if (result?.type === 'onError') {
    console.error(`${type}:`, result.value)
  }
  return result?.type === 'onSuccess' ? result.value : undefined
}

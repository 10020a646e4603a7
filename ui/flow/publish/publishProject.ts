import * as effects from 'redux-saga/effects'
import { type BuildInfo, cancelPublishing, getBuildResult, publishProject, startBuild } from '../../store/build'
import { closeDialog, openDialog } from '../../store/dialogs'
import { setKeyStoreInfo } from '../../store/persistence'
import { saveProject } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { getBuildProgressValue, getBuildResultData } from '../../store/select/build'
import { getHasSaveFailed, getOpening, getSaving, isSampleOpen } from '../../store/select/projects'
import { updateSetting } from '../../store/setting'
import { takePicture } from '../capture'
import { type Flow, select } from '../effects'
import { takeLatest } from '../takeActions'
import { CLOSED_MSG } from './convertFace'

/** The host reports the end a moment before it knows the result. */
const RESULT_DELAY = 1000

export function* watchPublish(): Flow {
  // Another project can be published while the build of the last one is still at work; the host then refuses it.
  yield takeLatest(publishProject, publishProjectSaga)
}

/** From the filled form to the signed package. It tells of a failure itself, since the form may be closed by then. */
function* publishProjectSaga({ payload: form }: { payload: BuildInfo }): Flow {
  const opening = yield* select(getOpening)
  yield effects.put(updateSetting({ id: 'previewTime', value: form.previewImageTime }))
  yield effects.put(saveProject())
  // Also after a save that has failed, of which that flow tells.
  yield* waitUntil(state => !getSaving(state))
  if (yield* select(isSampleOpen)) {
    // The designer has chosen no place for it, or the save has told why it is not there.
    yield effects.put(cancelPublishing())
    return
  }
  if (yield* select(getHasSaveFailed)) {
    // The package shows the picture that was taken last, and it may not have come to that.
    yield* takePicture('StartCapture')
  }
  if ((yield* select(getOpening)) !== opening) {
    // The next project must not take its place.
    yield effects.put(cancelPublishing())
    yield effects.put(openDialog('WarningDialog', { msg: CLOSED_MSG }))
    return
  }
  yield effects.put(startBuild(form))
  yield effects.put(setKeyStoreInfo(form))
  yield* waitUntil(state => hasResult(state) || getBuildProgressValue(state) >= 100)
  if (!(yield* select(hasResult))) {
    yield effects.delay(RESULT_DELAY)
    yield effects.put(getBuildResult())
    yield* waitUntil(hasResult)
  }
  const { result, message } = yield* select(getBuildResultData)
  yield effects.put(
    result === 'success' ? closeDialog('BuildDialog') : openDialog('WarningDialog', { msg: message || 'Build fail' }),
  )
}

const hasResult = (state: RootState): boolean => getBuildResultData(state).result !== ''

function* waitUntil(isReached: (state: RootState) => boolean): Flow {
  while (!(yield* select(isReached))) {
    yield effects.take('*')
  }
}

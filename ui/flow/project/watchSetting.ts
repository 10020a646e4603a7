import { put } from 'redux-saga/effects'
import { loadSettings, setIsCropped, setProfile } from '../../store/setting'
import type { Flow } from '../effects'
import { askEach } from '../plugins/extensions'
import { takeEvery } from '../takeActions'

/** Acts on the settings of a project that has just been opened. */
export function* watchSetting(): Flow {
  yield takeEvery(loadSettings, function* ({ payload: { profileType } }): Flow {
    if (profileType) {
      yield put(setProfile(profileType))
    }
    if (profileType === 'mobile') {
      yield put(setIsCropped(false))
    }
    void askEach('onProjectOpened')
  })
}

/*
 * Carries requests to publish and to create a keystore from the store to the host, and puts the
 * outcome back as actions. Starting a build and learning its result are separate: the first saga
 * reports only what keeps a build from starting, the second asks for the result when told to.
 * Conversion and keystore creation are given up when the project closes, which untilClosed signals
 * with undefined.
 */
import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_CREATE_NEW_KEYSTORE,
  IPC_MESSAGE_GET_BUILD_RESULT,
  IPC_MESSAGE_START_BUILD,
} from '../../../share/constant/ipcMessages'
import type { NewKeyStoreRequest } from '../../../share/types/build'
import type { ProjectBuildData } from '../../../share/types/projectDocument'
import { getErrorMessage } from '../../../share/util/errors'
import {
  type BuildInfo,
  buildPackageComplete,
  buildPackageFail,
  createNewKeyStore,
  createNewKeyStoreComplete,
  createNewKeyStoreFail,
  getBuildResult,
  initBuildInfo,
  startBuild,
} from '../../store/build'
import { askHost, askHostNow, type Flow, getAnswer } from '../effects'
import { takeEvery } from '../takeActions'
import { untilClosed } from '../untilClosed'
import { convertForBuild } from './convertFace'

export function* watchBuild(): Flow {
  yield takeEvery(startBuild, startBuildSaga)
  yield takeEvery(getBuildResult, getBuildResultSaga)
  yield takeEvery(createNewKeyStore, createNewKeyStoreSaga)
}

export const CLOSED_MSG = 'The project was closed before it was published.'

/** Makes the signed packages. How far it is, the host tells by itself; its end is asked for by the publish dialog. */
function* startBuildSaga({ payload: form }: { payload: BuildInfo }): Flow {
  // Taken out of the form, so the host does not receive this setting; it is needed again in the
  // finally block.
  const { rememberPassword, ...keptForm } = form
  try {
    const converted = yield* untilClosed(convertForBuild())
    if (!converted) {
      throw new Error(CLOSED_MSG)
    }
    if (!(yield* askHost(IPC_MESSAGE_START_BUILD, { ...keptForm, ...converted }))) {
      yield* fail('Building in progress.')
    }
  } catch (error) {
    console.error('failed to publish:', error)
    yield* fail(getErrorMessage(error))
  } finally {
    // Reached after success and failure alike. Only an explicit false wipes the passwords from the
    // store; undefined leaves them.
    if (rememberPassword === false) {
      yield effects.put(initBuildInfo({ buildKeyStorePassword: '', buildKeyPassword: '' }))
    }
  }
}

/**
 * Returns the iterator of complete, so it does nothing unless the caller uses yield*. The failure
 * travels as a completed build with result "fail"; buildPackageFail is kept for a result that
 * could not be fetched.
 */
const fail = (message: string): Flow => complete({ result: 'fail', message, apkPath: '', pkgName: '' })

function* complete(result: ProjectBuildData['buildResult']): Flow {
  console.log(result)
  yield effects.put(buildPackageComplete({ result }))
}

function* getBuildResultSaga(): Flow {
  try {
    const reply = getAnswer(yield* askHostNow(IPC_MESSAGE_GET_BUILD_RESULT))
    // The reply is spread last and wins over the empty defaults, so a reply without pkgName still
    // gives a full result.
    yield* complete({ apkPath: '', pkgName: '', message: '', ...reply })
  } catch (error) {
    console.error(error)
    yield effects.put(buildPackageFail({ errMessage: getErrorMessage(error) }))
  }
}

function* createNewKeyStoreSaga({ payload }: { payload: NewKeyStoreRequest }): Flow {
  console.log('create NewKeyStore is processing')
  try {
    const result = yield* untilClosed(askHost(IPC_MESSAGE_CREATE_NEW_KEYSTORE, payload))
    // Neither complete nor fail is put when the project was closed meanwhile.
    if (!result) {
      return
    }
    // Not the reply itself, which holds the passwords.
    console.log(result.result === 'success' ? 'create NewKeyStore success' : `${NO_KEYSTORE}${result.message}`)
    // A reply that is not "success" also goes this way, with its message; createNewKeyStoreFail is
    // for errors that are thrown.
    yield effects.put(createNewKeyStoreComplete({ result }))
  } catch (error) {
    const errMessage = getErrorMessage(error)
    console.log(`${NO_KEYSTORE}${errMessage}`)
    yield effects.put(createNewKeyStoreFail({ errMessage }))
  }
}

const NO_KEYSTORE = 'creasteNewKeyStore is failed : '

import * as effects from 'redux-saga/effects'
import * as channel from '../../../share/constant/ipcMessages'
import type { ConnectedDevice } from '../../../share/types/device'
import { getErrorMessage } from '../../../share/util/errors'
import { openDialog } from '../../store/dialogs'
import {
  checkRODState,
  setCheckOffScreenAODDialogInfo,
  setRunOnDeviceResultMessage,
  setRunOnDeviceState,
} from '../../store/editor/editor'
import {
  printXML,
  runCancel,
  runFail,
  runProject,
  runSuccess,
  searchDevices,
  sendDeviceIP,
  sendSelectedDevice,
  updateDevices,
} from '../../store/projects'
import { getRunOnDeviceState } from '../../store/select/editor'
import { getSceneBackground } from '../../store/select/face'
import { setProfile } from '../../store/setting'
import { askHost, askHostNow, type Flow, getAnswer, select } from '../effects'
import { askEach } from '../plugins/extensions'
import { takeEvery, takeLatest } from '../takeActions'
import { untilClosed } from '../untilClosed'
import { convertWorkingCopy } from './convertFace'
import { printXMLSaga } from './printXml'

/** Milliseconds between two questions whether a run is still at work. */
const POLL_DELAY = 3000

/** Runs the open face on a connected device. The host builds, installs and launches in the background. */
export function* watchDevice(): Flow {
  yield takeEvery(runProject, runOnDeviceSaga)
  yield takeEvery(setProfile, ({ payload }) => askHost(channel.IPC_MESSAGE_SET_PROFILE, payload))
  yield takeEvery(runCancel, cancelRunOnDeviceSaga)
  // A plug-in may take its time over a list, and the next one counts.
  yield takeLatest([searchDevices, updateDevices], showDevicesSaga)
  yield takeEvery(sendSelectedDevice, sendSelectedDeviceSaga)
  yield takeEvery(sendDeviceIP, ({ payload }) => askHostNow(channel.IPC_MESSAGE_CONNECT_DEVICE_IP, payload))
  yield takeLatest(printXML, printXMLSaga)
  // The host knows one run. A question that is left from the last one would tell its result a second time.
  yield takeLatest(checkRODState, checkRODStateSaga)
  yield takeEvery(setCheckOffScreenAODDialogInfo, function* ({ payload }): Flow {
    if (payload.open && (yield* select(getRunOnDeviceState))) {
      yield effects.put(runCancel())
    }
  })
}

function* runOnDeviceSaga(): Flow {
  const backgroundColor = yield* select(state => getSceneBackground(state, false))
  // Nobody waits for what plug-ins do with it.
  void askEach('onRunOnDeviceStarted', { backgroundColor })
  try {
    const deviceList = getAnswer(yield* askHostNow(channel.IPC_MESSAGE_RUN_ON_PROJECT))
    yield effects.put(runSuccess({ deviceList }))
  } catch (error) {
    console.error('failed to look for devices:', error)
    yield effects.put(runFail())
  }
}

/** A search gives the list of before; the host pushes the new one. */
function* showDevicesSaga(action: ReturnType<typeof searchDevices | typeof updateDevices>): Flow {
  const devices = updateDevices.match(action)
    ? action.payload.deviceList
    : ((yield* askHostNow(channel.IPC_MESSAGE_SEARCH_DEVICES)) ?? [])
  yield effects.put(runSuccess({ deviceList: yield effects.call(executeRunOnDeviceFilter, devices) }))
}

/** Plug-ins can rule devices out, and say why. */
async function executeRunOnDeviceFilter(devices: readonly ConnectedDevice[]): Promise<ConnectedDevice[]> {
  const reasons = new Map<string, string | undefined>()
  const ids = devices.map(({ id }) => id)
  const answers = (await askEach('onRunOnDeviceFilter', ids)) as (Partial<ConnectedDevice> | undefined)[][]
  for (const entry of answers.flat()) {
    if (typeof entry?.id === 'string') {
      reasons.set(entry.id, typeof entry.filteredReason === 'string' ? entry.filteredReason : undefined)
    }
  }
  return devices.map(device =>
    reasons.has(device.id) ? { ...device, isFiltered: true, filteredReason: reasons.get(device.id) } : device,
  )
}

function* sendSelectedDeviceSaga({ payload }: { payload: { device: ConnectedDevice; cmd: string } }): Flow {
  const { device, cmd } = payload
  if (cmd !== 'runOnDevice') {
    return
  }
  try {
    const converted = yield* untilClosed(convertWorkingCopy())
    if (!converted) {
      yield effects.put(setRunOnDeviceState(false))
      return
    }
    // A host that fails here would next tell how an earlier run has ended.
    getAnswer(yield* askHostNow(channel.IPC_MESSAGE_SELECT_DEVICE, { device, cmd, ...converted }))
    yield effects.put(checkRODState(POLL_DELAY))
  } catch (error) {
    console.error('failed to run on a device:', error)
    yield effects.put(setRunOnDeviceState(false))
    yield* showResult(getErrorMessage(error))
  }
}

function* checkRODStateSaga({ payload: delay }: { payload: number }): Flow {
  do {
    yield effects.delay(delay)
  } while ((yield* askHostNow(channel.IPC_MESSAGE_GET_PROCESSING_STATE)) !== false)
  yield effects.put(setRunOnDeviceState(false))
  const result = yield* askHostNow(channel.IPC_MESSAGE_GET_PROCESSING_RESULT)
  if (!result || isRodCanceled(result)) {
    console.log('Run On Device is failed')
    return
  }
  yield* showResult(result)
}

const isRodCanceled = (result: string): boolean => result === 'Run On Device Canceled' || result === ''

function* showResult(result: string): Flow {
  yield effects.put(setRunOnDeviceResultMessage(result))
  yield effects.put(openDialog('RunOnDeviceResultDialog'))
}

function* cancelRunOnDeviceSaga(): Flow {
  if (yield* select(getRunOnDeviceState)) {
    yield* askHost(channel.IPC_MESSAGE_CANCEL_RUN_ON_PROJECT)
  }
}

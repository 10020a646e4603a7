/*
 * Has a plug-in measure the memory use of the open face and shows the outcome in a dialog. The
 * working copy is converted and handed to the host, whose answer gives the paths that the plug-in
 * needs; afterwards the host is told that the measurement is over. A state flag in the store is
 * set for the whole time.
 */
import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_END_MEMORY_FOOT_PRINT,
  IPC_MESSAGE_START_MEMORY_FOOT_PRINT,
} from '../../../share/constant/ipcMessages'
import type { MemoryFootprintResult } from '../../../share/types/pluginCode'
import { getErrorMessage } from '../../../share/util/errors'
import { type CustomContent, openDialog } from '../../store/dialogs'
import { setMemoryFootPrintState } from '../../store/editor/editor'
import { runMemoryFootPrint, runMemoryFootPrintFail } from '../../store/projects'
import { getOpening } from '../../store/select/projects'
import { askHost, type Flow, getAnswer, select } from '../effects'
import { executeSerial } from '../plugins/extensions'
import { inTime } from '../plugins/inTime'
import { expectAnswer } from '../plugins/requests'
import { isEditorShown } from '../route'
import { takeEvery } from '../takeActions'
import { untilClosed } from '../untilClosed'
import { convertWorkingCopy } from './convertFace'

const MEMORY_USAGE_TITLE = 'Diagnosis'
/** Milliseconds that a plug-in may measure. Nothing can be published meanwhile. */
const PATIENCE = 120_000

export function* watchDFXValidator(): Flow {
  yield takeEvery(runMemoryFootPrint, runMemoryFootPrintSaga)
}

/** Lets a plug-in measure how much memory the face takes on a watch. The dialog shows its answer, or how to get one. */
function* runMemoryFootPrintSaga(): Flow {
  // Remembered before the long wait, to tell afterwards whether the same project is still open in
  // the same view.
  const opening = yield* select(getOpening)
  const isInEditor = isEditorShown()
  yield effects.put(setMemoryFootPrintState(true))
  let content: CustomContent
  try {
    content = { diagnosis: yield* measure() }
  } catch (error) {
    console.error('failed to run memory footprint:', error)
    yield effects.put(runMemoryFootPrintFail())
    content = { text: `Failed to run memory footprint. ${getErrorMessage(error)}`, icon: 'Error' }
  }
  // Cleared before the check below, which may return early; otherwise the flag would stay set
  // after the project is closed.
  yield effects.put(setMemoryFootPrintState(false))
  if ((yield* select(getOpening)) !== opening || isEditorShown() !== isInEditor) {
    return // the project is closed by now, and the figures are not those of the next one
  }
  const size = 'diagnosis' in content ? 'large' : undefined
  yield effects.put(openDialog('CustomDialog', { title: MEMORY_USAGE_TITLE, size, content }))
}

function* measure(): Flow<MemoryFootprintResult | undefined> {
  const converted = getAnswer(yield* untilClosed(convertWorkingCopy()))
  const device = { id: '', exposable: false }
  const started = yield* askHost(IPC_MESSAGE_START_MEMORY_FOOT_PRINT, { device, cmd: 'runOnDevice', ...converted })
  const { javaPath, buildPath } = expectAnswer(started)
  // The version is converted to a number for the plug-in: "2" becomes 2, and text that is no
  // number becomes NaN.
  const input = { javaPath, inputPath: buildPath, schemaVersion: Number(converted.xmlVersion) }
  const result: MemoryFootprintResult | undefined = yield effects.call(executeMemoryFootPrint, input)
  console.log('[MemoryFootPrint] Result:', result)
  // Reached after a failed or late plug-in too, because executeMemoryFootPrint returns such errors
  // as a value instead of throwing them.
  expectAnswer(yield* askHost(IPC_MESSAGE_END_MEMORY_FOOT_PRINT, buildPath))
  return result
}

async function executeMemoryFootPrint(input: Record<string, unknown>): Promise<MemoryFootprintResult | undefined> {
  try {
    const answer = executeSerial('runMemoryFootPrint', input) as Promise<MemoryFootprintResult> | undefined
    // The await matters: without it a rejected promise would leave the function past the catch.
    // The limit of 120,000 milliseconds is two minutes.
    return await inTime(answer, PATIENCE, 'The plug-in does not answer.')
  } catch (error) {
    console.error('a plug-in failed at "runMemoryFootPrint":', error)
    // Becomes the diagnosis of the dialog, so a plug-in's failure appears there and not as the
    // error text of runMemoryFootPrintSaga.
    return { error: getErrorMessage(error) }
  }
}

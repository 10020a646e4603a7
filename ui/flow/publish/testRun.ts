/*
 * Drives the application through projects without a designer, one at a time as the host names
 * them. A start action sets off one endless loop, which opens a project, takes its pictures,
 * converts it, asks the host for a build and hands back the collected output. That output object
 * is made anew for each project and filled in place, so what was gathered before an error is still
 * delivered. Opening comes first, because the later steps work on whatever project is open in the
 * store.
 */
import { eventChannel } from 'redux-saga'
import * as effects from 'redux-saga/effects'
import * as channel from '../../../share/constant/ipcMessages'
import type { ConvertedDocument } from '../../../share/types/build'
import type { TestBuildRequest, TestOutput } from '../../../share/types/requests/testMode'
import { getErrorMessage } from '../../../share/util/errors'
import { NoPassword } from '../../../share/util/projectNames'
import { onHostPush } from '../../desktop/hostMessages'
import {
  changeRunPreviewDeviceShapeType,
  setEditorWarningDialogInfo,
  setMigrationInformation,
  setPerformMigration,
} from '../../store/editor/editor'
import type { CaptureOption } from '../../store/editor/state'
import { loadFail, startTestRun } from '../../store/projects'
import { getBuildData } from '../../store/select/build'
import { getEditorWarningDialogInfo } from '../../store/select/editor'
import { getProjectShape } from '../../store/select/settings'
import { takePicture } from '../capture'
import { askHost, askHostNow, type Flow, select } from '../effects'
import { waitForPlugins } from '../plugins/startPlugins'
import { loadProjectSaga } from '../project/loadProject'
import { takeEvery, takeLeading } from '../takeActions'
import { convertForBuild, describeLeftOut, formatDocument } from './convertFace'

/** The pictures that are taken of each project, with their options. */
const CAPTURES: Record<string, CaptureOption | undefined> = {
  // The last picture taken is also the one in the package.
  aod: { isAODMode: true },
  preview: undefined,
}

/**
 * The loop in runProjects has no end, so takeLeading drops a second start action while the first
 * run is alive.
 */
export function* watchTestRun(): Flow {
  yield takeLeading(startTestRun, runProjects)
}

/** Works through the projects that the host names. Each gets exactly one output, whatever goes wrong. */
function* runProjects(): Flow {
  yield effects.call(waitForPlugins)
  // Forked beside the loop, so a migration question is answered even while the loop is busy
  // loading a project.
  yield takeEvery(setMigrationInformation, acceptMigration)
  // No buffer is given, and redux-saga then keeps no events: a path counts only if it arrives
  // while the loop waits at its take.
  const projects = eventChannel<string>(emit => onHostPush(channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT, emit))
  console.error('Testing start', yield* askHostNow(channel.IPC_MESSAGE_TEST_MODE_READY))
  while (true) {
    // The path is only logged. It serves as the signal to go on, and openProject asks the host for
    // the project itself.
    const path: string = yield effects.take(projects)
    console.log(`${channel.IPC_MESSAGE_TEST_MODE_OPEN_PROJECT} received:`, path)
    const output: TestOutput & { failures: string[] } = { captureImages: {}, xml: '', failures: [] }
    try {
      yield* runProject(output)
    } catch (error) {
      output.failures.push(getErrorMessage(error))
    }
    yield* askHostNow(channel.IPC_MESSAGE_TEST_MODE_SAVE_OUTPUT, output)
  }
}

function* runProject(output: TestOutput & { failures: string[] }): Flow {
  yield* openProject(output.failures)
  yield effects.put(changeRunPreviewDeviceShapeType(yield* select(getProjectShape)))
  // Entries come in the order they are written in CAPTURES, so "preview" is the last picture. A
  // missing picture is noted as a failure and does not stop the build.
  for (const [name, option] of Object.entries(CAPTURES)) {
    const picture = yield* takePicture('StartCapture', option)
    if (picture) {
      output.captureImages[name] = picture
    } else {
      output.failures.push(`there is no picture "${name}"`)
    }
  }
  const converted = yield* convertForBuild()
  output.failures.push(...(yield* describeLeftOut()))
  output.xml = formatDocument(converted.xml)
  // The host knows by itself how the build ends.
  if (!(yield* askHost(channel.IPC_MESSAGE_TEST_MODE_START_BUILD, yield* getRequest(converted)))) {
    output.failures.push('another build is running')
  }
}

/** Messages that the designer would read are part of the result. */
function* openProject(failures: string[]): Flow {
  const project = yield* askHost(channel.IPC_MESSAGE_OPEN_PROJECT)
  if (!project || typeof project === 'string') {
    throw new Error(`it can not be opened: ${project ?? 'there is no file'}`)
  }
  const { projectDir, projectName } = project
  // Listens before the load begins, so that a loadFail during it is not missed. A fork that has
  // ended by line's end of loading means the project was refused.
  const refusal = yield effects.fork(function* () {
    yield effects.take(loadFail)
  })
  // Empties the warning left by the project before, whose messages would otherwise be counted for
  // this one.
  yield effects.put(setEditorWarningDialogInfo({ open: false, content: '', cancelable: false }))
  yield* loadProjectSaga({ payload: { password: NoPassword, dirPath: projectDir, projectName } })
  // A warning "a\n\nb" becomes the two failures "a" and "b", and empty pieces are dropped. Read
  // before the check for a refusal, so the messages are kept in that case too.
  failures.push(...(yield* select(getEditorWarningDialogInfo)).content.split('\n\n').filter(Boolean))
  if (!refusal.isRunning()) {
    throw new Error('it can not be opened')
  }
  yield effects.cancel(refusal)
}

/** An older project asks whether it may be brought into today's form. */
function* acceptMigration({ payload }: ReturnType<typeof setMigrationInformation>): Flow {
  // The action put below reaches this handler again; with visibility false it does nothing, which
  // ends the circle.
  if (payload.visibility) {
    yield effects.put(setPerformMigration(true))
    const options = { component: false, font: false, lottie: false, removeHR: false, complicationToSlot: false }
    yield effects.put(setMigrationInformation({ visibility: false, options, fonts: [] }))
  }
}

function* getRequest(converted: ConvertedDocument): Flow<TestBuildRequest> {
  const build = yield* select(getBuildData)
  // Characters outside letters, digits, dot and underscore are removed from the package name:
  // "com.my face-1" becomes "com.myface1". Without a name, the time in milliseconds makes one up.
  const form = {
    appVersion: build.appVersion,
    appVersionCode: build.appVersionCode,
    appLabel: build.appLabel,
    watchType: build.watchType,
    previewImagePath: build.previewImagePath,
    previewImageDefault: build.previewImageDefault,
    previewImageTime: build.previewImageTime,
    systemPreviewTime: build.systemPreviewTime,
    packageName: (build.packageName || `com.olzara.dummy_${Date.now()}`).replace(/[^A-Za-z0-9._]/g, ''),
  }
  console.log('buildForm:', form)
  return { ...converted, ...form, buildType: 'AABAPK' }
}

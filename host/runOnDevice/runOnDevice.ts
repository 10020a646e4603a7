import { once } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import type { ConnectedDevice, RunOnDeviceRequest } from '../../share/types/device'
import { getErrorMessage, printError } from '../../share/util/errors'
import { type AABBuildData, getCurrentAABBuildData, isPluginBuild, setCurrentBuildAABRodData } from '../build/buildData'
import { getDWFAabBuildState, startBuildDWFAab } from '../build/buildPackage'
import { describeFailure } from '../utils/fileSystem'
import { logWhile } from '../utils/logWhile'
import { generateKeyevent, launchCompanion, launchWatchface, uninstall, WAKE_UP_KEY } from './adb'
import { forget } from './deviceTracking'
import { createInstaller, FullDeviceError, type Installer } from './installPackage'
import { executePortForward } from './wireless'

/** One attempt to show the open project on a device. */
type Run = {
  controller: AbortController
  packageName?: string
  /** The page shows the last result to the designer, unless it is empty or tells of a cancel. */
  result: string
}

const BUSY = 'Building in progress.'
const CANCELED = 'Run On Device Canceled'
const FAILED = 'Run on device fail'
const FULL = `${FAILED}. There is not enough room on the device.`
const UNSTABLE = `${FAILED}. The connection with the device is unstable. Please try again.`

/** Milliseconds that a device needs before it knows a package that has just been installed. */
const SETTLING = 500
/** Milliseconds that a device may take, after a cancel, to end what it does. */
const PATIENCE = 5000

/** The run that the page asks about. */
let latest: Run | undefined
let atWork: Run | undefined
let isNextCanceled = false

export const isRunAtWork = () => latest !== undefined && latest === atWork
export const getRunResult = () => latest?.result ?? ''
export const getRunPackage = () => latest?.packageName ?? getCurrentAABBuildData()?.packageName

/** Starts a run, and answers before it has begun. */
export function startRun(request: RunOnDeviceRequest): 'success' | 'canceled' {
  if (isNextCanceled) {
    isNextCanceled = false
    latest = createRun(CANCELED)
    return 'canceled'
  }
  if (atWork || getDWFAabBuildState()) {
    latest = createRun(BUSY)
    return 'success'
  }
  const data = setCurrentBuildAABRodData(request)
  atWork = latest = createRun('', data.packageName)
  void carryOut(atWork, data, request)
  return 'success'
}

/** A cancel may come while the page still prepares the request. */
export function cancelRun(): void {
  if (atWork) {
    atWork.controller.abort()
  } else {
    isNextCanceled = true
  }
}

/** The designer chooses a device anew, so a cancel without a run was meant for an earlier one. */
export function forgetCancel(): void {
  isNextCanceled = false
}

const createRun = (result: string, packageName?: string): Run => ({
  controller: new AbortController(),
  packageName,
  result,
})

async function carryOut(run: Run, data: AABBuildData, request: RunOnDeviceRequest): Promise<void> {
  const { type = '' } = request.device
  const isBehindPhone = data.buildType === 'AAB' && (type === 'mobile' || type === 'tablet')
  try {
    run.result = await (isBehindPhone ? openWayToWatch : showOnDevice)(run, data, request)
  } catch (error) {
    run.result = run.controller.signal.aborted ? CANCELED : getErrorMessage(error)
  }
  atWork = undefined
}

/** The watch then comes as a device of its own, for the designer to choose. */
async function openWayToWatch(run: Run, data: AABBuildData, request: RunOnDeviceRequest): Promise<string> {
  await build(run, data, request)
  await step(run, UNSTABLE, () => executePortForward(request.device.id))
  return ''
}

async function showOnDevice(run: Run, data: AABBuildData, request: RunOnDeviceRequest): Promise<string> {
  const { device } = request
  const installer = createInstaller(device.id, data)
  try {
    await build(run, data, request)
    await logWhile(`${data.packageName} goes to ${device.id}`, install(run, data, device, installer))
    await step(run, 'Launch Fail', () => launch(run, device, data))
    return 'Launch Complete'
  } finally {
    await installer.close()
  }
}

async function build(run: Run, data: AABBuildData, request: RunOnDeviceRequest): Promise<void> {
  const onProgress = (_kind: string, percent: number) => console.log(`${data.packageName}: ${percent} %`)
  try {
    await startBuildDWFAab(data, onProgress, run.controller, isPluginBuild(request))
  } catch (error) {
    throw new Error(`Build fail:\n${describeFailure(error)}`)
  }
  run.result = 'Build success'
}

async function install(run: Run, data: AABBuildData, device: ConnectedDevice, installer: Installer): Promise<void> {
  await step(run, FAILED, () => removeOldPackage(device.id, data.packageName))
  wakeUp(device.id)
  await step(run, UNSTABLE, installer.install)
  await wait(SETTLING)
}

async function removeOldPackage(id: string, packageName: string): Promise<void> {
  try {
    await uninstall(id, packageName)
  } catch (error) {
    if (getErrorMessage(error).includes('device offline')) {
      forget(id)
    }
    throw error
  }
}

async function launch(run: Run, device: ConnectedDevice, { packageName, buildType }: AABBuildData): Promise<void> {
  if (buildType === 'APK') {
    return launchCompanion(device.id, packageName)
  }
  await launchWatchface(device, packageName, run.controller.signal)
  wakeUp(device.id)
}

/** Switches the screen on. The run does not wait for that, and a device that is awake stays so. */
function wakeUp(id: string): void {
  generateKeyevent(id, WAKE_UP_KEY).catch(printError)
}

/**
 * A cancel counts before a step and after it, so that no device is left with half a package. Only a step that goes on
 * and on then is given up, because it would hold up every later run.
 */
async function step(run: Run, failure: string, work: () => PromiseLike<unknown>): Promise<void> {
  const { signal } = run.controller
  signal.throwIfAborted()
  const ended = new AbortController()
  try {
    await Promise.race([work(), failLate(signal, ended.signal)])
  } catch (error) {
    printError(error)
    throw new Error(error instanceof FullDeviceError ? FULL : failure)
  } finally {
    ended.abort()
  }
}

async function failLate(canceled: AbortSignal, ended: AbortSignal): Promise<never> {
  await once(canceled, 'abort', { signal: ended })
  await wait(PATIENCE, undefined, { signal: ended })
  throw new Error('The device takes too long.')
}

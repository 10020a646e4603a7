import { mkdtempSync, rmSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { openFaceFolder } from '../host/build/faceFolder'
import { getTempProjectPath } from '../host/project/projectPaths'
import { getRunResult, isRunAtWork, startRun } from '../host/runOnDevice/runOnDevice'
import { startOwnBridge } from '../scripts/ownBridge'
import { openNewProject, startRealApp } from '../scripts/realApp'
import { startStandInDevice } from '../scripts/standInDevice'
import { drawFace, watchTools } from './build.bench'
import type { Report } from './measure'
import { watchKeys } from './watchKeys'

const RUNS = 1

/** The time from the request to the face on the watch, beside the time that the tools take for it. */
export default async function measureRuns(report: Report): Promise<void> {
  const root = mkdtempSync(path.join(os.tmpdir(), 'run-bench-'))
  const wholes: number[] = []
  const sums: number[] = []
  let answers: number[] = []
  const bridge = await startOwnBridge()
  try {
    await drawFace(path.join(root, 'face'))
    const face = await openFaceFolder(path.join(root, 'face'), root)
    const watch = await startStandInDevice()
    await bridge.adb('connect', watch.id)
    const run = async () => {
      const device = { id: watch.id, type: 'watch', version: '33', exposable: true } as const
      startRun({ ...face, device, cmd: 'runOnDevice' })
      // startRun gives nothing to wait for here, so its end is polled, which can add about 5 ms to
      // a run.
      while (isRunAtWork()) {
        await wait(5)
      }
      // A failed run must not pass for a fast one, so it ends the bench before its time is stored.
      if (getRunResult() !== 'Launch Complete') {
        throw new Error(getRunResult())
      }
    }
    for (let round = 0; round < RUNS; round++) {
      const tools = watchTools()
      const start = performance.now()
      await run()
      wholes.push(performance.now() - start)
      sums.push(tools.end())
    }
    answers = await runFromWindow()
    await watch.unplug()
  } finally {
    await bridge.stop()
    // This path is asked for separately and not built from root, so it gets its own removal.
    rmSync(getTempProjectPath(), { recursive: true, force: true })
    rmSync(root, { recursive: true, force: true })
  }
  report('the tools alone', sums)
  report('a run, from the request to the face on the watch', wholes, { times: 1.1, of: sums })
  report('the page hears of a key meanwhile', answers, { high: 50 })
}

/** Runs of a new face, from the dialog with the devices to its last words. */
async function runFromWindow(): Promise<number[]> {
  const app = await startRealApp({ isSetUp: true })
  await openNewProject(app)
  const { page } = app
  await page.getByRole('button', { name: 'Run on Device' }).click()
  // The dialog is already open, so the keys are watched from the choice of the device to the last
  // message.
  const answers = await watchKeys(page, async () => {
    await page.getByRole('button', { name: 'Stand-in' }).click()
    await page.getByText('Launch Complete').waitFor()
  })
  await app.stop()
  return answers
}

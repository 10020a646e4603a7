import { mkdtempSync, rmSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { monitorEventLoopDelay } from 'node:perf_hooks'
import { setTimeout } from 'node:timers/promises'
import { openFaceFolder } from '../host/build/faceFolder'
import { getTempProjectPath } from '../host/project/projectPaths'
import { getRunResult, isRunAtWork, startRun } from '../host/runOnDevice/runOnDevice'
import { startOwnBridge } from '../scripts/ownBridge'
import { startStandInDevice } from '../scripts/standInDevice'
import { drawFace, watchTools } from './build.bench'
import type { Report } from './measure'

const RUNS = 2

/** From the request to the face on the watch, beside the time that the tools take for it. */
export default async function measureRuns(report: Report): Promise<void> {
  const root = mkdtempSync(path.join(os.tmpdir(), 'run-bench-'))
  const wholes: number[] = []
  const sums: number[] = []
  const blocked = monitorEventLoopDelay({ resolution: 1 })
  const bridge = await startOwnBridge()
  try {
    await drawFace(path.join(root, 'face'))
    const face = await openFaceFolder(path.join(root, 'face'), root)
    const watch = await startStandInDevice()
    await bridge.adb('connect', watch.id)
    const run = async () => {
      const device = { id: watch.id, type: 'watch', version: '33', exposable: true } as const
      startRun({ ...face, device, cmd: 'runOnDevice' })
      while (isRunAtWork()) {
        await setTimeout(5)
      }
      if (getRunResult() !== 'Launch Complete') {
        throw new Error(getRunResult())
      }
    }
    await run()
    for (let round = 0; round < RUNS; round++) {
      const tools = watchTools()
      blocked.enable()
      const start = performance.now()
      await run()
      wholes.push(performance.now() - start)
      blocked.disable()
      sums.push(tools.end())
    }
    await watch.unplug()
  } finally {
    await bridge.stop()
    rmSync(getTempProjectPath(), { recursive: true, force: true })
    rmSync(root, { recursive: true, force: true })
  }
  report('the tools alone', sums)
  report('a run, from the request to the face on the watch', wholes, { times: 1.1, of: sums })
  report('the longest pause of the host meanwhile', [blocked.max / 1e6], 50)
}

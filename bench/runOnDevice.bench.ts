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
import { drawFace, getPercentiles, silenceLog, watchTools } from './build.bench'

const RUNS = 5

/** From the request to the face on the watch, beside the time that the tools take for it. */
export default async function measureRuns(report: (line: string) => void): Promise<void> {
  const root = mkdtempSync(path.join(os.tmpdir(), 'run-bench-'))
  const wholes: number[] = []
  const sums: number[] = []
  const blocked = monitorEventLoopDelay({ resolution: 1 })
  const speak = silenceLog()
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
    speak()
    await bridge.stop()
    rmSync(getTempProjectPath(), { recursive: true, force: true })
    rmSync(root, { recursive: true, force: true })
  }
  const [whole, sum] = [getPercentiles(wholes), getPercentiles(sums)]
  report(`a whole run     median ${whole.median} ms, 95th percentile ${whole.high} ms`)
  report(`its tools alone median ${sum.median} ms, 95th percentile ${sum.high} ms`)
  report(`ratio ${(whole.median / sum.median).toFixed(2)} (at most 1.10)`)
  report(`the host answers within ${(blocked.max / 1e6).toFixed(0)} ms meanwhile (at most 50)`)
}

import { parentPort } from 'node:worker_threads'
import { pixelJobs } from './pixels'
import type { PixelTask } from './pixelWorker'

parentPort?.on('message', ({ id, name, argument }: PixelTask) => {
  try {
    const run = pixelJobs[name] as (...argument: unknown[]) => ReturnType<(typeof pixelJobs)[typeof name]>
    const result = run(...argument)
    const { buffer } = result.data
    // Shared memory is there already; anything else moves over without a copy.
    parentPort?.postMessage({ id, result }, buffer instanceof SharedArrayBuffer ? [] : [buffer])
  } catch (error) {
    parentPort?.postMessage({ id, error })
  }
})

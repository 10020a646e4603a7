import path from 'node:path'
import { Worker } from 'node:worker_threads'
import { getApplicationPath } from '../project/projectPaths'
import type { pixelJobs } from './pixels'

type PixelJobs = typeof pixelJobs
type JobName = keyof PixelJobs
export type PixelTask = {
  [Name in JobName]: { id: number; name: Name; argument: Parameters<PixelJobs[Name]> }
}[JobName]
type Waiting = { resolve(result: never): void; reject(error: unknown): void }

const waiting = new Map<number, Waiting>()
let worker: Worker | undefined
let latestId = 0

/** Runs one of the jobs in a thread of its own: a large image takes half a second, and the host has to answer on. */
export function runPixelJob<Name extends JobName>(
  name: Name,
  ...argument: Parameters<PixelJobs[Name]>
): Promise<ReturnType<PixelJobs[Name]>> {
  worker ??= startWorker()
  const id = ++latestId
  worker.ref()
  worker.postMessage({ id, name, argument })
  return new Promise((resolve, reject) => waiting.set(id, { resolve, reject }))
}

const STEP = 4 << 20

/** Moves bytes to where the thread reads them without a copy. In a single go, a large image would hold up the host. */
export async function shareBytes(bytes: Uint8Array): Promise<Uint8Array> {
  const shared = new Uint8Array(new SharedArrayBuffer(bytes.length))
  for (let at = 0; at < bytes.length; at += STEP) {
    if (at > 0) {
      await new Promise(setImmediate)
    }
    shared.set(bytes.subarray(at, at + STEP), at)
  }
  return shared
}

function startWorker(): Worker {
  const started = createThread()
  started.on('message', ({ id, result, error }) => {
    const task = waiting.get(id)
    waiting.delete(id)
    if (waiting.size === 0) {
      started.unref() // an idle thread doesn't keep the process alive
    }
    if (error) {
      task?.reject(error)
    } else {
      task?.resolve(result as never)
    }
  })
  // The thread has run out of memory. The next job gets a new one.
  started.on('error', error => {
    worker = undefined
    for (const task of waiting.values()) {
      task.reject(error)
    }
    waiting.clear()
  })
  return started
}

function createThread(): Worker {
  if (path.extname(import.meta.filename) === '.js') {
    return new Worker(path.join(getApplicationPath(), 'dist', 'host', 'pixelThread.js'))
  }
  // A development run or a test: the thread compiles its own source.
  const source = path.join(import.meta.dirname, 'pixelThread.ts')
  return new Worker(path.join(getApplicationPath(), 'scripts', 'run.mjs'), { argv: [source] })
}

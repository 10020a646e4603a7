import type { ChildProcess } from 'node:child_process'
import { subscribe, unsubscribe } from 'node:diagnostics_channel'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { setCurrentBuildAABData } from '../host/build/buildData'
import { startBuildDWFAab } from '../host/build/buildPackage'
import { openFaceFolder } from '../host/build/faceFolder'
import { getTempProjectPath } from '../host/project/projectPaths'
import { log } from '../share/util/log'

const RUNS = 5
const IMAGES = 20

/** Whole builds of both packages, beside the time that their tools take when each has the machine to itself. */
export default async function measureBuilds(report: (line: string) => void): Promise<void> {
  const root = mkdtempSync(path.join(os.tmpdir(), 'build-bench-'))
  const wholes: number[] = []
  const sums: number[] = []
  const speak = silenceLog()
  try {
    await drawFace(path.join(root, 'face'))
    const request = await openFaceFolder(path.join(root, 'face'), root)
    const build = async () => {
      await startBuildDWFAab(setCurrentBuildAABData(request), () => {}, new AbortController())
    }
    await build()
    for (let run = 0; run < RUNS; run++) {
      const tools = watchTools()
      const start = performance.now()
      await build()
      wholes.push(performance.now() - start)
      sums.push(tools.end())
    }
  } finally {
    speak()
    rmSync(getTempProjectPath(), { recursive: true, force: true })
    rmSync(root, { recursive: true, force: true })
  }
  const [whole, sum] = [getPercentiles(wholes), getPercentiles(sums)]
  report(`a whole build   median ${whole.median} ms, 95th percentile ${whole.high} ms`)
  report(`its tools alone median ${sum.median} ms, 95th percentile ${sum.high} ms`)
  report(`ratio ${(whole.median / sum.median).toFixed(2)} (at most 1.15)`)
}

/** Gives the function that ends it. */
export function silenceLog(): () => void {
  const silenced = { ...log }
  for (const method of ['log', 'debug', 'info', 'error'] as const) {
    log[method] = () => {}
  }
  return () => void Object.assign(log, silenced)
}

/** Adds up how long each program runs that is started until the end. */
export function watchTools() {
  let sum = 0
  const onStart = (message: unknown) => {
    const start = performance.now()
    const { process } = message as { process: ChildProcess }
    process.once('exit', () => {
      sum += performance.now() - start
    })
  }
  subscribe('child_process', onStart)
  return {
    end: () => {
      unsubscribe('child_process', onStart)
      return sum
    },
  }
}

export async function drawFace(folder: string): Promise<void> {
  const images = path.join(folder, 'res', 'drawable-nodpi')
  mkdirSync(images, { recursive: true })
  for (let index = 0; index < IMAGES; index++) {
    const noise = { type: 'gaussian', mean: 128, sigma: index } as const
    const image = sharp({ create: { width: 450, height: 450, channels: 3, background: 'black', noise } })
    await image.png().toFile(path.join(images, `image_${index}.png`))
  }
  writeFileSync(path.join(folder, 'watchface.xml'), '<WatchFace width="450" height="450"><Scene/></WatchFace>')
}

export function getPercentiles(times: number[]) {
  const sorted = times.toSorted((a, b) => a - b)
  const get = (share: number) => Math.round(sorted[Math.ceil(sorted.length * share) - 1] ?? 0)
  return { median: get(0.5), high: get(0.95) }
}

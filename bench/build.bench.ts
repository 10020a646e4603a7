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
import type { Report } from './measure'

const RUNS = 2
const IMAGES = 20

/** Whole builds of both packages, beside the time that their tools take when each has the machine to itself. */
export default async function measureBuilds(report: Report): Promise<void> {
  const root = mkdtempSync(path.join(os.tmpdir(), 'build-bench-'))
  const wholes: number[] = []
  const sums: number[] = []
  try {
    await drawFace(path.join(root, 'face'))
    const request = await openFaceFolder(path.join(root, 'face'), root)
    const build = async () => {
      await startBuildDWFAab(setCurrentBuildAABData(request), () => {}, new AbortController())
    }
    for (let run = 0; run < RUNS; run++) {
      const tools = watchTools()
      const start = performance.now()
      await build()
      wholes.push(performance.now() - start)
      sums.push(tools.end())
    }
  } finally {
    rmSync(getTempProjectPath(), { recursive: true, force: true })
    rmSync(root, { recursive: true, force: true })
  }
  report('its tools, one after another', sums)
  report('a whole build', wholes, { times: 1.15, of: sums })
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

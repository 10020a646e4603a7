// Saves the sample faces as the projects that the launcher offers.
import { execFileSync } from 'node:child_process'
import { readdirSync, rmSync, statSync } from 'node:fs'
import path from 'node:path'

export const name = 'sample projects'

const root = path.resolve(import.meta.dirname, '..', '..')
const target = path.join(root, 'tools', 'olz_samples')
const SOURCES = ['art', 'scripts/sampleFaces', 'scripts/sampleProjects.ts', 'package.json']

export function isStale() {
  const previews = readdirSync(path.join(root, 'art', 'previews'))
  const made = previews.map(file => getTime(path.join(target, file.replace(/png$/, 'olz'))))
  const sources = SOURCES.map(source => path.join(root, source)).flatMap(listFiles)
  return Math.max(...sources.map(getTime)) > Math.min(...made)
}

export function run() {
  rmSync(target, { recursive: true, force: true })
  const words = ['scripts/run.mjs', 'scripts/make-samples.ts', target]
  execFileSync(process.execPath, words, { cwd: root, stdio: ['ignore', 'ignore', 'inherit'] })
}

const listFiles = place =>
  statSync(place).isDirectory() ? readdirSync(place, { recursive: true }).map(file => path.join(place, file)) : [place]

/** 0 for what is missing. */
const getTime = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

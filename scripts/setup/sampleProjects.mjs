// Saves the sample faces as the projects that the launcher offers. Those for phones come with our own plug-in.
import { execFileSync } from 'node:child_process'
import { readdirSync, renameSync, rmSync, statSync } from 'node:fs'
import path from 'node:path'

export const name = 'sample projects'

const root = path.resolve(import.meta.dirname, '..', '..')
const TARGETS = { watch: 'tools/olz_samples', mobile: 'plugins/clockface/olz_samples' }
const SOURCES = ['art', 'scripts/sampleFaces', 'scripts/sampleProjects.ts', 'package.json']

export function isStale() {
  const made = Object.values(TARGETS).map(getTime)
  const sources = SOURCES.flatMap(source => [source, ...listFiles(source)])
  return Math.max(...sources.map(getTime)) > Math.min(...made)
}

export function run() {
  for (const [profile, target] of Object.entries(TARGETS)) {
    const made = path.join(root, '.setup', `samples-${profile}`)
    rmSync(made, { recursive: true, force: true })
    const words = ['scripts/run.mjs', 'scripts/make-samples.ts', made, profile]
    execFileSync(process.execPath, words, { cwd: root, stdio: ['ignore', 'ignore', 'inherit'] })
    // Only now, when all of them are there.
    rmSync(path.join(root, target), { recursive: true, force: true })
    renameSync(made, path.join(root, target))
  }
}

function listFiles(place) {
  const folder = path.join(root, place)
  const isFolder = statSync(folder).isDirectory()
  return isFolder ? readdirSync(folder, { recursive: true }).map(file => path.join(place, file)) : []
}

/** 0 for what is missing. */
const getTime = place => statSync(path.join(root, place), { throwIfNoEntry: false })?.mtimeMs ?? 0

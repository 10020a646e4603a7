// Saves the sample faces as the projects that the launcher offers. Those for phones come with our own plug-in.
import { renameSync, rmSync } from 'node:fs'
import { isOutdated, runScript } from '../setupStep.mjs'

export const name = 'sample projects'

const TARGETS = { watch: 'tools/olz_samples', mobile: 'plugins/clockface/olz_samples' }
const SOURCES = ['art', 'scripts/sampleFaces', 'scripts/sampleProjects.ts', 'package.json']

export const isStale = () => isOutdated(Object.values(TARGETS), SOURCES)

export async function run() {
  await Promise.all(Object.entries(TARGETS).map(make))
}

async function make([profile, target]) {
  const made = `.setup/samples-${profile}`
  rmSync(made, { recursive: true, force: true })
  await runScript('scripts/make-samples.ts', made, profile)
  // The old samples go only now, when all new ones are there.
  rmSync(target, { recursive: true, force: true })
  renameSync(made, target)
}

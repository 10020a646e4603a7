// Saves the sample faces as projects: node scripts/run.mjs scripts/make-samples.ts FOLDER [watch|mobile]
import { mkdirSync } from 'node:fs'
import { createProjectFolders } from '../host/project/projectFixture'
import type { ProfileType } from '../share/types/projectDocument'
import { saveSamples } from './sampleProjects'

const [folder, profile] = process.argv.slice(2)
if (!folder) {
  console.error('usage: make-samples FOLDER [watch|mobile]')
  process.exit(2)
}
mkdirSync(folder, { recursive: true })
const { remove } = await createProjectFolders()
await saveSamples(folder, profile as ProfileType | undefined)
await remove()
process.exit(0)

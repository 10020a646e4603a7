// Saves the sample faces as projects: node scripts/run.mjs scripts/make-samples.ts FOLDER
import { mkdirSync } from 'node:fs'
import { createProjectFolders } from '../host/project/projectFixture'
import { saveSamples } from './sampleProjects'

const [folder] = process.argv.slice(2)
if (!folder) {
  console.error('usage: make-samples FOLDER')
  process.exit(2)
}
mkdirSync(folder, { recursive: true })
const { remove } = await createProjectFolders()
await saveSamples(folder)
await remove()
process.exit(0)

// Runs one of this project's TypeScript files without a build: node scripts/run.mjs FILE [ARGUMENT …]
import path from 'node:path'
import { runnerImport } from 'vite'

const [file, ...rest] = process.argv.slice(2)
if (!file) {
  console.error('usage: node scripts/run.mjs FILE [ARGUMENT …]')
  process.exit(2)
}
const script = path.resolve(file)
process.argv = [process.argv[0], script, ...rest]
await runnerImport(script, { configFile: false, logLevel: 'error' })

import { readdirSync } from 'node:fs'
import path from 'node:path'
import { runnerImport } from 'vite'
import { type OpenStory, startStories } from '../scripts/openStory'
import { describeFigure, HEADER } from './figures'
import type { Report } from './measure'

type Bench = (report: Report, openStory: OpenStory) => Promise<void> | void

const folder = path.resolve('bench')
const wanted = process.argv.slice(2)
const names = readdirSync(folder)
  .filter(name => name.endsWith('.bench.ts'))
  .map(name => name.slice(0, -'.bench.ts'.length))
const { log } = console
const silence = () => {}
// What is measured logs a lot.
Object.assign(console, { log: silence, debug: silence, info: silence, warn: silence, error: silence })

const start = performance.now()
const missed: string[] = []
let limits = 0
process.env.NODE_ENV = 'production'
const stories = await startStories({ isFast: true })
log(HEADER)
for (const name of names.filter(name => wanted.length === 0 || wanted.includes(name))) {
  log(`\n${name}`)
  const report: Report = (what, value, limit) => {
    const { row, isMissed } = describeFigure(what, value, limit)
    log(row)
    limits += limit === undefined ? 0 : 1
    if (isMissed) {
      missed.push(`${name.padEnd(15)}${row}`)
    }
  }
  try {
    const file = path.join(folder, `${name}.bench.ts`)
    const { module } = await runnerImport<{ default: Bench }>(file, { configFile: false, logLevel: 'error' })
    await module.default(report, stories.open)
  } catch (error) {
    log(error)
    missed.push(`${name.padEnd(15)}✗ ended early: ${error}`)
  }
}
await stories.stop()
log(`\n${missed.length} of ${limits} limits missed, in ${((performance.now() - start) / 60_000).toFixed(1)} minutes`)
log(missed.join('\n'))

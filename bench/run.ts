/*
 * Runs the chosen benches one after another and prints their figures, then a count of the limits
 * that were missed. The benches are bundled first and the stories served next, because runBench
 * forks the bundle and hands it the address of that server. A child sends its figures back as
 * messages, and runBench collects those with a limit. A bench that misses one runs again, and only
 * what is late both times is listed at the end.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { readdirSync } from 'node:fs'
import { build } from 'vite'
import { serveStories } from '../scripts/openStory'
import { describeFigure, HEADER } from './figures'
import type { Figure } from './runOne'

const BUILT = 'node_modules/.bench'
const FILE = /\.bench\.ts$/
const wanted = process.argv.slice(2)
const known = readdirSync('bench')
  .filter(name => FILE.test(name))
  .map(name => name.replace(FILE, ''))
/**
 * The order is that of the folder, not of the arguments, and a name given twice still runs once.
 */
const names = known.filter(name => wanted.length === 0 || wanted.includes(name))
if (wanted.some(name => !known.includes(name))) {
  console.error(`there are only ${known.join(', ')}`)
  process.exit(2)
}

const start = performance.now()
const missed: string[] = []
let limits = 0
await buildBenches()
const stories = await serveStories()
console.log(HEADER)
for (const name of names) {
  const rows = await runBench(name)
  limits += rows.length
  const late = rows.filter(({ isMissed }) => isMissed)
  if (late.length > 0) {
    // The machine may have been busy with something else.
    const again = await runBench(name, ', once more')
    // The two runs are matched by what, so the figures of one bench need different names.
    const isMissedAgain = ({ what }: Row) => again.some(row => row.what === what && row.isMissed)
    missed.push(...late.filter(isMissedAgain).map(({ row }) => name.padEnd(15) + row))
  }
}
await stories.stop()
console.log(
  `\n${missed.length} of ${limits} limits missed, in ${((performance.now() - start) / 60_000).toFixed(1)} minutes`,
)
console.log(missed.join('\n'))

/** Bundles the benches, so that each process starts at once. */
async function buildBenches(): Promise<void> {
  // The import with a name in it, in runOne.ts, makes Vite bundle the benches that fit its pattern
  // too.
  await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: { ssr: 'bench/runOne.ts', outDir: BUILT, emptyOutDir: true, sourcemap: true },
  })
}

type Row = { what: string; row: string; isMissed: boolean }

/** Runs a bench in a new process, which no other one's memory slows down. Gives the rows with a limit. */
async function runBench(name: string, turn = ''): Promise<Row[]> {
  console.log(`\n${name}${turn}`)
  const child = fork(`${BUILT}/runOne.js`, [name, stories.address], {
    execArgv: ['--enable-source-maps'],
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
    serialization: 'advanced', // JSON knows no NaN
  })
  const rows: Row[] = []
  child.on('message', ([what, value, limit]: Figure) => {
    const figure = describeFigure(what, value, limit)
    console.log(figure.row)
    if (limit !== undefined) {
      rows.push({ what, ...figure })
    }
  })
  const [code] = await once(child, 'exit')
  // The code is null when a signal ended the child, and that counts as a miss as well.
  if (code !== 0) {
    rows.push({ what: 'its end', row: '✗ ended early', isMissed: true })
  }
  return rows
}

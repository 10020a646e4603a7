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
const names = readdirSync('bench')
  .filter(name => FILE.test(name))
  .map(name => name.replace(FILE, ''))
  .filter(name => wanted.length === 0 || wanted.includes(name))

const start = performance.now()
const missed: string[] = []
let limits = 0
await buildBenches()
const stories = await serveStories({ isFast: true })
console.log(HEADER)
for (const name of names) {
  console.log(`\n${name}`)
  await runBench(name)
}
await stories.stop()
console.log(
  `\n${missed.length} of ${limits} limits missed, in ${((performance.now() - start) / 60_000).toFixed(1)} minutes`,
)
console.log(missed.join('\n'))

/** So that each process starts at once. */
async function buildBenches(): Promise<void> {
  await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: { ssr: 'bench/runOne.ts', outDir: BUILT, emptyOutDir: true, sourcemap: true },
  })
}

/** In a process of its own: what another one has left in the memory would slow it down. */
async function runBench(name: string): Promise<void> {
  const child = fork(`${BUILT}/runOne.js`, [name, stories.address], {
    execArgv: ['--enable-source-maps'],
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
    serialization: 'advanced', // JSON knows no NaN
  })
  child.on('message', ([what, value, limit]: Figure) => {
    const { row, isMissed } = describeFigure(what, value, limit)
    console.log(row)
    limits += limit === undefined ? 0 : 1
    if (isMissed) {
      missed.push(`${name.padEnd(15)}${row}`)
    }
  })
  const [code] = await once(child, 'exit')
  if (code !== 0) {
    missed.push(`${name.padEnd(15)}✗ ended early`)
  }
}

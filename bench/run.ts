import { readdirSync } from 'node:fs'
import path from 'node:path'
import { runnerImport } from 'vite'

type Bench = (report: (line: string) => void) => Promise<void> | void

const folder = path.resolve('bench')
const wanted = process.argv.slice(2)
const names = readdirSync(folder)
  .filter(name => name.endsWith('.bench.ts'))
  .map(name => name.slice(0, -'.bench.ts'.length))

for (const name of names.filter(name => wanted.length === 0 || wanted.includes(name))) {
  console.log(`\n${name}`)
  const file = path.join(folder, `${name}.bench.ts`)
  const { module } = await runnerImport<{ default: Bench }>(file, {
    configFile: false,
    logLevel: 'error',
  })
  await module.default(line => console.log(`  ${line}`))
}

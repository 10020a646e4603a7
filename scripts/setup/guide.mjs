// Prints the guide to connecting a watch, which the list of devices opens.
import { execFileSync } from 'node:child_process'
import { statSync } from 'node:fs'
import path from 'node:path'

export const name = 'the guide to connecting a watch'

const root = path.resolve(import.meta.dirname, '..', '..')
const source = path.join(import.meta.dirname, 'GuidelinesConnection.html')
const target = path.join(root, 'ui', 'public', 'GuidelinesConnection.pdf')

export const isStale = () => !(getTime(target) >= getTime(source))

export function run() {
  const words = ['scripts/run.mjs', 'scripts/print-page.ts', source, target]
  execFileSync(process.execPath, words, { cwd: root, stdio: ['ignore', 'ignore', 'inherit'] })
}

const getTime = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs

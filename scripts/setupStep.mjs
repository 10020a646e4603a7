// What several steps of the set-up need. They run in the project's folder, so their paths begin there.
import { execFileSync } from 'node:child_process'
import { readdirSync, statSync } from 'node:fs'
import path from 'node:path'

/** Whether a target is missing, or older than one of the sources. A folder counts with all that it holds. */
export function isOutdated(targets, sources) {
  const getTime = place => statSync(place, { throwIfNoEntry: false })?.mtimeMs ?? Number.NaN
  const newest = Math.max(...sources.flatMap(listAll).map(getTime))
  return !targets.every(target => getTime(target) >= newest)
}

function listAll(place) {
  const isFolder = statSync(place, { throwIfNoEntry: false })?.isDirectory()
  return isFolder ? [place, ...readdirSync(place, { recursive: true }).map(name => path.join(place, name))] : [place]
}

/** Runs one of this project's TypeScript files. */
export function runScript(file, ...words) {
  const options = { stdio: ['ignore', 'ignore', 'inherit'] }
  execFileSync(process.execPath, ['scripts/run.mjs', file, ...words], options)
}

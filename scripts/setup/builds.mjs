import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { runProgram } from '../setupStep.mjs'

export const name = 'the application'

const BUILDS = [
  // The page has the pictures of complications built in.
  { config: 'vite.config.ts', sources: ['share', 'ui', 'resources/complication'] },
  { config: 'vite.host.config.ts', sources: ['share', 'host'] },
]

export function isStale() {
  return BUILDS.some(isBuildStale)
}

/** Whether there is a build that can be started, of whatever state of the sources. It needs its packages. */
export const isWhole = () =>
  existsSync('node_modules/.package-lock.json') && BUILDS.every(({ config }) => existsSync(getStamp(config)))

export async function run() {
  await Promise.all(BUILDS.filter(isBuildStale).map(build))
}

async function build({ config, sources }) {
  // What is changed during the build is stale again.
  const state = describeSources(config, sources)
  rmSync(getStamp(config), { force: true })
  const vite = path.resolve('node_modules/vite/bin/vite.js')
  const code = await runProgram(process.execPath, [vite, 'build', '--config', config, '--logLevel', 'error'], {
    // A test that starts the set-up has a value of its own, and the page would stay a slow one for developers.
    env: { ...process.env, NODE_ENV: 'production' },
  })
  if (code !== 0) {
    throw new Error('The application could not be built.')
  }
  mkdirSync('dist', { recursive: true })
  writeFileSync(getStamp(config), state)
}

function getStamp(config) {
  return path.join('dist', `.${config}.stamp`)
}

function isBuildStale({ config, sources }) {
  const stamp = getStamp(config)
  return !existsSync(stamp) || readFileSync(stamp, 'utf8') !== describeSources(config, sources)
}

/**
 * Tells one state of the sources from all others. That they are older than the build would not do: after a clock was
 * set back, so is an update.
 */
function describeSources(config, sources) {
  // Both parts tell the application's version.
  const files = [config, 'package.json', 'package-lock.json', ...sources].flatMap(describe)
  return createHash('sha256').update(files.join('\n')).digest('hex')
}

/** Every file with the time of its last change. */
function describe(place) {
  const status = statSync(place, { throwIfNoEntry: false })
  if (status?.isDirectory()) {
    return readdirSync(place).flatMap(name => describe(path.join(place, name)))
  }
  return `${place} ${status?.mtimeMs}`
}

import { spawn } from 'node:child_process'
import { mkdirSync, readdirSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import path from 'node:path'

export const name = 'the application'

const BUILDS = [
  // The page has the pictures of complications built in.
  { config: 'vite.config.ts', sources: ['share', 'ui', 'resources/complication'] },
  { config: 'vite.host.config.ts', sources: ['share', 'host'] },
]

export function isStale() {
  return BUILDS.some(isBuildStale)
}

export async function run() {
  await Promise.all(BUILDS.filter(isBuildStale).map(build))
}

async function build({ config }) {
  const started = new Date()
  const vite = path.resolve('node_modules/vite/bin/vite.js')
  const call = spawn(process.execPath, [vite, 'build', '--config', config, '--logLevel', 'error'], {
    stdio: 'inherit',
    // A test that starts the set-up has a value of its own, and the page would stay a slow one for developers.
    env: { ...process.env, NODE_ENV: 'production' },
  })
  const code = await new Promise(resolve => call.on('exit', resolve))
  if (code !== 0) {
    throw new Error('The application could not be built.')
  }
  // What was changed during the build is stale again.
  mkdirSync('dist', { recursive: true })
  writeFileSync(getStamp(config), '')
  utimesSync(getStamp(config), started, started)
}

function getStamp(config) {
  return path.join('dist', `.${config}.stamp`)
}

function isBuildStale({ config, sources }) {
  const built = statSync(getStamp(config), { throwIfNoEntry: false })?.mtimeMs
  if (built === undefined) {
    return true
  }
  // Both parts tell the application's version.
  return [config, 'package.json', 'package-lock.json', ...sources].some(source => isNewer(source, built))
}

/** Folders count as well: their time changes when a file is removed. */
function isNewer(place, time) {
  const status = statSync(place, { throwIfNoEntry: false })
  if (!status) {
    return false
  }
  if (status.mtimeMs > time) {
    return true
  }
  return status.isDirectory() && readdirSync(place).some(name => isNewer(path.join(place, name), time))
}

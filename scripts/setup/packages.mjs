import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'

export const name = 'packages'

/** Compares the lock file with npm's own record of what is installed. */
export function isStale() {
  const installed = readPackages('node_modules/.package-lock.json')
  return Object.entries(readPackages('package-lock.json')).some(([place, { version, optional }]) => {
    if (!place) {
      return false // the project itself
    }
    return installed[place] ? installed[place].version !== version : !optional
  })
}

export function run() {
  // Without a full installation there is nothing that the quicker way could build on.
  const command = existsSync('node_modules/.package-lock.json') ? ['install', '--no-save'] : ['ci']
  // Without a network npm would take a minute to say so.
  const options = ['--loglevel=error', '--fetch-retry-mintimeout=1000', '--fetch-retry-maxtimeout=3000']
  // The build needs the development packages too, wherever NODE_ENV says "production".
  const { status } = spawnSync('npm', [...command, '--include=dev', ...options], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) {
    throw new Error('The packages could not be installed.')
  }
}

function readPackages(file) {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : {}
}

// Brings the checkout to the state in which everything runs. It uses nothing but Node, because nothing else may be
// there yet. Each step is a file in scripts/setup/ and exports:
//   name       what is being set up, for the user
//   isStale()  whether there is something to do; asked at every start, so it has to be quick
//   run()      does it
// Both are told whether the tests are to run, which need more than the application does.
import { accessSync, constants, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { pathToFileURL } from 'node:url'

// An older one would stop somewhere with a failure that tells nobody the reason.
const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || major === 21 || (major === 20 && minor < 19) || (major === 22 && minor < 12)) {
  console.error(`This is Node.js ${process.versions.node}. 22.12 or later is needed, or 20.19: see https://nodejs.org`)
  process.exit(1)
}

const root = path.resolve(import.meta.dirname, '..')
const lock = path.join(root, '.setup', 'lock')
/** Whether the lock is this process's own. */
let isHolder = false
const FIRST = ['packages.mjs', 'systemPackages.mjs']
/** Our own plug-in brings some of the sample projects. */
const LAST = ['sampleProjects.mjs', 'plugins.mjs', 'builds.mjs']
/** Without the other steps the application still starts, and what lacks them says so. */
const REQUIRED = ['packages.mjs', 'builds.mjs']

export async function setUp(isForTests = false) {
  process.chdir(root)
  const folder = path.join(root, 'scripts', 'setup')
  const others = readdirSync(folder).filter(file => file.endsWith('.mjs') && ![...FIRST, ...LAST].includes(file))
  for (const file of [...FIRST, ...others.sort(), ...LAST]) {
    // Only now, because a step may use what an earlier one installs.
    const step = await import(pathToFileURL(path.join(folder, file)).href)
    if (!(await step.isStale(isForTests))) {
      continue
    }
    await runLocked(step, isForTests).catch(error => {
      if (REQUIRED.includes(file)) {
        throw error
      }
      console.error(error.message)
    })
  }
}

/** Two set-ups at once would spoil each other's work. */
async function runLocked(step, isForTests) {
  try {
    mkdirSync(path.dirname(lock), { recursive: true })
    accessSync(path.dirname(lock), constants.W_OK)
  } catch (error) {
    throw new Error(`To set up ${step.name}, whoever owns this folder has to start it once. ${error.message}`)
  }
  while (!takeLock()) {
    await new Promise(resolve => setTimeout(resolve, 200))
  }
  try {
    if (!(await step.isStale(isForTests))) {
      return // somebody else has done it meanwhile
    }
    console.log(`Setting up ${step.name} …`)
    await step.run(isForTests)
  } finally {
    isHolder = false
    rmSync(lock, { force: true })
  }
}

function takeLock() {
  try {
    writeFileSync(lock, String(process.pid), { flag: 'wx' })
    isHolder = true
    return true
  } catch (error) {
    if (error.code !== 'EEXIST') {
      throw error
    }
    if (!isHolderAlive()) {
      rmSync(lock, { force: true })
    }
    return false
  }
}

function isHolderAlive() {
  try {
    const holder = Number(readFileSync(lock, 'utf8'))
    // After a restart, or in a new container, its number may be that of another program, and even our own.
    if (holder === process.pid) {
      return isHolder
    }
    if (statSync(lock).mtimeMs < Date.now() - os.uptime() * 1000) {
      return false
    }
    if (holder > 0) {
      process.kill(holder, 0)
    }
    return true // also while the holder is still writing its number
  } catch (error) {
    return error.code === 'EPERM'
  }
}

if (process.argv[1] === import.meta.filename) {
  try {
    await setUp(process.argv[2] === 'test')
  } catch (error) {
    console.error(error.message)
    const { isWhole } = await import('./setup/builds.mjs')
    // The packages of an update need a network, and the designer may be on the way.
    if (process.argv[2] !== 'start' || !isWhole()) {
      process.exit(1)
    }
    console.error('The application starts as it was before the update.')
  }
}

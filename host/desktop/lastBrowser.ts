import { execFileSync } from 'node:child_process'
import { readFileSync, readlinkSync, writeFileSync } from 'node:fs'
import { rm, statfs } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { printError } from '../../share/util/errors'

const PATIENCE = 10_000
const STEP = 50
/** The numbers that Linux has for the file systems of other computers: NFS, and both kinds of SMB. */
const REMOTE = [0x6969, 0xff534d42, 0xfe534d42]

/**
 * When the host is killed, its browser needs a moment to end. A new one with the same profile would meanwhile hand
 * itself over to it, and never show a page. One that hangs would keep every later start from its window.
 */
export async function endLastBrowser(profile: string, patience = PATIENCE): Promise<void> {
  const noted = readNote(profile)
  if (noted && isRunning(noted) && isBrowser(noted, profile)) {
    await end(noted, patience)
  }
  const mark = readMark(profile)
  if (!mark) {
    return
  }
  if (isBrowser(mark.id, profile)) {
    await end(mark.id, patience)
  }
  // The browser would take the mark for that of another computer that is at work here, and never start. The application
  // runs once, so that can only be where the profile lies on a disk of the network.
  if (mark.computer !== os.hostname() && !REMOTE.includes((await statfs(profile)).type)) {
    await rm(getMark(profile), { force: true })
  }
}

const getNote = (profile: string) => `${profile}.pid`

/** The browser leaves its own mark only some time after its start, and the host can be killed before that. */
export function noteBrowser(profile: string, id: number | undefined): void {
  try {
    writeFileSync(getNote(profile), String(id))
  } catch (error) {
    printError(error) // a full disk is no reason not to start
  }
}

function readNote(profile: string): number | undefined {
  try {
    return Number(readFileSync(getNote(profile), 'utf8')) || undefined
  } catch {
    return undefined // the first start
  }
}

async function end(id: number, patience: number): Promise<void> {
  for (let waited = 0; waited < patience && isRunning(id); waited += STEP) {
    await wait(STEP)
  }
  if (isRunning(id)) {
    console.error('The browser of the last run hangs, and is ended')
    try {
      process.kill(id, 'SIGKILL')
    } catch {
      // The browser has just ended by itself.
    }
  }
}

const getMark = (profile: string) => path.join(profile, 'SingletonLock')

/** On Linux and macOS the browser leaves its process id in a link, and the name that the computer had then. */
function readMark(profile: string): { computer: string; id: number } | undefined {
  try {
    const [, computer = '', id] = /^(.*)-(\d+)$/.exec(readlinkSync(getMark(profile))) ?? []
    return { computer, id: Number(id) }
  } catch {
    return undefined // no browser has run here, or it has ended in order
  }
}

/** Another process may have the same id since. */
function isBrowser(id: number, profile: string): boolean {
  try {
    const command = execFileSync('ps', ['-o', 'args=', '-p', String(id)], { encoding: 'utf8', stdio: 'pipe' })
    return command.includes(`--user-data-dir=${profile}`)
  } catch {
    return false
  }
}

function isRunning(id: number): boolean {
  try {
    process.kill(id, 0)
    return true
  } catch {
    return false
  }
}

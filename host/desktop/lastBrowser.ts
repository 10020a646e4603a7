import { execFileSync } from 'node:child_process'
import { readlinkSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

const PATIENCE = 10_000
const STEP = 50

/**
 * When the host is killed, its browser needs a moment to end. A new one with the same profile would meanwhile hand
 * itself over to it, and never show a page. One that hangs would keep every later start from its window.
 */
export async function endLastBrowser(profile: string, patience = PATIENCE): Promise<void> {
  const id = findBrowser(profile)
  if (!id) {
    return
  }
  for (let waited = 0; waited < patience && isRunning(id); waited += STEP) {
    await wait(STEP)
  }
  if (isRunning(id)) {
    console.error('The browser of the last run hangs, and is ended')
    try {
      process.kill(id, 'SIGKILL')
    } catch {
      // It has just ended by itself.
    }
  }
}

/** On Linux and macOS the browser leaves its process id in a link. Another process may have the same one since. */
function findBrowser(profile: string): number | undefined {
  try {
    const [, computer, id = ''] = /^(.*)-(\d+)$/.exec(readlinkSync(path.join(profile, 'SingletonLock'))) ?? []
    if (computer !== os.hostname() || !isRunning(Number(id))) {
      return undefined
    }
    const command = execFileSync('ps', ['-o', 'args=', '-p', id], { encoding: 'utf8', stdio: 'pipe' })
    return command.includes(`--user-data-dir=${profile}`) ? Number(id) : undefined
  } catch {
    return undefined // no browser has run here, or it has ended in order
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

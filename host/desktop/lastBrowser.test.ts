import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync, symlinkSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { endLastBrowser } from './lastBrowser'

test.runIf(process.platform !== 'win32').each([
  { name: 'one that is just ending is waited for', lasts: 500, patience: 10_000, isGone: true, end: [0, null] },
  { name: 'one that hangs is ended', lasts: 60_000, patience: 100, isGone: true, end: [null, 'SIGKILL'] },
  { name: 'another process with its number stays', option: '--other', lasts: 2000, patience: 0, end: [0, null] },
])('of the browser that a crash has left, $name', async ({ option, lasts, patience, isGone = false, end }) => {
  const profile = mkdtempSync(path.join(os.tmpdir(), 'last-browser-'))
  const script = `console.log(); setTimeout(() => {}, ${lasts})`
  const browser = spawn(process.execPath, ['-e', script, '--', option ?? `--user-data-dir=${profile}`])
  const ended = once(browser, 'exit')
  await once(browser.stdout, 'data')
  symlinkSync(`${os.hostname()}-${browser.pid}`, path.join(profile, 'SingletonLock'))
  await endLastBrowser(profile, patience)
  const now = await Promise.race([ended, new Promise(resolve => setTimeout(resolve, isGone ? 1000 : 0, 'runs'))])
  expect([now, await ended]).toEqual([isGone ? end : 'runs', end])
  rmSync(profile, { recursive: true })
})

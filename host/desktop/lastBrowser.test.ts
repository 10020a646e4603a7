import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, readdirSync, rmSync, symlinkSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { endLastBrowser, noteBrowser } from './lastBrowser'

/** A program that ends with its input. */
const BROWSER = 'console.log(); process.stdin.resume()'

test.runIf(process.platform !== 'win32').each([
  { name: 'one that is just ending is waited for', isEnding: true, patience: 60_000, end: [0, null] },
  { name: 'one that has left no mark yet, too', isNoted: true, isEnding: true, patience: 60_000, end: [0, null] },
  { name: 'one that hangs is ended', patience: 100, end: [null, 'SIGKILL'] },
  { name: 'another process with its number stays', option: '--other', patience: 0, end: [0, null] },
])('of the browser that a crash has left, $name', async ({ option, isNoted, isEnding = false, patience, end }) => {
  const folder = mkdtempSync(path.join(os.tmpdir(), 'last-browser-'))
  const profile = path.join(folder, 'browser')
  mkdirSync(profile)
  const browser = spawn(process.execPath, ['-e', BROWSER, '--', option ?? `--user-data-dir=${profile}`])
  const ended = once(browser, 'exit')
  await once(browser.stdout, 'data')
  if (isNoted) {
    noteBrowser(profile, browser.pid)
  } else {
    symlinkSync(`${os.hostname()}-${browser.pid}`, path.join(profile, 'SingletonLock'))
  }
  const ending = endLastBrowser(profile, patience)
  if (isEnding) {
    browser.stdin.end()
  }
  await ending
  expect(browser.exitCode).toBe(isEnding ? 0 : null)
  browser.stdin.end()
  expect(await ended).toEqual(end)
  rmSync(folder, { recursive: true })
})

test.runIf(process.platform !== 'win32')('a computer that got another name since the crash starts again', async () => {
  const profile = mkdtempSync(path.join(os.tmpdir(), 'last-browser-'))
  symlinkSync('old-name-1', path.join(profile, 'SingletonLock'))
  await endLastBrowser(profile)
  expect(readdirSync(profile)).toEqual([])
  rmSync(profile, { recursive: true })
})

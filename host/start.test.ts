import { existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { openLauncher, startRealApp } from '../scripts/realApp'

test('the application runs once, and closing asks the page and leaves nothing behind', async () => {
  const app = await startRealApp()
  try {
    await openLauncher(app)
    expect(await app.startAgain('/faces/Tide.olz')).toBe(0)
    await app.page.getByRole('button', { name: 'ok' }).click() // there is no such file
    writeFileSync(path.join(app.home, 'Tide.olz'), 'normal_watchface')
    // A run over projects needs the application for itself.
    expect(await app.startAgain('--test', `--olz=${app.home}`, `--out=${app.home}`)).toBe(1)

    const temporary = path.join(app.home, '.config', '.Olzara', '123')
    mkdirSync(temporary, { recursive: true })
    const ended = new Promise(resolve => app.host.once('exit', resolve))
    await app.page.getByRole('button', { name: 'Close' }).click()
    expect(await ended).toBe(0)
    expect(existsSync(path.dirname(temporary))).toBe(false)
  } finally {
    await app.stop()
  }
})

test('a run over a folder of projects needs no designer, and tells by its exit code how it went', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'run-'))
  for (const name of ['Tide', 'Moon']) {
    writeFileSync(path.join(folder, `${name}.olz`), 'normal_watchface')
  }
  const app = await startRealApp({ args: ['--test', `--olz=${folder}`, `--out=${folder}`] })
  try {
    const ended = new Promise(resolve => app.host.once('exit', resolve))
    expect(await app.startAgain('/faces/Tide.olz')).toBe(1)
    const playPage = app.page.evaluate(() => {
      const ask = (channel: string, ...args: unknown[]) => {
        const request = new XMLHttpRequest()
        request.open('POST', '/sync', false)
        request.send(JSON.stringify({ channel, args, focused: '', dark: true }))
      }
      ask('TEST_MODE_READY')
      ask('TEST_MODE_SAVE_OUTPUT', { captureImages: {}, xml: '<WatchFace/>' })
      ask('TEST_MODE_SAVE_OUTPUT', { captureImages: {}, xml: '', failures: ['it is damaged'] })
    })
    await playPage.catch(() => {}) // the window may be gone before it has answered
    expect(await ended).toBe(1)
    expect(readdirSync(folder)).toEqual(['Moon.olz', 'Moon.xml', 'Tide.olz'])
  } finally {
    await app.stop()
    rmSync(folder, { recursive: true })
  }
})

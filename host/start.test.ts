import { existsSync, mkdirSync } from 'node:fs'
import path from 'node:path'
import { expect, test } from 'vitest'
import { startRealApp } from '../scripts/realApp'

test('the application runs once, and closing asks the page and leaves nothing behind', async () => {
  const app = await startRealApp()
  try {
    expect(await app.startAgain('/faces/Tide.olz')).toBe(0)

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

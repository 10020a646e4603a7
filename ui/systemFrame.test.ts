import { execFileSync, spawnSync } from 'node:child_process'
import type { CDPSession } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { openNewProject, type RealApp, startRealApp } from '../scripts/realApp'
import { startDisplay } from '../scripts/virtualDisplay'

const isInstalled = (program: string) => spawnSync('which', [program]).status === 0

// As on Windows and macOS, where nothing but the browser itself reaches its windows.
describe.skipIf(!['Xvfb', 'xwininfo'].every(isInstalled))('where the system draws the frame', () => {
  let app: RealApp
  let tools: CDPSession
  let stopDisplay = () => {}

  beforeAll(async () => {
    const display = await startDisplay()
    stopDisplay = display.stop
    vi.stubEnv('DISPLAY', display.name)
    vi.stubEnv('WAYLAND_DISPLAY', undefined)
    vi.stubEnv('NO_X11_CLIENT', '1')
    app = await startRealApp({ isVisible: true })
    await openNewProject(app)
    tools = await app.page.context().newCDPSession(app.page)
  })
  afterAll(async () => {
    await app?.stop()
    stopDisplay()
    vi.unstubAllEnvs()
  })

  test('the title stands in it alone, and the smallest size holds', async () => {
    await vi.waitFor(async () => expect(await app.page.title()).toBe('Untitled'))
    expect(await app.page.getByRole('banner').first().textContent()).toBe('')
    const { windowId } = await tools.send('Browser.getWindowForTarget')
    await tools.send('Browser.setWindowBounds', { windowId, bounds: { width: 640, height: 480 } })
    await vi.waitFor(async () => {
      const { bounds } = await tools.send('Browser.getWindowBounds', { windowId })
      expect(bounds).toMatchObject({ width: 1200, height: 800 })
    })
  })

  test('a copied picture can be pasted', async () => {
    const { page } = app
    await page.evaluate(async () => {
      const canvas = document.createElement('canvas')
      const picture = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve))
      await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture ?? '' })])
      dispatchEvent(new Event('focus')) // as after a return from the other program
    })
    const question = page.getByRole('dialog', { name: 'Add Components' })
    await vi.waitFor(async () => {
      await page.keyboard.press('Control+v')
      expect(await question.isVisible()).toBe(true)
    })
    await question.getByRole('button', { name: 'Cancel' }).click()
  })

  test('the run preview comes to the front each time, also after a close', async () => {
    const { page } = app
    await page.getByRole('button', { name: 'Show/Hide Run' }).click()
    /** The topmost of our windows, which the display lists first. */
    const expectInFront = (title: string) =>
      vi.waitFor(() => {
        const list = execFileSync('xwininfo', ['-root', '-tree'], { encoding: 'utf8' })
        expect(/"(Untitled|Preview Watch Face)"/.exec(list)?.[1]).toBe(title)
      })
    for (const _time of ['opened', 'open', 'closed']) {
      await page.getByRole('button', { name: 'Preview Watch Face', exact: true }).click()
      await expectInFront('Preview Watch Face')
      await tools.send('Page.bringToFront')
      await expectInFront('Untitled')
    }
  })
})

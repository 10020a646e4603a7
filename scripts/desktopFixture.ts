import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import type { Browser, Page } from 'playwright-core'
import { build } from 'vite'
import { openMainWindow } from '../host/desktop/desktop'
import type { MainWindow } from '../host/desktop/mainWindow'
import type { AppServer } from '../host/desktop/server'
import { attachToBrowser, removeFolder } from './openBrowser'

export type DesktopFixture = {
  folder: string
  server: AppServer
  window: MainWindow
  browser: Browser
  page: Page
  stop(): Promise<void>
}

/** The desktop layer alone, with this process as its host and a page that does nothing by itself. */
export async function openDesktopFixture(isVisible = false): Promise<DesktopFixture> {
  const folder = mkdtempSync(path.join(tmpdir(), 'desktop-'))
  const page = path.join(folder, 'page')
  await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: { outDir: page, lib: { entry: 'scripts/fixture/desktopPage.ts', formats: ['es'], fileName: 'page' } },
  })
  writeFileSync(
    path.join(page, 'index.html'),
    '<!doctype html><body></body><script type="module" src="/page.js"></script>',
  )

  let server: AppServer | undefined
  const window = await openMainWindow(
    {
      name: 'fixture',
      userData: folder,
      page,
      width: 1280,
      height: 1024,
      minimum: { width: 1200, height: 800 },
      headless: !isVisible,
      debuggingPort: true,
    },
    async own => {
      server = own
    },
  )
  const browser = await attachToBrowser(folder)
  const [first] = browser.contexts()[0]?.pages() ?? []
  if (!first || !server) {
    throw new Error('The fixture shows no page')
  }
  return {
    folder,
    server,
    window,
    browser,
    page: first,
    async stop() {
      const closed = new Promise<void>(resolve => window.once('closed', resolve))
      await window.close()
      await closed
      await removeFolder(folder)
    },
  }
}

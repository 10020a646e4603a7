import { readFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import path from 'node:path'
import { type Browser, chromium } from 'playwright-core'
import { findBrowser } from '../host/desktop/browser'

/** The installed browser without a window. */
export function openBrowser(): Promise<Browser> {
  const args = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  return chromium.launch({ executablePath: findBrowser(), args })
}

/** The browser of an application that runs with a debugging port and keeps its data there. */
export function attachToBrowser(userData: string): Promise<Browser> {
  const [port] = readFileSync(path.join(userData, 'browser', 'DevToolsActivePort'), 'utf8').split('\n')
  return chromium.connectOverCDP(`http://127.0.0.1:${port}`)
}

/** A folder in which a browser has just ended; the last of its helpers may still need a moment. */
export function removeFolder(folder: string): Promise<void> {
  return rm(folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 })
}

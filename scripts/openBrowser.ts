import { type Browser, chromium } from 'playwright-core'
import { findBrowser } from '../host/desktop/browser'

/** The installed browser without a window. */
export function openBrowser(): Promise<Browser> {
  const args = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  return chromium.launch({ executablePath: findBrowser(), args })
}

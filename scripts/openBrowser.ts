import { existsSync, readFileSync, rmSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import path from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { type Browser, chromium } from 'playwright-core'
import { findBrowser } from '../host/desktop/browser'
import { PATIENCE } from './patience'

/** Starts the installed browser without a window. */
export function openBrowser(): Promise<Browser> {
  const args = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  return chromium.launch({ executablePath: findBrowser(), args })
}

/** Connects with the browser of an application that runs with a debugging port and keeps its data in this folder. */
export async function attachToBrowser(userData: string): Promise<Browser> {
  const file = getPortFile(userData)
  // The browser can have shown its page before it has written the file.
  while (!existsSync(file) || !readFileSync(file, 'utf8').includes('\n')) {
    await wait(10)
  }
  const [port] = readFileSync(file, 'utf8').split('\n')
  // Else the client makes a folder for itself, which stays when the test ends before it is removed.
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { artifactsDir: path.dirname(file) })
  const [context] = browser.contexts()
  // The host answers whether a window may close. Without a listener, the client would say yes, too.
  context?.on('dialog', () => {})
  context?.setDefaultTimeout(PATIENCE)
  return browser
}

/** Called before a restart, or the port of the last browser could be taken for that of the next. */
export const forgetPort = (userData: string) => rmSync(getPortFile(userData), { force: true })

const getPortFile = (userData: string) => path.join(userData, 'browser', 'DevToolsActivePort')

/** Removes the folder of a browser that has just ended. The last of its helpers may still need a moment. */
export function removeFolder(folder: string): Promise<void> {
  return rm(folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 })
}

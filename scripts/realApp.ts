import { type ChildProcess, fork } from 'node:child_process'
import { existsSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import type { Browser, Page } from 'playwright-core'
import type { DialogOptions } from '../host/desktop/dialogPrograms'
import { attachToBrowser, forgetPort, removeFolder } from './openBrowser'

export type RealApp = {
  host: ChildProcess
  browser: Browser
  page: Page
  /** Stands for the designer's home folder; it starts empty and goes with the application. */
  home: string
  /** Chooses these files in the next file dialog, and gives what the dialog was asked to show. */
  answerDialog(paths: string[]): Promise<DialogOptions>
  /** Starts the application a second time; gives its exit code. */
  startAgain(...args: string[]): Promise<number | null>
  /** Ends the browser in the middle of its work. */
  crash(): void
  stop(): Promise<void>
}

type Options = {
  args?: string[]
  /** The arguments of a second start, which comes while the window of the first is still loading. */
  secondArgs?: string[]
  /** Whether the window opens on the display that DISPLAY names, instead of on none. */
  isVisible?: boolean
  /** Whether the set-up has just been run. */
  isSetUp?: boolean
  /** A home folder that outlives the application, for a restart. */
  home?: string
  isSecondTry?: boolean
}

/** Starts the built application as its user does, for tests, pictures and measurements. */
export async function startRealApp(options: Options = {}): Promise<RealApp> {
  const { args = [], secondArgs, isVisible = false, isSetUp = false } = options
  if (!isSetUp) {
    const { setUp } = await import('./setup.mjs')
    await setUp()
  }
  // The home folder has a name that can't be written in ASCII, as many people have.
  const home = options.home ?? mkdtempSync(path.join(tmpdir(), 'Jörg-'))
  const removeHome = async () => options.home ?? removeFolder(home)
  // A browser that is killed leaves its temporary files behind, so they lie in the same folder.
  const folders = { HOME: home, XDG_CONFIG_HOME: path.join(home, '.config'), APPDATA: home, TMPDIR: home }
  const env = { ...process.env, ...folders, NODE_ENV: 'production', DESKTOP_TEST: isVisible ? 'window' : 'headless' }
  const start = (...words: string[]) =>
    fork('dist/host/main.js', words, { env, execArgv: ['--env-file=host/process.env'], silent: true })

  const userData = path.join(home, '.config', 'Olzara')
  forgetPort(userData)
  const host = start(...args)
  let output = ''
  host.stderr?.on('data', part => {
    output += part
  })
  const getMessage = () => new Promise<unknown>(resolve => host.once('message', resolve))
  const getExit = (launch: ChildProcess) => new Promise<number | null>(resolve => launch.once('exit', resolve))
  const ended = getExit(host)
  const ready = getMessage().then(() => true)
  if (secondArgs) {
    await waitForFile(path.join(userData, 'instance.sock'))
    await getExit(start(...secondArgs))
  }
  const isReady = await Promise.race([ready, ended.then(() => false)])
  if (!isReady) {
    await removeHome()
    // Of hundreds of browsers on a busy machine, one never asks for its page.
    if (!options.isSecondTry && output.includes('The browser did not load the page')) {
      return startRealApp({ ...options, isSecondTry: true })
    }
    throw new Error(`The application did not start:\n${output}`)
  }

  const browser = await attachToBrowser(userData)
  const disconnected = new Promise(resolve => browser.once('disconnected', resolve))
  const browserId = await getProcessId(browser)
  const page = browser
    .contexts()[0]
    ?.pages()
    .find(one => one.url().startsWith('http://olzara.localhost/'))
  if (!page) {
    throw new Error('The application shows no page')
  }
  return {
    host,
    browser,
    page,
    home,
    async answerDialog(paths) {
      const { dialog } = (await getMessage()) as { dialog: DialogOptions }
      host.send(paths)
      return dialog
    },
    startAgain: (...words) => getExit(start(...words)),
    crash: () => killBrowser(browserId),
    async stop() {
      host.kill('SIGKILL')
      // A host that ends in order has waited for its browser. One that is killed leaves it to write its data.
      if ((await ended) !== 0) {
        killBrowser(browserId)
      }
      await disconnected
      await removeHome()
    },
  }
}

async function waitForFile(file: string): Promise<void> {
  while (!existsSync(file)) {
    await new Promise(resolve => setTimeout(resolve, 10))
  }
}

async function getProcessId(browser: Browser): Promise<number> {
  const session = await browser.newBrowserCDPSession()
  const { processInfo } = await session.send('SystemInfo.getProcessInfo')
  await session.detach()
  const own = processInfo.find(one => one.type === 'browser')
  if (!own) {
    throw new Error('The browser does not tell its process')
  }
  return own.id
}

/** Ends the browser with all its processes, which form a group where the system knows groups. */
function killBrowser(id: number): void {
  try {
    process.kill(process.platform === 'win32' ? id : -id, 'SIGKILL')
  } catch {
    // The browser has ended by itself.
  }
}

/** Answers what the first start asks. */
export async function openLauncher({ page }: RealApp): Promise<void> {
  await answerWithOK(page, 'New in Olzara')
  await answerWithOK(page, 'Select a workspace')
}

/** Goes from the first start through the launcher into an empty face. */
export async function openNewProject(app: RealApp): Promise<void> {
  await openLauncher(app)
  await app.page.getByRole('button', { name: 'New Project' }).click()
  await answerWithOK(app.page, 'New Project')
  await app.page.getByRole('button', { name: 'Add Component' }).waitFor()
}

async function answerWithOK(page: Page, title: string): Promise<void> {
  const dialog = page.getByRole('dialog', { name: title })
  await dialog.getByRole('button', { name: 'OK' }).click()
  await dialog.waitFor({ state: 'detached' })
}

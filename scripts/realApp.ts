import { type ChildProcess, fork } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import type { Browser, Page } from 'playwright-core'
import type { DialogOptions } from '../host/desktop/dialogs'
import { attachToBrowser } from './openBrowser'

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
  stop(): Promise<void>
}

type Options = { args?: string[] /** On the display that DISPLAY names, instead of on none. */; isVisible?: boolean }

/** Starts the built application as its user does, for tests, pictures and measurements. */
export async function startRealApp({ args = [], isVisible = false }: Options = {}): Promise<RealApp> {
  const { setUp } = await import('./setup.mjs')
  await setUp()
  const home = mkdtempSync(path.join(tmpdir(), 'real-app-'))
  const folders = { HOME: home, XDG_CONFIG_HOME: path.join(home, '.config'), APPDATA: home }
  const env = { ...process.env, ...folders, NODE_ENV: 'production', DESKTOP_TEST: isVisible ? 'window' : 'headless' }
  const start = (...words: string[]) => fork('dist/host/main.js', words, { env, execArgv: [], silent: true })

  const host = start(...args)
  let output = ''
  host.stderr?.on('data', part => {
    output += part
  })
  const getMessage = () => new Promise<unknown>(resolve => host.once('message', resolve))
  const getExit = (launch: ChildProcess) => new Promise<number | null>(resolve => launch.once('exit', resolve))
  const ended = getExit(host)
  const isReady = await Promise.race([getMessage().then(() => true), ended.then(() => false)])
  if (!isReady) {
    throw new Error(`The application did not start:\n${output}`)
  }

  const browser = await attachToBrowser(path.join(home, '.config', 'Olzara'))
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
    async stop() {
      host.kill('SIGKILL') // the browser ends with it
      await ended
      rmSync(home, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 })
    },
  }
}

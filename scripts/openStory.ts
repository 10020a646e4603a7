import type { Browser, Page } from 'playwright-core'
import { build, createServer, preview } from 'vite'
import { openBrowser } from './openBrowser'
import { BUILD_PATIENCE } from './patience'

type StoryOptions = {
  isLight?: boolean
  width?: number
  height?: number
  /** Parts of the address that the story reads, such as "face=300-rectangles". */
  search?: string
  /** Called before anything is loaded. */
  prepare?: (page: Page) => Promise<void>
}

type ServerOptions = {
  /** Serves the pages as fast as the built application is, for measurements. */
  isFast?: boolean
}

export type OpenStory = ReturnType<typeof openStories>['open']

/** Opens one view alone in the browser, as "File/Story" names it. */
export async function openStory(story: string, { isFast, ...options }: StoryOptions & ServerOptions = {}) {
  const server = await serveStories({ isFast })
  const { open, stop } = openStories(server.address)
  return {
    ...(await open(story, options)),
    async stop() {
      await stop()
      await server.stop()
    },
  }
}

export async function serveStories({ isFast = false }: ServerOptions) {
  const server = await (isFast ? serveBuilt() : serveSources())
  return { address: server.resolvedUrls?.local[0] ?? '', stop: () => server.close() }
}

/** Opens many stories in one browser, which starts with the first. */
export function openStories(address: string) {
  let started: Promise<Browser> | undefined

  async function open(story: string, options: StoryOptions = {}) {
    started ??= openBrowser()
    const browser = await started
    const { isLight, width = 1280, height = 1024, search = '', prepare } = options
    const page = await browser.newPage({ viewport: { width, height } })
    page.setDefaultTimeout(BUILD_PATIENCE)
    page.on('console', message => message.type() === 'error' && console.error(message.text()))
    page.on('pageerror', error => console.error(error.message))
    await prepare?.(page)
    const query = [isLight && 'light', search].filter(Boolean).join('&')
    // All servers keep the packages in one folder, and one that starts can take them away for a moment.
    let isIncomplete = false
    page.on('response', response => {
      isIncomplete ||= response.status() === 504
    })
    const show = async (name: string) => {
      do {
        isIncomplete = false
        await page.goto('about:blank')
        await page.goto(`${address}?${query}#${name}`, { waitUntil: 'networkidle' })
      } while (isIncomplete)
      // A busy machine can pause so long between two files that the network seems idle. A dialog lies beside the root.
      await page.waitForSelector('#root > *, body > :not(#root, script)', { state: 'attached' })
      await page.evaluate(() => document.fonts.ready)
    }
    await show(story)
    return {
      page,
      /** Shows another story, or the same one anew. */
      show,
      stop: () => page.close(),
    }
  }

  return {
    open,
    async stop() {
      await (await started)?.close()
    },
  }
}

const CONFIG = { configFile: 'stories/vite.config.ts', logLevel: 'error' } as const

async function serveSources() {
  // A file that is written meanwhile must not load the page anew. The server's own settings would win over null.
  const watch = { ignored: ['**'] }
  const server = await createServer({ ...CONFIG, mode: 'development', server: { port: 0, watch } })
  return server.listen()
}

/** Builds the pages into few files, which load fast, with the names that the code has. */
async function serveBuilt() {
  process.env.NODE_ENV = 'production'
  const output = { outDir: '../node_modules/.vite-stories-built', emptyOutDir: true }
  await build({ ...CONFIG, build: { ...output, minify: false, target: 'chrome120' } })
  return preview({ ...CONFIG, build: output, preview: { port: 0 } })
}

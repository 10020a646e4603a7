import { createServer } from 'vite'
import { openBrowser } from './openBrowser'

// node scripts/run.mjs scripts/storyPicture.ts TitleBar/WithoutProject picture.png [light] [1280x1024]
const [story, output = 'story.png', ...wishes] = process.argv.slice(2)
const [width = 1280, height = 1024] =
  wishes
    .find(wish => /^\d+x\d+$/.test(wish))
    ?.split('x')
    .map(Number) ?? []

const server = await createServer({ configFile: 'stories/vite.config.ts', logLevel: 'error', server: { port: 0 } })
await server.listen()
const browser = await openBrowser()
const page = await browser.newPage({ viewport: { width, height } })
page.on('console', message => message.type() === 'error' && console.error(message.text()))
page.on('pageerror', error => console.error(error.message))
const search = wishes.includes('light') ? '?light' : ''
await page.goto(`${server.resolvedUrls?.local[0]}${search}#${story}`, { waitUntil: 'networkidle' })
await page.evaluate(() => document.fonts.ready)
await page.screenshot({ path: output })
await browser.close()
await server.close()
process.exit(0)

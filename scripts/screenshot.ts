import { startRealApp } from './realApp'

// The picture in the README: node scripts/run.mjs scripts/screenshot.ts [picture.png] [project file]
const [output = 'docs/screenshot.png', project] = process.argv.slice(2)
const app = await startRealApp({ args: project ? [project] : [] })
await app.page.emulateMedia({ colorScheme: 'dark' })
await app.page.evaluate(() => document.fonts.ready)
await app.page.screenshot({ path: output })
await app.stop()
process.exit(0)

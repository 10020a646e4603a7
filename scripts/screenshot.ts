import { openLauncher, startRealApp } from './realApp'

// The picture in the README: node scripts/run.mjs scripts/screenshot.ts [picture.png]
const [output = 'docs/screenshot.png'] = process.argv.slice(2)
const app = await startRealApp()
await app.page.emulateMedia({ colorScheme: 'dark' })
await openLauncher(app)
await app.page.getByRole('button', { name: 'Night Run' }).click()
await app.page.getByRole('treeitem', { name: 'Hours' }).click()
await app.page.evaluate(() => document.fonts.ready)
await app.page.waitForLoadState('networkidle')
await app.page.screenshot({ path: output })
await app.stop()
process.exit(0)

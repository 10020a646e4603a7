import { build } from 'vite'
import { openBrowser } from '../scripts/openBrowser'
import { makeProjectData } from '../ui/flow/project/projectDocument'
import { openTestFace } from '../ui/store/testStore'
import type { measureDocument } from './documentInPage'
import type { Report } from './measure'
import { makeElement } from './wff.bench'

const ELEMENTS = 300

/** The time for which the page stands still for its own work on the stored document. */
export default async function benchDocument(report: Report): Promise<void> {
  const store = openTestFace(Array.from({ length: ELEMENTS }, (_, index) => makeElement(index)))
  const browser = await openBrowser()
  const page = await browser.newPage()
  await page.addScriptTag({ content: await bundle('bench/documentInPage.ts') })
  const { write, compare } = await page.evaluate<ReturnType<typeof measureDocument>, string>(
    text => Reflect.get(window, 'code').measureDocument(JSON.parse(text)),
    JSON.stringify(makeProjectData(store.getState())),
  )
  report(`an autosave of ${ELEMENTS} elements`, write, 15)
  report('the check before closing them', compare, 15)
  await browser.close()
}

/** A script that leaves the file's exports in `window.code`. */
async function bundle(entry: string): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, lib: { entry, formats: ['iife'], name: 'code' } },
  })
  const [result] = [built].flat()
  return result && 'output' in result ? result.output[0].code : ''
}

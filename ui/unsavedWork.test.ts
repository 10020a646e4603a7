import { copyFileSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll, afterEach, expect, test } from 'vitest'
import { openNewProject, type RealApp, startRealApp } from '../scripts/realApp'

let app: RealApp
const kept = mkdtempSync(path.join(tmpdir(), 'unsaved-work-'))
afterEach(() => app.stop())
afterAll(() => rmSync(kept, { recursive: true, force: true }))

async function start() {
  app = await startRealApp()
  await openNewProject(app)
}
const getFile = (name: string) => path.join(app.home, 'Olzara', `${name}.olz`)
/** What the host would find after a crash. */
function readWorkingCopy(): string {
  const names = readdirSync(app.home, { recursive: true, encoding: 'utf8' })
  const file = names.find(name => path.basename(name) === 'tansyrel.json')
  return file ? readFileSync(path.join(app.home, file), 'utf8') : ''
}
const getLayer = (name: string) => app.page.getByRole('treeitem', { name })
async function add(shape: string) {
  await app.page.getByRole('button', { name: 'Add Component' }).click()
  await app.page.getByRole('menuitem', { name: 'Shape', exact: true }).click()
  await app.page.getByRole('menuitem', { name: shape, exact: true }).click()
  await getLayer(`${shape} 1`).waitFor()
}
const getPrompt = () => app.page.getByRole('dialog').getByText('Save Project?')
const close = () => app.page.getByRole('button', { name: 'Close' }).click()

test('a window that closes asks first, and a browser that is killed costs nothing that was drawn', async () => {
  await start()
  await add('Rectangle')
  await app.page.keyboard.press('Control+s')
  await expect.poll(() => existsSync(getFile('Untitled'))).toBe(true)

  await add('Ellipse')
  await close()
  await getPrompt().waitFor()
  await app.page.getByRole('button', { name: 'Cancel' }).click()
  await getPrompt().waitFor({ state: 'detached' })
  await expect.poll(() => readWorkingCopy().includes('Ellipse 1')).toBe(true)
  app.crash()
  await expect.poll(() => existsSync(getFile('Untitled_Unsaved'))).toBe(true)
  copyFileSync(getFile('Untitled_Unsaved'), path.join(kept, 'Face.olz'))
  await app.stop()

  await start()
  await app.page.keyboard.press('Control+o')
  await app.answerDialog([path.join(kept, 'Face.olz')])
  await getLayer('Ellipse 1').waitFor()
})

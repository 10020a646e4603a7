import { copyFileSync, existsSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll, afterEach, expect, test } from 'vitest'
import { openNewProject, type RealApp, startRealApp } from '../scripts/realApp'

let app: RealApp
const kept = mkdtempSync(path.join(tmpdir(), 'unsaved-work-'))
afterEach(() => app.stop())
afterAll(() => rmSync(kept, { recursive: true, force: true }))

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
  app = await startRealApp()
  await openNewProject(app)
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
  const news = path.join('.config', 'Olzara', 'unsaved.txt')
  await expect.poll(() => existsSync(getFile('Untitled_Unsaved')) && existsSync(path.join(app.home, news))).toBe(true)
  const face = path.join(kept, 'Face.olz')
  mkdirSync(path.join(kept, path.dirname(news)), { recursive: true })
  copyFileSync(getFile('Untitled_Unsaved'), face)
  copyFileSync(path.join(app.home, news), path.join(kept, news))
  await app.stop()

  // The designer is told of it also where the next start opens a project.
  app = await startRealApp({ home: kept, args: [face] })
  const answer = (title: string) =>
    app.page.getByRole('dialog', { name: title }).getByRole('button', { name: 'OK' }).click()
  await answer('Select a workspace')
  // It lies behind the notice.
  await app.page.getByRole('treeitem', { name: 'Ellipse 1', includeHidden: true }).waitFor({ state: 'attached' })
  await app.page.getByText('Untitled_Unsaved.olz').waitFor()
  await answer('Notice')
  await expect.poll(() => existsSync(path.join(kept, news))).toBe(false)
})

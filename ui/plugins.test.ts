/*
 * Drives the real app with packed plug-ins and projects in temporary folders, and checks what the
 * page tells about them. `beforeAll` makes the folders, and the helpers act on whichever app was
 * put into `app` last. A plug-in file reaches the running app through a second start, and the page
 * answers with dialogs that have to be closed in order. The test plug-in notes its calls in a list
 * on the page, which is how the tests see which plug-in is at work.
 */
import { once } from 'node:events'
import { cpSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { connectPage, createProjectFolders } from '../host/project/projectFixture'
import { packPlugin } from '../scripts/packPlugin'
import { openLauncher, type RealApp, startRealApp } from '../scripts/realApp'
import type { Plugin } from '../share/types/plugin'
import { startTestApp } from './flow/testApp'
import { addCustomProjectSettingBucket, setPluginList } from './store/plugin'

let folders: Awaited<ReturnType<typeof createProjectFolders>>
/**
 * Only the app that was started last is kept here and stopped by `afterEach`, so a test has to
 * `quit()` one before it starts the next.
 */
let app: RealApp
const getFile = (name: string) => path.join(folders.root, name)
beforeAll(async () => {
  folders = await createProjectFolders()
})
afterEach(() => app.stop())
afterAll(() => folders.remove())

test('a plug-in is installed, works at once and after a restart, and gives way to its update', async () => {
  const project = await createPhoneProject()
  await packTestPlugin('first')
  await packTestPlugin('other') // just as long, so that only a page that looks again finds it
  await packTestPlugin('broken', "throw new Error('It is broken')")

  await start(project)
  await openLauncher(app)
  // The project names the plug-in `clockface`, which this app has not been given yet.
  await app.page.getByText('Plugin not installed.').waitFor()
  await app.page.keyboard.press('Enter')
  await install('resources/plugins/clockface.olzplugin')
  await readDialog('Install Success')
  await install(getFile('first.olzplugin'))
  await readDialog('Install Success')
  expect(await readAsked()).toEqual(['first'])

  // Packing and installing do not run the plug-in's start, so a broken one installs with success
  // and fails only in a second dialog.
  await install(getFile('broken.olzplugin'))
  await readDialog('Install Success')
  await readDialog('does not start: It is broken')
  await install(getFile('other.olzplugin'))
  await readDialog('Install Success')
  // The list must hold `other` alone; a `first` in it would show that the replaced plug-in is
  // still at work. It is polled because the page may still be loading the update.
  await expect.poll(readAsked).toEqual(['other'])
  await quit()

  await start(project)
  await expect.poll(() => app.page.title()).toBe('Phone')
  // After a restart from the same home folder the plug-in starts first and hears of the opened
  // project second.
  expect(await readAsked()).toEqual(['other', 'onProjectOpened'])
  // A plug-in might try this, and the project stays open.
  await app.page.evaluate(() => {
    window.close()
    location.reload()
  })
  // The second start ends with 0 here too; the refusal comes as a dialog in the page, which also
  // proves that the page outlived the two calls above.
  expect(await app.startAgain(getFile('first.olzplugin'))).toBe(0)
  await readDialog('Close project in order to install plugin')
})

test('a plug-in that never comes back is left out at the next start, which tells so before it opens a project', async () => {
  const project = getFile('Koi Pond.olz')
  cpSync('tools/olz_samples/Koi Pond.olz', project)
  // The `false` makes the request synchronous, so it has gone out before the loop blocks the page.
  const tell = "const request = new XMLHttpRequest(); request.open('GET', '/endless', false); request.send()"
  await packTestPlugin('endless', `${tell}; for (;;);`)
  const home = getFile('home')
  app = await startRealApp({ home })
  await openLauncher(app)
  // A page that has come to a halt keeps nothing more, and the next start would ask for the workspace first.
  await expect.poll(() => app.page.evaluate(() => localStorage.getItem('rootPersist'))).toContain(home)
  // The wait begins before the installation, or the request could pass unseen.
  const called = app.page.waitForRequest('**/endless')
  await install(getFile('endless.olzplugin'))
  await called
  await quit()
  app = await startRealApp({ home, args: [project] })
  // This dialog has to be answered before the title is checked, as the project opens only
  // afterwards.
  await readDialog('came to a halt')
  await expect.poll(() => app.page.title()).toBe('Koi Pond')
})

const start = async (project: string) => {
  app = await startRealApp({ args: [project], home: folders.root })
}
/** Ends in order, so that the browser writes down which workspace was chosen. Else the next start asks for it again. */
async function quit(): Promise<void> {
  // The listener is in place before the signal is sent, so the exit can not be missed.
  const ended = once(app.host, 'exit')
  app.host.kill('SIGTERM')
  await ended
  await app.stop()
}
/**
 * Hands a file to the running app and agrees to it. The outcome is left to the caller, since a
 * plug-in that halts the page never shows one. The path is resolved because the bundled plug-in is
 * given relative to the working folder.
 */
async function install(file: string): Promise<void> {
  expect(await app.startAgain(path.resolve(file))).toBe(0)
  await app.page.getByRole('button', { name: 'Agree' }).click()
}
async function readDialog(text: string): Promise<void> {
  // The click waits for a dialog with this text, so a dialog that never comes fails the test.
  const dialog = app.page.getByRole('dialog').filter({ hasText: text })
  await dialog.getByRole('button', { name: 'ok' }).click()
}
/** The calls that the test plug-in has noted. */
const readAsked = () =>
  app.page.evaluate(() => (globalThis as { askedOfPlugin?: string[][] }).askedOfPlugin?.map(([point]) => point))

/** Packs a plug-in that notes its start under this name, unless it is to do something else. */
async function packTestPlugin(name: string, start = `asked.push(['${name}'])`): Promise<void> {
  const folder = getFile(name)
  cpSync('scripts/fixture/everyPoint', folder, { recursive: true })
  const file = path.join(folder, 'main.js')
  // Only this one call in the copied `main.js` is swapped. The package lands beside the folder:
  // `first` becomes `first.olzplugin`, the name the tests install.
  writeFileSync(file, readFileSync(file, 'utf8').replace("asked.push(['init'])", start))
  await packPlugin(folder, `${folder}.olzplugin`)
}

/** A project as our own plug-in brings them. */
async function createPhoneProject(): Promise<string> {
  const size = { width: 1080, height: 1080, shape: 'rectangle' } as const
  const { store, create, save, stop } = startTestApp(connectPage().answers)
  const plugin = { name: 'clockface', version: '1.0.0', _active: true } as Plugin
  // The plug-in is merely listed in this store and not installed anywhere, so the saved project
  // refers to one that the real app lacks at first.
  store.dispatch(setPluginList({ pluginList: [plugin] }))
  const kind = { id: 'square', name: 'Square', pluginName: plugin.name, profile: 'mobile', ...size } as const
  store.dispatch(addCustomProjectSettingBucket({ ...kind, hints: { TYPE: 'ClockFace' } }))
  await create({ projectName: 'Phone', workspacePath: folders.workspace, profileType: 'mobile', ...size })
  await save()
  stop()
  return path.join(folders.workspace, 'Phone.olz')
}

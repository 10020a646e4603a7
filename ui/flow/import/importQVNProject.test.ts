import { readdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { DOMParser } from '@xmldom/xmldom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setDialogProvider } from '../../../host/desktop/dialogs'
import { drawImage } from '../../../host/media/imageFixture'
import { connectPage, createProjectFolders, packFiles } from '../../../host/project/projectFixture'
import { getTempProjectResPath } from '../../../host/project/projectPaths'
import { IPC_MESSAGE_COPY_FILES } from '../../../share/constant/ipcMessages'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { canDoUndo, redo, undo } from '../../store/history'
import { importQVNProject, newProject } from '../../store/projects'
import { getCurrentScene } from '../../store/select/face'
import { isImportAtWork } from '../../store/select/projects'
import { addBitmapFonts } from '../../store/setting'
import { startTestApp, type TestApp } from '../testApp'

const { answers, ask } = connectPage()
let folders: Awaited<ReturnType<typeof createProjectFolders>>
let app: TestApp
beforeEach(async () => {
  vi.stubGlobal('DOMParser', DOMParser)
  folders = await createProjectFolders()
})
afterEach(async () => {
  app.stop()
  await folders.remove()
})

const openProject = () => app.create({ projectName: 'Face', workspacePath: folders.workspace })

/** Imports a face with these tags and two images, one of them broken. */
async function importFace(tags: string) {
  const file = path.join(folders.workspace, 'Morning.qvn')
  const image = await drawImage(20, 10).png().toBuffer()
  const files = { 'res/watchface.xml': tags, 'res/watch/back.png': image, 'res/fonts/Digits/1.png': image }
  await writeFile(file, await packFiles({ ...files, 'res/broken.png': 'none' }))
  setDialogProvider(async () => [file])
  dispatchUndoable(app.store.dispatch, importQVNProject())
}

const PREVIEWS = ['preview.png', 'preview_circular.png']
const listImages = async () => (await readdir(path.join(getTempProjectResPath(), 'drawable-nodpi'))).sort()
const getNames = () => getCurrentScene(app.store.getState()).child.map(({ name }) => name)

test('a face arrives as one group, with its images and its font, and one undo takes it away', async () => {
  app = startTestApp(answers)
  await openProject()
  const ownFont = { size: 9, glyph: {} }
  app.store.dispatch(addBitmapFonts({ Digits: ownFont }))

  await importFace(`<watchface>
    <image name="watch/back.png"/><image name="broken.png"/><image name="missing.png"/>
    <text bitmap_font_name="Digits"><bitmap_font><character name="1" filepath="1.png" height="8"/></bitmap_font></text>
  </watchface>`)
  await app.until(state => 'Digits 2' in state.setting.bitmapFonts)
  const { bitmapFonts } = app.store.getState().setting
  const [group] = getCurrentScene(app.store.getState()).child
  const images = group?.child?.flatMap(({ categories }) => categories.image?.properties.image.value ?? [])
  const copies = [images?.[0], bitmapFonts['Digits 2']?.glyph[1]?.src].map(address => path.basename(address ?? ''))
  expect(images).toEqual([expect.stringContaining('olz_watch_back'), '', ''])
  expect(bitmapFonts).toMatchObject({ Digits: ownFont, 'Digits 2': { size: 10 } })
  await vi.waitFor(async () => expect(await listImages()).toEqual([...copies, ...PREVIEWS].sort()))

  app.store.dispatch(undo())
  expect([getNames(), canDoUndo(app.store.getState())]).toEqual([[], false])
  app.store.dispatch(redo())
  expect(getNames()).toEqual(['Morning'])
})

test('a face that breaks off is refused, and leaves nothing behind', async () => {
  app = startTestApp(answers)
  await openProject()
  const before = app.store.getState()
  await importFace('<watchface><image name="watch/back.png"/>')
  await app.until(state => state.editor.dialogInfos.WarningDialog?.visibility === true)
  const state = app.store.getState()
  expect(state.editor.dialogInfos.WarningDialog?.options?.msg).toBe('Not supported file.')
  expect([state.watchface.present, state.setting]).toEqual([before.watchface.present, before.setting])
  await vi.waitFor(async () => expect(await listImages()).toEqual(PREVIEWS))
})

test('a face whose images arrive after another project was opened goes nowhere', async () => {
  app = startTestApp({
    ...answers,
    [IPC_MESSAGE_COPY_FILES]: async files => {
      // A designer who leaves in the usual way is asked first.
      expect(isImportAtWork(app.store.getState())).toBe(true)
      app.store.dispatch(newProject({ projectName: 'Other', workspacePath: folders.workspace }))
      return ask(IPC_MESSAGE_COPY_FILES, files)
    },
  })
  await openProject()
  await importFace('<watchface><image name="watch/back.png"/></watchface>')
  await app.until(state => state.projects.projectName === 'Other')
  await app.save() // the host answers it after all that it has to do before
  expect(getNames()).toEqual([])
})

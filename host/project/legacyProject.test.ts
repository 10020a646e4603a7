import { readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import { setDialogProvider } from '../desktop/dialogs'
import { connectPage, createProjectFolders, packFiles, writeProjectFiles } from './projectFixture'
import { getTempProjectPath, getTempProjectResPath } from './projectPaths'

const { ask } = connectPage()
let folders: Awaited<ReturnType<typeof createProjectFolders>>
beforeEach(async () => {
  folders = await createProjectFolders()
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Face', isSaveAs: false })
})
afterEach(() => folders.remove())

async function choose(name: string, content: Buffer | string) {
  const file = path.join(folders.workspace, name)
  await writeFile(file, content)
  setDialogProvider(async () => [file])
  return ask(channel.IPC_MESSAGE_OPEN_QVN_PROJECT_DIALOG)
}

const FACE = { 'res/watchface.xml': '<face/>' }

test('every piece of a legacy project finds its place beside what the project has', async () => {
  await writeProjectFiles({ 'res/font/Own.ttf': 'own', 'res/drawable-nodpi/olz_own.png': 'own' })
  const legacy = {
    ...FACE,
    'icon.png': 'icon',
    'res/resource.xml': 'first',
    'resources/resource.xml': 'second',
    'res/fonts/Old.ttf': 'font',
    'res/fonts/digits/1.png': 'one',
    'res/hand/hour/long.png': 'hand',
    'res/back.png': 'back',
    'res/olz_own.png': 'foreign',
    'shared/common.png': 'common',
  }
  await choose('Old face.qvn', await packFiles(legacy)) // what is left of an import that the page gave up is no obstacle
  expect(await choose('Old face.qvn', await packFiles(legacy))).toEqual({
    result: 'SUCCESS',
    projectPath: getTempProjectPath(),
    qvnFileName: 'Old face.qvn',
    xmlData: '<face/>',
  })
  const expected = {
    'drawable-nodpi/back.png': 'back',
    'drawable-nodpi/common.png': 'common',
    'drawable-nodpi/digits_1.png': 'one',
    'drawable-nodpi/hand_hour_long.png': 'hand',
    'drawable-nodpi/olz_own.png': 'own',
    'drawable-nodpi/preview.png': 'icon',
    'drawable-nodpi/preview_circular.png': 'icon',
    'font/Old.ttf': 'font',
    'font/Own.ttf': 'own',
    'raw/watchface.xml': '<face/>',
    'xml/resource.xml': 'second',
  }
  for (const folder of ['drawable-nodpi', 'font', 'raw', 'xml']) {
    const names = (await readdir(path.join(getTempProjectResPath(), folder))).map(name => `${folder}/${name}`)
    expect(names.sort()).toEqual(Object.keys(expected).filter(name => name.startsWith(`${folder}/`)))
  }
  for (const [name, content] of Object.entries(expected)) {
    expect(await readFile(path.join(getTempProjectResPath(), name), 'utf8')).toBe(content)
  }
})

test('other files are refused and leave the project as it was', async () => {
  const climbing = await packFiles({ ...FACE, 'res/x..x..x..x..x..x..x..x..out.png': 'out' })
  const name = Buffer.from('res/x..x..x..x..x..x..x..x..out.png')
  const path = Buffer.from('res/../../../../../../../../out.png')
  for (let at = climbing.indexOf(name); at >= 0; at = climbing.indexOf(name)) {
    path.copy(climbing, at)
  }
  const before = await readdir(getTempProjectResPath(), { recursive: true })
  const unsupported = { result: 'FAILED', errMessage: 'Not supported file.' }
  expect(await choose('face.QVN', await packFiles(FACE))).toEqual({
    result: 'FAILED',
    errMessage: 'It is not qvn extension.',
  })
  expect(await choose('text.qvn', 'no archive')).toEqual(unsupported)
  expect(await choose('empty.qvn', '')).toEqual(unsupported)
  expect(await choose('faceless.qvn', await packFiles({ 'icon.png': 'icon' }))).toEqual(unsupported)
  expect(await choose('climbing.qvn', climbing)).toEqual(unsupported)
  const twins = { ...FACE, 'icon.png': 'icon', 'res/hand_long.png': 'one', 'res/hand/long.png': 'another' }
  expect(await choose('twins.qvn', await packFiles(twins))).toEqual(unsupported)
  expect(await readdir(getTempProjectResPath(), { recursive: true })).toEqual(before)
})

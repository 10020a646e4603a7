import { access, copyFile, mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import * as channel from '../../share/constant/ipcMessages'
import { allowFiles } from '../desktop/readableFiles'
import { writeOddImages } from '../media/imageFixture'
import { connectPage, createProjectFolders, writeProjectFiles } from '../project/projectFixture'
import { getTempProjectResPath } from '../project/projectPaths'

const { ask } = connectPage()
let folders: Awaited<ReturnType<typeof createProjectFolders>>
const source = (name: string) => path.join(folders.workspace, name)
const resource = (...names: string[]) => path.join(getTempProjectResPath(), ...names)
const toText = async (name: string) => (await readFile(source(name))).toString('base64')

beforeAll(async () => {
  folders = await createProjectFolders()
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Face', isSaveAs: false })
  await writeOddImages(folders.workspace)
  allowFiles([source('spinner.gif')])
})
afterAll(() => folders.remove())

test('images come in together; the ones that fail are left out', async () => {
  const names = ['plain.png', 'drawing.bmp', 'empty.png', 'still.gif', 'missing.png']
  const files = Object.fromEntries(names.map(name => [name, { path: source(name), name: `olz_${name}` }]))
  await copyFile(source('plain.png'), source('caf\u00e9.png'))
  const copies = await ask(channel.IPC_MESSAGE_COPY_FILES, {
    ...files,
    climbing: { path: source('plain.png'), name: '../../../out.png' },
    'in another letter case': { path: source('PLAIN.png'), name: 'olz_old.png' },
    'with another accent': { path: source('cafe\u0301.png'), name: 'olz_cafe.png' },
  })
  expect(Object.entries(copies)).toEqual([
    ['plain.png', `file://${resource('drawable-nodpi', 'olz_plain.png')}`],
    ['drawing.bmp', `file://${resource('drawable-nodpi', 'olz_drawing.png')}`],
    ['still.gif', `file://${resource('drawable-nodpi', 'olz_still.png')}`],
    ['in another letter case', `file://${resource('drawable-nodpi', 'olz_old.png')}`],
    ['with another accent', `file://${resource('drawable-nodpi', 'olz_cafe.png')}`],
  ])
})

test('no name leads out of the resource folders', async () => {
  const secret = path.join(folders.root, 'secret.png')
  await writeFile(secret, await readFile(source('plain.png')))
  const name = '../../../../../secret.png'
  const image = await toText('plain.png')
  const file = source('plain.png')
  const gif = `file://${source('spinner.gif')}`
  const replies = [
    await ask(channel.IPC_MESSAGE_RENAME_FILE, name, 'olz_a.png'),
    await ask(channel.IPC_MESSAGE_RENAME_FILE, 'preview.png', name),
    await ask(channel.IPC_MESSAGE_SAVE_FILE, 'raw', name, image),
    await ask(channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL, name, gif, 5, 5),
    await ask(channel.IPC_MESSAGE_COPY_FONT, file, name),
    await ask(channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES, { a: { path: source('spinner.gif'), name } }),
    await ask(channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW_WITH_NAME, { '/../../../a': [image] }),
  ]
  expect(replies).toEqual([undefined, undefined, ['', name], ['', name], null, {}, { '/../../../a': [''] }])
  await ask(channel.IPC_MESSAGE_RESIZE_STYLE_ICONS, { [name]: { src: 'preview.png', maxSize: 9 } })
  await ask(channel.IPC_MESSAGE_COPY_SYSTEM_FONTS, [name])
  await expect(ask(channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW, '../a', image)).rejects.toThrow()
  expect(await readFile(secret)).toEqual(await readFile(source('plain.png')))
})

test('no address leads to pictures that are neither of the project nor chosen', async () => {
  const red = { h: 0, s: 0, l: 9, a: 100 }
  await writeProjectFiles({ 'res/drawable-nodpi/olz_own.png': await readFile(source('plain.png')) })
  expect(
    await ask(channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA, resource('drawable-nodpi', 'olz_own.png'), red),
  ).toBeTruthy()
  const climbing = `${resource()}/${path.relative(resource(), source('plain.png'))}`
  for (const picture of [source('plain.png'), `file://${source('plain.png')}`, climbing]) {
    await expect(ask(channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA, picture, red)).rejects.toThrow(
      'nobody has chosen it',
    )
  }
  await expect(ask(channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA, source('steam.webp'), 0)).rejects.toThrow()
  const before = await readdir(folders.workspace)
  expect(await ask(channel.IPC_MESSAGE_TRIM_IMAGE, source('plain.png'), { width: 9, height: 9 })).toEqual({
    srcPath: source('plain.png'),
  })
  expect(await readdir(folders.workspace)).toEqual(before)
})

test('fonts and animations are copied as they are, and a font of the project is not replaced', async () => {
  await writeProjectFiles({ 'res/font/Oswald-Bold.ttf': 'changed' })
  await ask(channel.IPC_MESSAGE_COPY_SYSTEM_FONTS, ['Oswald-Bold.ttf', 'Oswald-Light.ttf', 'No-Such.ttf'])
  expect(await readFile(resource('font', 'Oswald-Bold.ttf'), 'utf8')).toBe('changed')
  expect(await ask(channel.IPC_MESSAGE_IS_FONT_TYPE, resource('font', 'Oswald-Light.ttf'))).toBe(true)
  const file = { path: source('spinner.gif'), name: 'olz_spinner.webp' } // somebody has given it a wrong extension
  const png = { path: source('plain.png'), name: 'olz_plain.gif' } // a PNG without frames
  const unfinished = { path: source('unfinished.gif'), name: 'olz_unfinished.gif' }
  const frames = await readFile(file.path)
  await writeFile(unfinished.path, frames.subarray(0, frames.length - 5))
  expect(await ask(channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES, { file, png, unfinished })).toEqual({
    file: `file://${resource('raw', 'olz_spinner.gif')}`,
  })
  expect(await readFile(resource('raw', 'olz_spinner.gif'))).toEqual(frames)
  expect(await ask(channel.IPC_MESSAGE_COPY_FONT, source('missing.ttf'), 'a.ttf')).toBe(null)
})

test('the page gets the frames of an animation, and again when the file has changed', async () => {
  const url = `file://${source('spinner.gif')}`
  expect(await ask(channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA, url, 2)).toMatchObject({ frameIndex: 2, delay: 70 })
  expect(await ask(channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA, url, 0)).toMatchObject({ frameIndex: 0, delay: 100 })
  expect(await ask(channel.IPC_MESSAGE_LOAD_MULTIMEDIA_FILE, url)).toEqual({ width: 30, height: 20 })
  const thumbnail = await ask(channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL, 'olz_t.png', url, 12, 7)
  expect(thumbnail).toEqual([resource('drawable-nodpi', 'olz_t.png'), 'olz_t.png'])
  expect(await sharp(thumbnail[0]).metadata()).toMatchObject({ format: 'png', width: 12, height: 7 })
  const [large] = await ask(channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL, 'olz_l.png', url, 32768, 16384)
  expect(await sharp(large).metadata()).toMatchObject({ width: 2250, height: 1125 })

  await writeFile(source('spinner.gif'), await readFile(source('plain.png')))
  expect(await ask(channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA, url, 0)).toBeUndefined()
  expect(await ask(channel.IPC_MESSAGE_LOAD_MULTIMEDIA_FILE, url)).toEqual({})
  const failed = await ask(channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL, 'olz_u.png', url, 12, 7)
  expect(failed).toEqual(['', 'olz_u.png'])
})

test('previews and icons get their names, and a file is written though its folder is missing', async () => {
  const image = await toText('plain.png')
  await rm(resource('raw'), { recursive: true })
  expect(await ask(channel.IPC_MESSAGE_SAVE_FILE, 'raw', 'a.gif', image)).toEqual([resource('raw', 'a.gif'), 'a.gif'])
  const [file, name] = await ask(channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW, 'Index', image)
  expect([path.basename(file), name]).toEqual([name, expect.stringMatching(/^Index_\d+\.png$/)])
  expect(await ask(channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW_WITH_NAME, { g1: [image, image] })).toEqual({
    g1: [resource('drawable-nodpi', 'olz_g1_0.png'), resource('drawable-nodpi', 'olz_g1_1.png')],
  })

  await writeFile(resource('raw', 'steam.webp'), await readFile(source('steam.webp')))
  await ask(channel.IPC_MESSAGE_RESIZE_STYLE_ICONS, {
    'olz_small.png': { src: 'olz_g1_0.png', maxSize: 16 },
    'olz_moving.png': { src: 'steam.webp', maxSize: 16 },
    'olz_gone.png': { src: 'gone.png', maxSize: 16 },
  })
  expect(await sharp(resource('drawable-nodpi', 'olz_small.png')).metadata()).toMatchObject({ width: 16 })
  const files = await readdir(resource('drawable-nodpi'))
  expect(files.filter(name => /moving|gone/.test(name))).toEqual([])
})

test('the clean-up takes what the application did not bring, after a legacy image has got a new name', async () => {
  await writeProjectFiles({ 'res/drawable-nodpi/old.webp': await readFile(source('still.gif')) })
  await mkdir(resource('drawable-nodpi', 'folder'))
  const renamed = await ask(channel.IPC_MESSAGE_RENAME_FILE, 'old.webp', 'olz_new.webp')
  expect(renamed).toBe(`file://${resource('drawable-nodpi', 'olz_new.png')}`)
  expect(await ask(channel.IPC_MESSAGE_RENAME_FILE, 'missing.png', 'olz_b.png')).toBe(null)

  const before = await readdir(resource('drawable-nodpi'))
  const isOwn = (name: string) => name.includes('olz_') || /^preview(_circular)?\.png$/.test(name)
  const count = await ask(channel.IPC_MESSAGE_CLEAN_UP_UNUSED_FILES)
  expect(count).toBe(before.filter(name => !isOwn(name)).length)
  await expect.poll(() => readdir(resource('drawable-nodpi'))).toEqual(before.filter(isOwn))
})

test('the samples hold the hands without which no clock can be added', async () => {
  const samples = await ask(channel.IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH)
  for (const hand of ['hour', 'min', 'sec']) {
    await access(path.join(samples, 'watch hand', `${hand}_simple.png`))
  }
})

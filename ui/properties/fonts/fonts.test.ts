import { copyFileSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { extractPreview } from '../../../host/project/archiveReader'
import { openNewProject, type RealApp, startRealApp } from '../../../scripts/realApp'

let app: RealApp
let page: Page
let folder: string
beforeAll(async () => {
  app = await startRealApp()
  await openNewProject(app)
  page = app.page
  folder = path.join(app.home, 'my 50% #1')
  mkdirSync(folder)
})
afterAll(() => app?.stop())

const list = (name: string) => page.getByRole('combobox', { name, exact: true })
const dialog = (name: string) => page.getByRole('dialog', { name })
async function addComponent(...names: string[]): Promise<void> {
  await page.getByRole('button', { name: 'Add Component' }).click()
  for (const name of names) {
    await page.getByRole('menuitem', { name, exact: true }).click()
  }
}
async function importFont(file: string): Promise<void> {
  await list('Font').click()
  // The page waits for the answer.
  await Promise.all([
    page.getByRole('option', { name: 'Add Font' }).click(),
    app.answerDialog([path.join(folder, file)]),
  ])
}

test('a font file that is imported stands in the list in its own face, until nothing needs it', async () => {
  const refuse = async (file: string, message: string) => {
    await importFont(file)
    await dialog('Warning').getByText(message).waitFor()
    await page.keyboard.press('Enter')
    await dialog('Warning').waitFor({ state: 'detached' })
  }
  for (const name of ['My "own"; font.ttf', 'roboto-bold.ttf']) {
    copyFileSync('ui/public/fonts/PaletteMosaic-Regular.ttf', path.join(folder, name))
  }
  writeFileSync(path.join(folder, 'notes.ttf'), 'no font')
  await addComponent('Text')
  await refuse('notes.ttf', 'Please check your file.')
  await refuse('roboto-bold.ttf', 'This font already exists.')

  await importFont('My "own"; font.ttf')
  await expect.poll(() => list('Font').textContent()).toBe('My "own"; font')
  await list('Font').click()
  const own = page.getByRole('option', { name: 'My "own"; font' })
  const face = await own.getByText('My').evaluate(name => getComputedStyle(name).fontFamily)
  expect([face, await own.getByRole('button').count()]).toEqual(['"project My \\"own\\"; font"', 0])
  await page.keyboard.press('Escape')

  await page.keyboard.press('Control+z')
  await expect.poll(() => list('Font').textContent()).toBe('Sync to Device')
  await list('Font').click()
  await own.getByRole('button', { name: 'Delete' }).press('Enter')
  await own.waitFor({ state: 'detached' })
  await page.getByRole('option', { name: 'Oswald-Bold' }).click()
  await expect.poll(() => list('Font').textContent()).toBe('Oswald-Bold')
})

test('twelve pictures that are dropped at once become a font, and a clock is drawn with it', async () => {
  const files = await Promise.all(
    [...'0123456789', 'AM', 'PM'].map(async (name, index) => {
      const file = path.join(folder, `${name}.png`)
      const create = { width: 20 + index, height: 40, channels: 3, background: '#fff' } as const
      await sharp({ create }).png().toFile(file)
      return file
    }),
  )
  const broken = path.join(folder, 'broken.png')
  writeFileSync(broken, 'no picture')
  const drop = async (...dropped: string[]) => {
    const { x = 0, y = 0 } = (await page.getByText('Set default font size').boundingBox()) ?? {}
    const session = await page.context().newCDPSession(page)
    const data = { items: [], files: dropped, dragOperationsMask: 1 }
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, x: x + 5, y: y + 5, data })
    }
  }
  const answer = async (message: string, button: string) => {
    await dialog('Warning').getByText(message).waitFor()
    await dialog('Warning').getByRole('button', { name: button }).click()
    await dialog('Warning').getByText(message).waitFor({ state: 'detached' })
  }

  await addComponent('Digital Clock', 'HH:MM')
  await page.getByRole('radio', { name: 'Bitmap Font' }).click()
  await list('Bitmap Font').click()
  await page.getByRole('option', { name: 'Add Bitmap Font' }).click()
  const setting = dialog('Bitmap Font Setting')
  const ok = setting.getByRole('button', { name: 'OK' })
  expect(await ok.isDisabled()).toBe(true)
  await drop(...files, broken)
  await answer("'broken.png' is invalid or unsupported.", 'OK')
  await setting.getByText('40px').nth(9).waitFor()
  await drop(...files.slice(0, 2))
  await answer("'0', '1' already exist. Do you want to replace it?", 'Cancel')
  await ok.click()
  await dialog('Save').getByRole('textbox').fill('Track')
  await dialog('Save').getByRole('button', { name: 'OK' }).click()
  await setting.waitFor({ state: 'detached' })
  await expect.poll(() => page.locator('main image, main img').count()).toBeGreaterThan(3)
  expect(await list('Bitmap Font').textContent()).toBe('Track')
  await page.keyboard.press('Control+z')
  await expect.poll(() => list('Bitmap Font').textContent()).toBe('Bitmap font 1')
})

test('the picture of the project shows an imported font from the first save on', async () => {
  const project = { dirPath: path.join(app.home, 'Olzara'), projectName: 'Untitled' }
  const getTime = () => statSync(path.join(project.dirPath, 'Untitled.olz'), { throwIfNoEntry: false })?.mtimeMs
  const save = async () => {
    const before = getTime()
    await page.keyboard.press('Control+s')
    await expect.poll(getTime).not.toBe(before)
    const picture = path.join(folder, 'preview.png')
    await extractPreview(project, picture)
    return readFileSync(picture)
  }
  await addComponent('Text')
  await list('Font').click()
  await page.getByRole('option', { name: 'PaletteMosaic-Regular' }).click()
  const picture = await save()
  copyFileSync('ui/public/fonts/PaletteMosaic-Regular.ttf', path.join(folder, 'Same.ttf'))
  await importFont('Same.ttf')
  await expect.poll(() => list('Font').textContent()).toBe('Same')
  expect((await save()).equals(picture)).toBe(true)
})

import { existsSync } from 'node:fs'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openNewProject, type RealApp, startRealApp } from '../scripts/realApp'

let app: RealApp
let page: Page
beforeAll(async () => {
  app = await startRealApp()
  await openNewProject(app)
  page = app.page
})
afterAll(() => app.stop())

/** The text in a field of the properties panel. */
const read = (label: string) => page.getByLabel(label, { exact: true }).inputValue()
const openMenu = async (button: string, entry: string) => {
  await page.getByRole('button', { name: button }).click()
  await page.getByRole('menuitem', { name: entry, exact: true }).click()
}
const canUndo = async () => {
  await openMenu('Open Main Menu', 'Edit')
  const isDisabled = await page.getByRole('menuitem', { name: 'Undo' }).getAttribute('data-disabled')
  await page.mouse.click(1000, 500)
  return isDisabled === null
}

test('a rectangle goes the whole way from the menu to the disk and back', async () => {
  // A rectangle is drawn.
  await openMenu('Add Component', 'Shape')
  await page.getByRole('menuitem', { name: 'Rectangle', exact: true }).click()
  const layer = page.getByRole('treeitem', { name: 'Rectangle 1' })
  await layer.waitFor()
  const [x, y] = [Number(await read('X')), Number(await read('Y'))]

  // The rectangle is picked and dragged: the release over another panel ends the gesture.
  const box = await page.locator('main polygon').boundingBox()
  const middle = { x: (box?.x ?? 0) + 20, y: (box?.y ?? 0) + 20 }
  await page.mouse.click(middle.x - 200, middle.y)
  await expect.poll(() => layer.getAttribute('aria-selected')).toBe('false')
  await page.mouse.move(middle.x, middle.y)
  await page.mouse.down()
  await page.mouse.move(middle.x + 30, middle.y + 10, { steps: 5 })
  await page.mouse.move(middle.x + 50, middle.y + 20, { steps: 5 })
  await page.mouse.up()
  expect([await read('X'), await read('Y')]).toEqual([`${x + 50}`, `${y + 20}`])

  // The rectangle is sized in a field; what was typed counts also for the command that follows.
  const width = await read('Width')
  await page.getByLabel('Width').fill('120')
  await page.getByLabel('Height').click()
  await expect.poll(() => read('Width')).toBe('120')
  // A field in which nothing was typed has nothing to take back, so the key is for the layers.
  await page.keyboard.press('Control+z')
  await expect.poll(() => read('Width')).toBe(width)
  await page.getByLabel('Width').click()
  await page.keyboard.press('Control+y')
  await expect.poll(() => read('Width')).toBe('120')

  // A layer is searched for; what the browser knows of the field's letters is not undone along with the layers.
  const search = page.getByPlaceholder('Enter Name to Search')
  await search.pressSequentially('nothing')
  await page.getByText('No layers found').waitFor()
  await search.press('Control+a')
  await search.press('Backspace')

  // Each of the three changes was one step, which is undone by key and by menu.
  await page.getByRole('treeitem', { name: 'Rectangle 1' }).click()
  await page.keyboard.press('Control+z')
  await expect.poll(() => read('Width')).toBe(width)
  expect(await search.inputValue()).toBe('')
  await openMenu('Open Main Menu', 'Edit')
  await page.getByRole('menuitem', { name: 'Undo' }).click()
  await expect.poll(() => read('X')).toBe(`${x}`)
  await page.keyboard.press('Control+y')
  await expect.poll(() => read('X')).toBe(`${x + 50}`)

  // The project is saved and opened again.
  await page.keyboard.press('Control+s')
  await page.getByRole('status').getByText('Saved').waitFor({ state: 'attached' })
  const file = path.join(app.home, 'Olzara', 'Untitled.olz')
  await expect.poll(() => existsSync(file)).toBe(true)
  await page.keyboard.press('Control+o')
  await app.answerDialog([file])
  await expect.poll(canUndo).toBe(false)
  await page.getByRole('treeitem', { name: 'Rectangle 1' }).click()
  expect([await read('X'), await read('Y')]).toEqual([`${x + 50}`, `${y + 20}`])

  // A file that is no project is refused in words, and Enter closes the dialog.
  await page.keyboard.press('Control+o')
  await app.answerDialog([path.join(app.home, 'nothing.olz')])
  await page.getByRole('dialog').getByText('Invalid project file.').waitFor()
  await page.keyboard.press('Enter')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
})

test('a submenu stays open while the pointer is on its way over the other lines', async () => {
  await page.getByRole('button', { name: 'Add Component' }).click()
  const line = page.getByRole('menuitem', { name: 'Digital Clock' })
  const { x = 0, y = 0, height = 0 } = (await line.boundingBox()) ?? {}
  const below = { clientX: x + 80, clientY: y + height * 1.5 }
  const findLine = async () => {
    await line.hover()
    await page.getByRole('menuitem', { name: 'HH:MM', exact: true }).waitFor()
    await page.mouse.move(x + 30, y + height / 2)
    await page.mouse.move(below.clientX, below.clientY)
    return page.evaluate(at => document.elementFromPoint(at.clientX, at.clientY)?.textContent, below)
  }
  await expect.poll(findLine).toBe('Digital Clock')
  // Who clicks there means the line that the way covers.
  await line.dispatchEvent('click', below)
  await page.getByRole('treeitem', { name: 'Date 1' }).waitFor()
})

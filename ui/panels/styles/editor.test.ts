import type { Locator, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openStory } from '../../../scripts/openStory'

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('StyleSets/Editor')
  page = story.page
})
afterAll(() => story?.stop())

const getRow = (name: string): Locator => page.getByRole('treeitem', { name })
const getNames = async (rows: Locator) => (await rows.allInnerTexts()).map(text => text.split('\n')[0])
const getRows = () => getNames(page.getByRole('treeitem'))
const getPicked = () => getNames(page.locator('[role="treeitem"][aria-selected="true"]'))

test('selected rows are dragged together, and an element that is dropped on a set gets one of its own', async () => {
  await getRow('hour_baton').click()
  await getRow('background_pond').click({ modifiers: ['Control'] })
  await getRow('background_pond').dragTo(getRow('ID_SYSTEM_COLOR'), { targetPosition: { x: 90, y: 28 } })
  expect(await getRows()).toEqual([
    ...['ID_SYSTEM_STYLE_SET', 'hour_classic', 'min_classic', 'sec_classic', 'ID_SYSTEM_COLOR'],
    ...['ID_DIAL', 'background_pond', 'ID_SYSTEM_STYLE_SET', 'hour_baton'],
  ])
  expect(await getPicked()).toEqual(['background_pond', 'hour_baton'])
})

test('Ctrl+A is for the list, but for the name while that is typed', async () => {
  await page.keyboard.press('Control+a')
  expect(await getPicked()).toEqual(Array(4).fill(expect.stringContaining('ID_')))
  await getRow('hour_baton').click()
  await getRow('hour_baton').dblclick()
  await page.keyboard.press('Control+a')
  await page.keyboard.type('Marks')
  await page.keyboard.press('Enter')
  expect(await getPicked()).toEqual(['Marks'])
})

test('sets are closed, opened and picked together by keyboard', async () => {
  const count = await page.getByRole('treeitem').count()
  await page.getByRole('tree', { name: 'Style sets' }).focus()
  const picked = []
  for (const key of ['ArrowDown', 'ArrowLeft', 'Space', 'ArrowDown', 'Control+Space', 'ArrowUp', 'ArrowRight']) {
    await page.keyboard.press(key)
    picked.push((await getPicked()).length)
  }
  expect([picked.slice(2), await page.getByRole('treeitem').count()]).toEqual([[1, 1, 2, 2, 2], count])
})

test('a text of the designer names an option, and the arrow keys stay in the list of texts', async () => {
  await getRow('ID_SYSTEM_STYLE_SET').first().click()
  await getRow('ID_SYSTEM_STYLE_SET').first().getByRole('button', { name: 'Options' }).click()
  const option = page
    .getByRole('listbox', { name: /OPTIONS/ })
    .getByRole('option')
    .nth(1)
  await option.hover()
  await option.getByRole('button', { name: 'Text ID' }).click()
  await page.getByPlaceholder('Search').fill('dial')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Dial', exact: true }).waitFor()
  expect(await getPicked()).toEqual(['ID_SYSTEM_STYLE_SET'])
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  expect(await page.getByRole('listbox').count()).toBe(0)
  // The options are those of the row, also where another entry is open.
  const colors = getRow('ID_SYSTEM_COLOR')
  await colors.getByRole('button', { name: 'Options' }).click({ modifiers: ['Control'] })
  expect(await page.getByRole('option').count()).toBe(4)
  await colors.getByRole('button', { name: 'Options' }).click()
  await page.getByRole('option').first().waitFor({ state: 'detached' })
})

test('a drag along the tabs opens none, a click and an arrow key do', async () => {
  const getOpen = () => page.locator('[role="tab"][aria-selected="true"]').innerText()
  const open = await getOpen()
  const tab = page.getByRole('tab', { name: 'Color' })
  const { x, y } = (await tab.boundingBox()) ?? { x: 0, y: 0 }
  await page.mouse.move(x + 50, y + 10)
  await page.mouse.down()
  await page.mouse.move(x + 40, y + 10)
  await page.mouse.up()
  expect(await getOpen()).toBe(open)
  await tab.click()
  expect(await getOpen()).toBe('Color')
  await page.keyboard.press('ArrowLeft')
  await page.getByRole('tab', { name: 'Color', selected: false }).waitFor()
  await page.getByRole('tab', { name: open }).click()
})

test('the option that is chosen is shown as the one in use, and only OK closes the dialog', async () => {
  await page.getByRole('button', { name: '3rd option' }).click()
  expect(await page.locator('li > [aria-pressed="true"]').innerText()).toBe('3rd option')
  await page.keyboard.press('Escape')
  await page.mouse.click(5, 5)
  expect(await page.getByRole('dialog').count()).toBe(1)
  await page.getByRole('button', { name: 'OK' }).click()
  expect(await page.getByRole('dialog').count()).toBe(0)
})

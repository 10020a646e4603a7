import type { Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { openStory } from '../../scripts/openStory'
import type { Element } from '../../share/types/element'
import type { AppStore } from '../store/rootReducer'

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('Fields/All')
  page = story.page
})
afterAll(() => story?.stop())

const field = (label: string, nth = 0) => page.getByLabel(label, { exact: true }).nth(nth)
const press = async (...keys: string[]) => {
  for (const key of keys) {
    await page.keyboard.press(key)
  }
}
/** The layers, from the front to the back, and the steps that led there. */
const getFace = () =>
  page.evaluate(() => {
    const { past, present } = (Reflect.get(window, 'store') as AppStore).getState().watchface
    const layers = (present.scenes[0]?.child ?? []).toReversed() as Element[]
    return {
      steps: past.length,
      sizes: layers.map(({ categories }) => [
        categories.dimension?.properties.width.value,
        categories.dimension?.properties.height.value,
      ]),
      fill: layers[0]?.categories.color?.properties,
    }
  })

describe('a field', () => {
  test.each([
    ['X', ['1', '2', '.', '3', '4', '5', 'Enter'], '12.3'],
    ['X', ['5', 'Escape'], '12.3'],
    ['X', ['a', 'Enter'], '12.3'],
    ['X', ['7', 'ArrowUp', 'ArrowUp', 'Tab'], '14.3'],
    ['X', ['8', 'Control+z', 'Control+Shift+z', 'Enter'], '8'],
    ['X', ['Delete', 'Enter'], '0'],
    ['Name', ['N', 'o', 'o', 'n', 'Enter'], 'Noon'],
    ['Name', ['x', 'Escape'], 'Noon'],
    ['Name', ['Delete', 'Enter'], ''],
    ['Folder', ['Delete', 'Enter'], '/start'],
  ])('"%s" gets %o and then shows "%s"', async (label, keys, shown) => {
    await field(label).click()
    await press(...keys)
    expect(await field(label).inputValue()).toBe(shown)
    expect(await field(label).evaluate(input => input === document.activeElement)).toBe(false)
  })

  test('with different values begins empty, and takes what is typed for all', async () => {
    expect(await field('X', 2).inputValue()).toBe('Mixed')
    await field('X', 2).click()
    expect(await field('X', 2).inputValue()).toBe('')
    await press('4', 'Enter')
    expect(await field('X').inputValue()).toBe('4')
  })

  test('hands on what is typed to the list of its tags', async () => {
    await field('Text').click()
    await page.keyboard.type('Now')
    await page.getByRole('button', { name: 'Tags' }).click()
    expect(await page.getByLabel('Expression').inputValue()).toBe('Now')
    await press('Escape')
  })

  test('undoes what was typed or picked there, and then nothing elsewhere', async () => {
    const list = page.getByLabel('Expression')
    await field('Text').click()
    await page.keyboard.type('Now')
    await page.getByRole('button', { name: 'Tags' }).click()
    await page.keyboard.type(' ')
    await page.getByRole('option', { name: /^\[SEC\]/ }).click()
    expect(await list.inputValue()).toBe('Now [SEC]')
    await press('Control+z')
    expect(await list.inputValue()).toBe('Now ')
    await press('Control+z', 'Control+z')
    expect(await list.inputValue()).toBe('Now')
    await press('Control+Shift+z')
    expect(await list.inputValue()).toBe('Now ')
    await press('Escape')
    await field('Search').click()
    await press('Control+z')
    expect(await field('Text').inputValue()).toBe('Now')
  })

  test('keeps what differs after a look at its tags', async () => {
    const list = page.getByLabel('Expression')
    const writeTags = async (label: string, nth: number, text: string) => {
      await field(label, nth).click()
      await page.getByRole('button', { name: 'Tags' }).click()
      const before = await list.inputValue()
      await list.fill(text)
      await page.getByRole('button', { name: 'Done' }).click()
      await list.waitFor({ state: 'detached' })
      return before
    }
    await writeTags('Name', 2, '[SEC]')
    await writeTags('Name', 2, '')
    expect(await field('Name').inputValue()).toBe('[SEC]')
    await writeTags('X', 2, '[MIN]')
    await writeTags('X', 2, '')
    expect(await writeTags('X', 4, '')).toBe('[MIN]')
  })

  test('offers all tags again where the caret comes to another word', async () => {
    await field('Angle').click()
    await page.getByRole('button', { name: 'Tags' }).click()
    await page.getByLabel('Expression').fill('1 +  * two')
    await page.getByRole('option').first().waitFor({ state: 'detached' })
    await press('Home', ...Array(4).fill('ArrowRight'))
    await page.getByRole('option', { name: /^\[SEC\]/ }).click()
    expect(await page.getByLabel('Expression').inputValue()).toBe('1 + [SEC] * two')
    await press('End', ...Array(3).fill('Shift+ArrowLeft'))
    await page.getByRole('option', { name: /^\[MIN\]/ }).click()
    expect(await page.getByLabel('Expression').inputValue()).toBe('1 + [SEC] * [MIN]')
    await press('Escape')
  })

  test('leaves the keys to an input method that offers characters', async () => {
    await field('Text').click()
    await page.getByRole('button', { name: 'Tags' }).click()
    const expression = page.getByLabel('Expression')
    await expression.fill('')
    const browser = await page.context().newCDPSession(page)
    await browser.send('Input.imeSetComposition', { text: 'se', selectionStart: 2, selectionEnd: 2 })
    for (const key of ['ArrowDown', 'Enter']) {
      await browser.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', key, code: key, windowsVirtualKeyCode: 229 })
    }
    expect(await page.locator('[role="option"][aria-selected="true"]').count()).toBe(0)
    await browser.send('Input.insertText', { text: '世' })
    expect(await expression.inputValue()).toBe('世')
    await press('Escape')
  })

  test('writes an expression with the list of its tags', async () => {
    await field('Angle').click()
    await page.getByRole('button', { name: 'Tags' }).click()
    await page.getByLabel('Expression').fill('[bat')
    await page.getByRole('option').first().dblclick()
    expect(await page.getByLabel('Expression').inputValue()).toBe('[BATT_PER]')
    await page.getByLabel('Expression').fill('1 + [se')
    await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'Enter')
    await page.keyboard.type(' * 2')
    expect(await page.getByLabel('Expression').inputValue()).toBe('1 + [SEC] * 2')
    await press('Enter')
    await expect.poll(() => page.getByText('69', { exact: true }).count()).toBe(2)
  })

  test('keeps its tags out of the way of the Tab key, and opens them by a key of their own', async () => {
    await field('Angle').focus()
    await press('Tab')
    expect(await page.evaluate(() => document.activeElement?.matches('input'))).toBe(true)
    await field('Angle').focus()
    await press('Alt+ArrowDown')
    await page.getByLabel('Expression').waitFor()
    await press('Escape')
    await expect.poll(() => field('Angle').evaluate(input => input === document.activeElement)).toBe(true)
  })
})

describe('a list', () => {
  const list = (label: string) => page.getByRole('combobox', { name: label })

  test('is gone through by keys, and chooses for one group at a time', async () => {
    await list('Sort').focus()
    await press('ArrowDown', 'End', 'ArrowUp', 'ArrowDown', 'ArrowDown', 'Enter')
    // Both keys come faster than a frame, and each is still for the list.
    await Promise.all([press('Enter'), press('Home')])
    await press('Delete', 'Enter')
    expect(await list('Sort').textContent()).toBe('Last opened')
    await press('Enter')
    await page.getByRole('option', { name: 'Descending', selected: true }).waitFor()
    await press('Escape')
    await page.getByRole('listbox').waitFor({ state: 'detached' })
    expect(await list('Sort').evaluate(element => element === document.activeElement)).toBe(true)
    await Promise.all([page.keyboard.press('Enter'), page.keyboard.press('Escape')])
    await page.getByRole('listbox').waitFor({ state: 'detached' })
  })

  test('takes a press that comes with the move onto a row', async () => {
    await list('Sort').click()
    const { x = 0, y = 0 } = (await page.getByRole('option').last().boundingBox()) ?? {}
    await Promise.all([page.mouse.move(x + 30, y + 9), page.mouse.down()])
    await page.locator('[role="option"].on-color').last().waitFor() // it has been drawn anew
    await page.mouse.up()
    await page.getByRole('listbox').waitFor({ state: 'detached' })
  })

  test('stays open after a double click, and closes when its field is pressed again', async () => {
    await list('Sort').dblclick()
    // The press takes the focus out of the list, which alone would close it, and the click would open it again.
    await page.locator('[role="listbox"]:focus').waitFor()
    await list('Sort').click()
    await page.getByRole('listbox').waitFor({ state: 'detached' })
    expect(await list('Sort').getAttribute('aria-expanded')).toBe('false')
  })

  test('finds what is typed', async () => {
    await list('Zone').click()
    await page.getByRole('listbox').waitFor()
    await Promise.all([press('b'), press('2')]) // a pause between them would begin another search
    await press('Enter')
    expect(await list('Zone').textContent()).toBe('B25 Zone')
  })
})

describe('in a panel', () => {
  beforeAll(() => story.show('Fields/InPanel'))

  test('a slider that is dragged makes one step, also when it is released outside of the window', async () => {
    const { x = 0, y = 0, width = 0 } = (await field('Height').boundingBox()) ?? {}
    await page.mouse.move(x + width / 2, y + 12)
    await page.mouse.down()
    await page.mouse.move(x + width / 4, y + 12, { steps: 5 })
    await page.mouse.move(-50, y + 12, { steps: 3 })
    expect((await getFace()).steps).toBe(0)
    await page.mouse.up()
    const { steps, sizes } = await getFace()
    expect([steps, sizes[0]]).toEqual([1, [150, 0]])
  })

  test('a finger that scrolls changes no slider on which it comes down', async () => {
    const { x = 0, y = 0, width = 0 } = (await field('Height').boundingBox()) ?? {}
    const tools = await page.context().newCDPSession(page)
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ways: number[]) =>
      tools.send('Input.dispatchTouchEvent', { type, touchPoints: ways.map(way => ({ x: x + width / 2, y: y + way })) })
    await touch('touchStart', 12)
    expect(Number(await field('Height').inputValue())).toBeGreaterThan(0)
    for (const way of [24, 48, 72]) {
      await touch('touchMove', way)
    }
    await touch('touchEnd')
    const { steps, sizes } = await getFace()
    expect([steps, sizes[0], await field('Height').inputValue()]).toEqual([1, [150, 0], '0'])
    await tools.detach()
  })

  test('a spinner follows the pointer by a step for each six pixels, or for one jump', async () => {
    await field('Width').hover()
    const { x = 0, y = 0, width = 0 } = (await field('Width').boundingBox()) ?? {}
    await page.mouse.move(x + width + 12, y + 6)
    await page.mouse.down()
    await page.mouse.move(x + width + 12, y - 24, { steps: 30 })
    await page.mouse.move(x + width + 100, y - 54)
    await page.mouse.up()
    await page.mouse.move(x + width + 12, y + 6)
    await page.mouse.click(x + width + 12, y + 18)
    const { steps, sizes } = await getFace()
    expect([steps, sizes[0]]).toEqual([3, [155, 0]])
  })

  test('a typed number is for the layer that was picked then, and a step of its own', async () => {
    await field('Width').click()
    await page.keyboard.type('120')
    await page.getByRole('button', { name: 'Layer 1' }).click()
    expect(await field('Width').inputValue()).toBe('150')
    const { steps, sizes } = await getFace()
    expect([steps, sizes.map(([width]) => width)]).toEqual([4, [120, 150, 150]])
  })

  test('what a held key does is one step', async () => {
    const { steps } = await getFace()
    await field('Width').focus()
    for (let times = 0; times < 10; times++) {
      await page.keyboard.down('ArrowUp')
    }
    await page.keyboard.up('ArrowUp')
    expect(await field('Width').inputValue()).toBe('160')
    expect((await getFace()).steps).toBe(steps + 1)
  })
})

test('a Text ID is searched, picked and changed while the list stays open', async () => {
  await story.show('Fields/TextIds')
  await page.getByText('ID_TIDE_HIGH').first().hover()
  await page.getByRole('button', { name: 'Text ID' }).first().dblclick()
  await page.keyboard.type('tide')
  await press('ArrowDown', 'ArrowDown', 'Enter')
  await page.getByRole('option', { name: 'ID_TIDE_LOW', selected: true }).waitFor()
  const other = page.getByRole('listbox').getByText('ID_TIDE_HIGH')
  await other.click({ force: true }) // as fast as the pointer reaches it
  await page.getByRole('option', { name: 'ID_TIDE_HIGH', selected: true }).waitFor()
  // The dialog that it opens has no view here, but takes the keys and presses all the same.
  await page.getByRole('button', { name: 'Manage Text ID' }).click()
  await press('Escape')
  await page.mouse.click(5, 400)
  await page.evaluate(() =>
    (Reflect.get(window, 'store') as AppStore).dispatch({
      type: 'editor/updateDialogInfo',
      payload: { dialog: 'SettingDialog', visibility: false },
    }),
  )
  expect(await page.getByRole('listbox').count()).toBe(1)
  await page.mouse.click(5, 400)
  await page.getByRole('listbox').waitFor({ state: 'detached' })
  // Letters that are typed into it mean the list, too, and a press on its text opens and closes that.
  await page.getByRole('button', { name: 'Text ID' }).first().focus()
  await page.keyboard.type('tide')
  expect(await page.getByLabel('Search').inputValue()).toBe('tide')
  await press('Tab', 'Tab')
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe('Manage Text ID')
  await page.getByText('ID_TIDE_HIGH').first().click()
  await page.getByRole('listbox').waitFor({ state: 'detached' })
  await page.getByText('ID_TIDE_HIGH').first().dblclick()
  await page.getByRole('listbox').waitFor()
})

test('a sweep gradient keeps its kind and place, and all that the dialog did is one step', async () => {
  await story.show('Colors/Gradient')
  const before = await getFace()
  await page.getByRole('button', { name: 'Fill' }).click()
  await page.getByRole('button', { name: 'Sweep' }).click()
  const area = (await page.getByLabel('Color', { exact: true }).boundingBox()) ?? { x: 0, y: 0 }
  await page.mouse.move(area.x + 20, area.y + 20)
  await page.mouse.down()
  await page.mouse.move(area.x + 100, area.y + 60, { steps: 20 })
  await page.mouse.up()
  await field('Color stop 1').focus()
  await press('ArrowRight', 'ArrowRight')
  await field('Red').fill('10')
  await press('Delete', '1', 'Enter') // in a field it deletes letters, else the picked stop
  await field('Color stop 2').focus()
  await press('Delete')
  await page.getByRole('button', { name: 'ok' }).click()
  const { steps, fill } = await getFace()
  const { sweep } = fill?.gradientColors?.value.gradientDatas ?? {}
  expect([steps, fill?.colorType?.value, sweep?.startAngle.value, sweep?.endAngle.value]).toEqual([1, 'sweep', 0, 360])
  expect([sweep?.weights[0], sweep?.colors[0]?.r]).toEqual([2, 101])
  await page.evaluate(() => (Reflect.get(window, 'store') as AppStore).dispatch({ type: 'history/undo' }))
  expect((await getFace()).fill).toEqual(before.fill)
})

test('a kind of gradient with fewer stops goes on with its last one', async () => {
  await page.getByRole('button', { name: 'Fill' }).click()
  await page.getByRole('button', { name: 'Solid' }).click()
  const kind = page.getByRole('button', { name: 'Sweep' })
  const place = await kind.boundingBox()
  await kind.click()
  await field('Color stop 5').focus()
  expect(await kind.boundingBox()).toEqual(place) // although the dialog has grown above it
  await page.getByRole('button', { name: 'Radial' }).click()
  await field('Gradient').click({ button: 'right', position: { x: 40, y: 5 } }) // makes no stop
  await field('Red').fill('7')
  await press('Enter')
  await page.getByRole('button', { name: 'ok' }).click()
  const { radial } = (await getFace()).fill?.gradientColors?.value.gradientDatas ?? {}
  expect(radial?.colors.map(({ r }) => r)).toEqual([33, 250, 7])
})

test('a dialog that was dragged against the edge of the window comes back with the pointer', async () => {
  await story.show('Colors/Solid')
  await page.getByRole('button', { name: 'Fill' }).click()
  const dialog = page.getByRole('dialog')
  const { x = 0, y = 0 } = (await dialog.boundingBox()) ?? {}
  await page.mouse.move(x + 20, y + 12)
  await page.mouse.down()
  await page.mouse.move(x + 20, -300)
  expect((await dialog.boundingBox())?.y).toBe(0)
  await page.mouse.move(x + 20, y + 12)
  expect((await dialog.boundingBox())?.y).toBe(y)
  await page.mouse.up()
  await press('Escape')
})

test('a mouse mixes colours also after a finger has', async () => {
  await story.show('Colors/Solid')
  await page.getByRole('button', { name: 'Fill' }).click()
  const { x = 0, y = 0 } = (await page.getByRole('slider', { name: 'Color', exact: true }).boundingBox()) ?? {}
  const tools = await page.context().newCDPSession(page)
  await tools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 20, y: y + 20 }] })
  await tools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  const before = await field('Hex').inputValue()
  await page.mouse.move(x + 60, y + 60)
  await page.mouse.down()
  await page.mouse.up()
  await expect.poll(() => field('Hex').inputValue()).not.toBe(before)
  await tools.detach()
})

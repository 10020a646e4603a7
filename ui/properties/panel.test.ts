/*
 * Drives the editor in a browser page and checks what typing, dragging, undo and dialogs do to the
 * layers and to the undo history. One story is opened for all tests, and they share its page and
 * store, so they run in order and build on each other. Helpers read the store through the window,
 * select layers by name and find fields by label. Many tests end with an undo to put the face
 * back, while others leave values behind for those that follow.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openStory } from '../../scripts/openStory'
import { openDialog } from '../store/dialogs'
import type { AppStore } from '../store/rootReducer'
import { deleteSelectedDone } from '../store/watchface/layerTree'
import { setCurrentElementsProperty } from '../store/watchface/properties'
import { changeCurrentElements } from '../store/watchface/selection'

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('Editor/WithRectangles', { search: 'face=kinds' })
  page = story.page
  // The helpers below reach the store through the window, so no test may start before it is there.
  await page.waitForFunction(() => Reflect.get(window, 'store'))
})
// If opening the story failed there is nothing to stop, and the optional call keeps that first
// error from being followed by a second.
afterAll(() => story?.stop())

/** The steps, and what the tests change of each layer. */
const getFace = () =>
  page.evaluate(() => {
    // The length of the past is the number of steps that can be undone. Layers are keyed by name,
    // so of two with the same name the later one would win. A colour becomes text such as
    // "255,0,0,255", which is easy to compare.
    const { past, present } = (Reflect.get(window, 'store') as AppStore).getState().watchface
    const layers = (present.scenes[0]?.child ?? []).map(({ id, name, categories }) => [
      name,
      {
        id,
        width: categories.dimension?.properties.width.value,
        thickness: categories.stroke?.properties.thickness.value,
        color: Object.values(categories.color?.properties.color.value ?? {}).join(),
        turnsByItself: categories.rotation?.properties.enabled.value,
      },
    ])
    return { steps: past.length, layers: Object.fromEntries(layers) as Record<string, Layer> }
  })
type Layer = { id: string; width?: number; thickness?: number; color: string; turnsByItself?: boolean }
/**
 * An unknown or deleted layer gives an empty object, so an expectation fails on undefined rather
 * than on a thrown error.
 */
const find = async (name: string): Promise<Partial<Layer>> => (await getFace()).layers[name] ?? {}

/**
 * The action is sent to the page as data, so it must be serialisable. The void keeps the result of
 * the dispatch from being sent back.
 */
const dispatch = (action: UnknownAction) =>
  page.evaluate(sent => void (Reflect.get(window, 'store') as AppStore).dispatch(sent), action)
/**
 * Names that match no layer are skipped, and a call without names clears the selection.
 */
async function select(...names: string[]): Promise<void> {
  const { layers } = await getFace()
  await dispatch(changeCurrentElements({ elements: names.flatMap(name => layers[name]?.id ?? []) }))
}
/**
 * Looks in the last aside and passes over sections, which can carry the same label as a field. The
 * count starts at 0, and a negative one counts from the end: -1 is the last match.
 */
const field = (label: string, nth = 0) =>
  page
    .locator('aside')
    .last()
    .locator(':not(section)')
    .and(page.getByLabel(label, { exact: true }))
    .nth(nth)

test('a typed number stays with the layer that it was typed for, also when a press selects another', async () => {
  await select('Rectangle')
  await field('Width').click()
  await page.keyboard.type('123')
  // No Enter is pressed before this, so the press itself has to store the 123. It also adds the
  // Ellipse to the selection, which must keep its 80, and the two widths then show as "Mixed".
  await page.getByText('Ellipse', { exact: true }).click({ modifiers: ['Control'] })
  expect([(await find('Rectangle')).width, (await find('Ellipse')).width]).toEqual([123, 80])
  expect(await field('Width').inputValue()).toBe('Mixed')
})

test('an undo takes back and ends the drag that it breaks into, and a redo brings it again', async () => {
  await select('Rectangle')
  const { steps } = await getFace()
  // Steps are counted from the start of the test, so the state before a drag reads as 0 steps and
  // the state after a redo as 1.
  const read = async () => [(await getFace()).steps - steps, await find('Rectangle')]
  const before = await read()
  const slider = page.locator('aside').last().getByRole('slider', { name: 'Thickness' })
  // The share says where across the width the press lands. At 1.1 it falls just to the right of
  // the number field.
  for (const [held, side] of [
    [slider, 0.5],
    [field('Width'), 1.1], // its spinner
  ] as const) {
    await held.hover()
    const { x = 0, y = 0, width = 0 } = (await held.boundingBox()) ?? {}
    await page.mouse.move(x + width * side, y + 6)
    await page.mouse.down()
    await page.mouse.move(x + width, y + 60, { steps: 5 })
    // Taken while the button is still down, as this is the state that the redo has to bring back.
    const changed = await find('Rectangle')
    await page.keyboard.press('Control+z')
    // The button is still held after the undo, and these moves must no longer change the layer.
    await page.mouse.move(x, y + 200, { steps: 5 })
    await page.mouse.up()
    expect(await read()).toEqual(before)
    await page.keyboard.press('Control+y')
    expect(await read()).toEqual([1, changed])
    // Puts the layer back, so that the second round starts from the same state as the first.
    await page.keyboard.press('Control+z')
  }
})

test('an arrow key that is held moves the layer in one step, also from a button of the panel', async () => {
  const { steps } = await getFace()
  await page.getByRole('button', { name: 'Placement' }).focus()
  // Playwright sends a repeated down without an up as an auto-repeat, just like a key that is
  // held. Five of them must add up to a single step.
  for (let times = 0; times < 5; times++) {
    await page.keyboard.down('ArrowRight')
  }
  await page.keyboard.up('ArrowRight')
  expect((await getFace()).steps).toBe(steps + 1)
  await page.keyboard.press('Control+z')
})

test('a field that is pressed again while it is edited keeps the keys, also from the panel around it', async () => {
  // The double click opens the name for editing, and the click that follows presses the field
  // again. Control+a must then mark the text in it; if the panel took the key, more than one layer
  // would be selected.
  await page.getByRole('treeitem', { name: 'Rectangle', exact: true }).dblclick()
  const name = page.getByRole('treeitem').getByLabel('Name')
  await name.click()
  await page.keyboard.press('Control+a')
  expect(
    await page.evaluate(
      () => (Reflect.get(window, 'store') as AppStore).getState().watchface.present.selectedElements.length,
    ),
  ).toBe(1)
  await page.keyboard.press('Escape')
})

test('a text that is still being typed when something else gets selected is for no layer', async () => {
  const read = async () =>
    page.evaluate(() => {
      const { scenes } = (Reflect.get(window, 'store') as AppStore).getState().watchface.present
      return scenes[0]?.child.flatMap(({ categories }) => categories.text?.properties.text.value ?? [])
    })
  const texts = await read()
  await select('Text')
  await field('Text').click()
  await page.keyboard.type('Draft')
  // The selection changes through the store, with no press and no Enter, so the draft must be
  // dropped: neither layer may take it, and the field shows the stored text again.
  await select('Date')
  await select('Text')
  expect([await read(), await field('Text').inputValue()]).toEqual([texts, 'Text'])
  // The counterpart: the same typing followed by Enter is stored.
  await field('Text').click()
  await page.keyboard.type('Meant')
  await page.keyboard.press('Enter')
  expect(await read()).toContain('Meant')
})

test('a panel that is longer than the window lets nothing but itself be scrolled', async () => {
  await select('Complication')
  await page.setViewportSize({ width: 1280, height: 600 })
  // A document as high as the window has nothing to scroll, so the long panel must scroll inside
  // itself.
  expect(await page.evaluate(() => document.documentElement.scrollHeight)).toBe(600)
  // Later tests press at fixed places, such as 700 pixels down, which a window 600 high does not
  // have.
  await page.setViewportSize({ width: 1280, height: 1024 })
})

test('a slider that is dragged makes one step for all layers, and none when it comes back', async () => {
  await select('Rectangle', 'Ellipse')
  const { steps } = await getFace()
  const { x = 0, y = 0, width = 0 } = (await field('Thickness').boundingBox()) ?? {}
  // Each share is a part of the slider's width, so 0.5 is its middle. All the moves happen between
  // one press and one release.
  const drag = async (...shares: number[]) => {
    await page.mouse.move(x + 3, y + 5)
    await page.mouse.down()
    for (const share of shares) {
      await page.mouse.move(x + share * width, y + 5)
    }
    await page.mouse.up()
  }
  // The last move ends near the left edge, where the thickness is 0 again, so the drag as a whole
  // leaves no step.
  await drag(0.3, 0.7, 0.01)
  expect(await getFace()).toMatchObject({ steps, layers: { Rectangle: { thickness: 0 } } })
  await drag(0.3, 0.5)
  const { layers, steps: later } = await getFace()
  expect(later).toBe(steps + 1)
  expect(layers.Rectangle?.thickness).toBeGreaterThan(20)
  // Both layers follow the one slider and end with the same thickness, in the one step counted
  // above.
  expect(layers.Ellipse?.thickness).toBe(layers.Rectangle?.thickness)
})

test('the slider of several layers goes on from the number that is typed for them', async () => {
  await select('Rectangle', 'Ellipse')
  // Two controls have this label: the slider comes first, and the number field is at 1.
  await field('Thickness', 1).fill('30')
  await page.keyboard.press('Enter')
  // From the typed 30 one key press leads to 31 for both layers. A slider that still held its
  // earlier value would give another number.
  await field('Thickness').press('ArrowRight')
  const { Rectangle, Ellipse } = (await getFace()).layers
  expect([Rectangle?.thickness, Ellipse?.thickness]).toEqual([31, 31])
})

test('what is marked for texts that differ can be given to all of them', async () => {
  await select('Text')
  // Changes the first text alone, so that the two texts differ once both are selected.
  await field('Upper case').press('Space')
  const { steps } = await getFace()
  await select('Text', 'Date')
  // Two clicks may add one step between them, since choosing what all the texts already have
  // changes nothing.
  await field('As written').click({ force: true }) // The icon lies over it.
  await field('As written').click({ force: true })
  expect((await getFace()).steps).toBe(steps + 1)
  await select('Text')
  expect(await field('As written').isChecked()).toBe(true)
})

test('a layer that is deleted while its slider is dragged leaves the panel in order', async () => {
  await select('RoundRect')
  await field('Thickness').hover()
  await page.mouse.down()
  // The layer goes while the mouse button is still down, so the move and the release that follow
  // have no layer to act on.
  await dispatch(deleteSelectedDone())
  await page.mouse.move(600, 300)
  await page.mouse.up()
  expect(await field('Apply circular crop').isChecked()).toBe(true)
  // A single undo brings the layer back, so the rest of the drag added no step after the deletion.
  // Its thickness is still 0.
  await page.keyboard.press('Control+z')
  expect(await find('RoundRect')).toMatchObject({ thickness: 0 })
})

test('a typed colour and each typed opacity are a step, and what is no colour changes nothing', async () => {
  await select('Text')
  const color = async () => (await find('Text')).color
  // A press without a release must not leave the field waiting, or the typing below would not be
  // stored.
  await field('Hex').dispatchEvent('pointerdown', { button: 2 }) // The browser's menu keeps the release.
  // The short form stands for 255,0,0. Five and seven digits are no colour, so the red stays and
  // no step is added.
  for (const text of ['#f00', '12345', '1234567']) {
    await field('Hex').fill(text)
    await page.keyboard.press('Enter')
  }
  expect(await color()).toBe('255,0,0,255')
  await field('Opacity').fill('50')
  await page.keyboard.press('Enter')
  // Half of 255 is 127.5, which is stored as 128.
  expect(await color()).toBe('255,0,0,128')
  await field('Opacity').fill('40')
  await page.keyboard.press('Enter')
  // Each undo takes back one entry: first the 40, then the 50, then the red. The rejected texts
  // would show up here as extra steps.
  await page.keyboard.press('Control+z')
  expect(await field('Opacity').inputValue()).toBe('50')
  await page.keyboard.press('Control+z')
  expect(await color()).toBe('255,0,0,255')
  await page.keyboard.press('Control+z')
  expect(await color()).toBe('255,255,255,255')
  // The text is left red on purpose for what follows: a later test changes its red alone and
  // expects 0 for green and blue.
  await page.keyboard.press('Control+y')
  expect(await color()).toBe('255,0,0,255')
})

test('a press that closes the colour dialog is a step of its own if it changes something', async () => {
  await select('Rectangle')
  const { steps } = await getFace()
  await field('Color').click()
  await page.getByRole('treeitem', { name: 'Ellipse', exact: true }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // The dialog was opened and closed without a new colour, so nothing was added.
  expect((await getFace()).steps).toBe(steps)
  await field('Color').click()
  await page.getByRole('dialog').getByLabel('Red').fill('10')
  // This press closes the dialog and moves the slider as well. The colour and the thickness must
  // count as two steps, which are undone one by one below.
  await field('Thickness').click({ position: { x: 20, y: 5 } })
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect((await getFace()).steps).toBe(steps + 2)
  await page.keyboard.press('Control+z')
  await page.keyboard.press('Control+z')
})

test('a press that leaves the colour dialog open leaves it a step', async () => {
  // With no layer selected, the colour field is that of the face as a whole.
  await select()
  const { steps } = await getFace()
  await field('Color').click()
  await page.getByRole('dialog').waitFor()
  await page.mouse.click(340, 700, { button: 'right' })
  // The menu has to hold the focus before Escape is pressed, so that the key closes the menu and
  // not the dialog.
  await page.locator('[role="menu"]:focus-within').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').getByRole('button', { name: '#46a9ff' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'ok' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // The right click fell between opening the dialog and choosing a colour, and yet there is one
  // step in all.
  expect((await getFace()).steps).toBe(steps + 1)
  await page.keyboard.press('Control+z')
})

test('the colour dialog stays closed after another press on its swatch, and moves on to the next swatch', async () => {
  await select('Rectangle')
  const dialog = page.getByRole('dialog')
  const press = async (nth: number) => {
    await field('Color', nth).click()
    return dialog.count()
  }
  // The last swatch opens the dialog, closes it and opens it again: 1, 0, 1. The swatch before it
  // then takes the open dialog over, 1, and closes it with a second press, 0.
  expect([await press(-1), await press(-1), await press(-1), await press(-2), await press(-2)]).toEqual([1, 0, 1, 1, 0])
})

test('each time that the colour dialog is open is a step, and its colour is offered again', async () => {
  const { steps } = await getFace()
  // In each round the dialog is closed by a press on another layer, and that has to end the step.
  // Otherwise 10 and 20 would merge into one.
  for (const red of ['10', '20']) {
    await select('Text')
    await field('Color').click()
    await page.getByRole('dialog').getByLabel('Red').fill(red)
    await page.getByRole('treeitem', { name: 'Ellipse', exact: true }).click()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  expect((await getFace()).steps).toBe(steps + 2)
  await page.keyboard.press('Control+z')
  // One undo goes from 20 back to 10, not to the colour before both.
  expect((await find('Text')).color).toBe('10,0,0,255')
  await page.keyboard.press('Control+z')
  await field('Color').click()
  // In hexadecimal 10 is 0a and 20 is 14. Both colours are still offered although their steps have
  // been undone.
  await page.getByRole('button', { name: '#0a0000' }).waitFor()
  await page.getByRole('button', { name: '#140000' }).waitFor()
  await page.keyboard.press('Escape')
})

test('the colour dialog offers the gradients that all layers can have', async () => {
  const getKinds = async (...names: string[]) => {
    await select(...names)
    await field('Color', -1).click()
    const kinds = await page
      .getByRole('dialog')
      .getByRole('button', { name: /Solid|Linear|Radial|Sweep/ })
      .all()
    const labels = await Promise.all(kinds.map(kind => kind.getAttribute('aria-label')))
    await page.keyboard.press('Escape')
    return labels.join()
  }
  // The kinds are what the selected layers have in common: the Arc narrows four to two, and
  // together with a Text no choice of kind is left at all.
  expect(await getKinds('Rectangle')).toBe('Solid,Linear,Radial,Sweep')
  expect(await getKinds('Rectangle', 'Arc')).toBe('Solid,Sweep')
  expect(await getKinds('Rectangle', 'Text')).toBe('')
})

test('a hand that gets a tag for its angle no longer turns by itself', async () => {
  await select('Radial indicator')
  await field('Angle').click()
  await page.getByRole('button', { name: 'Tags' }).click()
  expect((await find('Radial indicator')).turnsByItself).toBe(false)
  // The turning stops as soon as the tags are asked for, but the expression field appears only
  // after "ok" has been pressed.
  expect(await page.getByLabel('Expression').count()).toBe(0)
  await page.getByRole('button', { name: 'ok' }).click()
  expect(await page.getByLabel('Expression').count()).toBe(1)
  await page.keyboard.press('Escape')
  // A single undo is enough to make the hand turn by itself again.
  await page.keyboard.press('Control+z')
  expect((await find('Radial indicator')).turnsByItself).toBe(true)
})

test('a look at the tags leaves a number alone, also one with more decimals than its field has', async () => {
  await select('Ellipse')
  // Set through the store, because the field itself would not keep this many decimals. Opening the
  // tags and leaving them must not write the rounded number back.
  await dispatch(setCurrentElementsProperty({ category: 'dimension', propName: 'width', propValue: 80.25 }))
  await field('Width').click()
  await page.getByRole('button', { name: 'Tags' }).click()
  await page.getByLabel('Expression').waitFor()
  await page.keyboard.press('Escape')
  expect((await find('Ellipse')).width).toBe(80.25)
})

test('an expression that is still being written counts for the command that comes, and not when it is left', async () => {
  const write = async (text: string) => {
    await field('Width').click()
    await page.getByRole('button', { name: 'Tags' }).click()
    await page.getByLabel('Expression').fill(text)
  }
  // Searches the whole present state as JSON, so it does not matter where the expression is kept.
  const isStored = (text: string) =>
    page.evaluate(
      part => JSON.stringify((Reflect.get(window, 'store') as AppStore).getState().watchface.present).includes(part),
      text,
    )
  await select('Rectangle')
  await write('[SEC] * 7')
  // The command comes while the expression is unconfirmed, and it has to take the draft along. The
  // store may follow a little later, hence the polling.
  await page.keyboard.press('Control+s')
  await expect.poll(() => isStored('[SEC] * 7')).toBe(true)
  await write('[SEC] * 8')
  // A press in the corner of the window leaves the editor without confirming, so the second draft
  // is lost.
  await page.mouse.click(2, 2)
  await page.getByLabel('Expression').waitFor({ state: 'detached' })
  expect(await isStored('[SEC] * 8')).toBe(false)
})

test('a Text ID is written, found and picked by the keys alone, and Escape closes one thing at a time', async () => {
  await dispatch(openDialog('SettingDialog', { tabType: 'GENERAL' }))
  const button = page.getByRole('button', { name: 'Text ID', exact: true })
  const list = page.getByRole('listbox', { name: 'Text IDs' })
  // A press on the text beside the button opens the list, and the next one closes it.
  for (const state of ['visible', 'detached'] as const) {
    await button.locator('..').click({ position: { x: 4, y: 4 } })
    await list.waitFor({ state })
  }
  await button.click()
  const draft = page.getByRole('dialog', { name: 'Add new ID' })
  const write = async (...keys: string[]) => {
    await page.getByRole('button', { name: 'Add new' }).click()
    await draft.waitFor()
    for (const key of keys) {
      await page.keyboard.press(key)
    }
    await draft.waitFor({ state: 'detached' })
  }
  // Two Escapes end the draft, but "Add new" must still be there, since the next call presses it
  // again.
  await write('Escape', 'Escape')
  // A search that finds nothing is often why a new one is written.
  await page.keyboard.type('x')
  // The keys fill in "t", move on to the next field for "T" and confirm, all without the mouse.
  await write('t', 'Tab', 'T', 'Enter')
  await page.keyboard.type('t')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await list.getByRole('option', { name: 't', selected: true }).waitFor()
  // The first Escape closes the list and the second the dialog around it. Waiting in between
  // proves that they do not go together.
  await page.keyboard.press('Escape')
  await list.waitFor({ state: 'detached' })
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
})

test('the tabs of a dialog stay under the pointer, however high their pages are', async () => {
  await dispatch(openDialog('SettingDialog', { tabType: 'GENERAL' }))
  const tab = page.getByRole('tab', { name: 'HEALTH' })
  // Pages differ in height, and a dialog that moved with them would pull the tab away from the
  // pointer. The place is measured before and after the change of page.
  const place = await tab.boundingBox()
  await tab.click()
  await page.getByRole('tab', { name: 'HEALTH', selected: true }).waitFor()
  expect(await tab.boundingBox()).toEqual(place)
  await page.keyboard.press('Escape')
})

test('Tab leads from field to field, and arrow keys from the first title to the others', async () => {
  await select('Rectangle')
  await field('X').click()
  for (const key of ['11', 'Tab', '22', 'Tab', '33', 'Tab', '44', 'Enter']) {
    // Entries with a digit are typed as text, and the others are pressed as named keys.
    await (/\d/.test(key) ? page.keyboard.type(key) : page.keyboard.press(key))
  }
  const values = ['X', 'Y', 'Width', 'Height'].map(name => field(name).inputValue())
  expect(await Promise.all(values)).toEqual(['11', '22', '33', '44'])
  await page.getByRole('button', { name: 'Placement' }).focus()
  // From the title "Placement" the arrow goes to the next title, and Tab then enters that section
  // at its first field, the width.
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Tab')
  expect(await field('Width').evaluate(input => input === document.activeElement)).toBe(true)
})

test('what an expression gives, or that it gives nothing, shows above its field and moves no other', async () => {
  await select('Rectangle')
  const { width = 0 } = await find('Rectangle')
  const place = await field('Height').boundingBox()
  const write = async (expression: string) => {
    // Opens the expression of the field by keyboard.
    await field('Width').press('Alt+ArrowDown')
    await page.getByLabel('Expression').fill(expression)
    await page.keyboard.press('Enter')
  }
  await write('[NOTHING] +')
  await page.getByText('No value').waitFor()
  await write('1000')
  // The result is added to the width of the layer: with a width of 33, the expression 1000 shows
  // 1033.
  await page.getByText(String(width + 1000), { exact: true }).waitFor()
  // The line with the result must take no room of its own, or the field beside it would shift.
  expect(await field('Height').boundingBox()).toEqual(place)
  // It reaches into the title of the section, which folds that all the same.
  const title = page.getByRole('button', { name: 'Dimension', exact: true })
  await title.click({ position: { x: 20, y: 30 } })
  await field('Width').waitFor({ state: 'detached' })
  // Unfolds the section again, as the fold would otherwise remain for the tests that follow.
  await title.click()
  // Nothing is wrong with an empty text.
  await select('Text')
  // The charge in the story is not below 20, so the second branch is shown. An empty result must
  // appear as an empty output, unlike the "No value" of a broken expression.
  for (const text of ['High', '']) {
    await field('Text').fill(`([BATT_PER] < 20 ? "Low" : "${text}")`)
    await page.keyboard.press('Enter')
    await expect.poll(() => page.locator('aside output').last().textContent()).toBe(text)
  }
})

test('a button tells what it does when the pointer rests on it or the keyboard reaches it, until it is used', async () => {
  await select('Rectangle')
  const button = page.getByRole('button', { name: 'Align Center' })
  const hint = page.getByText('Align Center', { exact: false }).last()
  await button.hover()
  await hint.waitFor()
  expect(await hint.textContent()).toContain('Ctrl')
  // Pressing counts as use, so the hint goes before the button is released.
  await page.mouse.down()
  await hint.waitFor({ state: 'detached' })
  await page.mouse.up()
  // Focus is set here so that Tab reaches the next button by keyboard, which brings up a hint of
  // its own. Escape takes it away.
  await button.focus()
  await page.keyboard.press('Tab')
  await page.getByText('Align Left').waitFor()
  await page.keyboard.press('Escape')
  await page.getByText('Align Left').waitFor({ state: 'detached' })
  // The Delete button can't be used a second time.
  await page.getByRole('button', { name: 'Group', exact: true }).last().focus()
  await page.keyboard.press('Shift+Tab')
  const key = page.locator('kbd', { hasText: 'Del' })
  await key.waitFor()
  await page.keyboard.press('Enter')
  await key.waitFor({ state: 'detached' })
  await page.keyboard.press('Control+z')
})

test('each set of theme colours is added by a step of its own, and dragged to another place', async () => {
  await page.getByRole('tab', { name: 'STYLE' }).click()
  const getReds = () =>
    page.evaluate(() => {
      // The red of the first colour stands for the whole set, so the order of the sets reads as
      // "10 20 30".
      const { themeColor } = (Reflect.get(window, 'store') as AppStore).getState().watchface.present
      return themeColor.themeColorList.map(({ colors }) => colors[0]?.r).join(' ')
    })
  // From the third colour on, each changes the same records as the one before it.
  for (const red of ['10', '20', '30', '40']) {
    await page.getByRole('button', { name: 'Add theme color' }).click()
    await page.getByRole('dialog').getByLabel('Red').fill(red)
    // The tap has no frame between press and release.
    await page.getByRole('button', { name: 'ok' }).evaluate((button: HTMLElement) => {
      button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
      button.click()
    })
  }
  // One undo removes the set with 40 and leaves the other three, so the additions were not merged.
  await page.keyboard.press('Control+z')
  expect(await getReds()).toBe('10 20 30')
  const rows = page.getByRole('listitem').filter({ has: page.getByRole('button', { name: 'Color 3' }) })
  // The target lies 28 pixels down in the last row, so the dragged set lands behind it and not in
  // front.
  const place = { sourcePosition: { x: 150, y: 10 }, targetPosition: { x: 150, y: 28 } }
  await rows.first().dragTo(rows.last(), place)
  expect(await getReds()).toBe('20 30 10')
  await rows.first().hover({ position: place.sourcePosition })
  await page.mouse.down()
  await rows.last().hover({ position: place.targetPosition })
  // Escape comes while the button is still down, so the release must not move anything and the
  // order stays as it was.
  await page.keyboard.press('Escape')
  await page.mouse.up()
  expect(await getReds()).toBe('20 30 10')
  await page.getByRole('tab', { name: 'PROPERTIES' }).click()
})

/*
 * Tests the slot section at two levels. The first test works on a store and the XML that is
 * written from it, without a browser; the others click and type in a story and then look at the
 * page or at its store. Those share one page, which is opened once and not reset, so changes made
 * by one test are still there for the next. For that reason each of them begins by selecting the
 * layer that it needs.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openStory } from '../../../scripts/openStory'
import type { ComplicationSlot } from '../../../share/types/element'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import type { AppStore } from '../../store/rootReducer'
import { getComplicationData } from '../../store/select/complicationData'
import { getFaceScene, openTestFace } from '../../store/testStore'
import { setProperty, setRangeValue } from '../../store/watchface/properties'
import { changeComplicationSlotLayout, changeComplicationSlotSelectedType } from '../../store/watchface/slots'
import { convertXml } from '../../wff/convertXml'
import { createTestServices, testFace } from '../../wff/testContext'
import { dispatchAll } from '../rows/useEdit'
import { getPartEdits, getPartsOf } from './partEdits'

// Sets a text, an image and a range on the parts of a slot, and expects the written face to stay
// the same.
test('test values are for the canvas alone', async () => {
  const slot = createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const store = openTestFace([slot], [slot.id])
  const place = { category: 'complicationSlotPreview' } as const
  store.dispatch(
    changeComplicationSlotSelectedType({ ...place, propName: 'selectedComplicationType', propValue: 'rangedValue' }),
  )
  // This layout has an icon, a bar and texts at once, so one slot covers all three kinds of test
  // value.
  store.dispatch(changeComplicationSlotLayout({ ...place, propName: 'layout', propValue: 'rangeIconTextTitle' }))
  const write = () => convertXml(createTestServices({}), { ...testFace, scene: getFaceScene(store) })
  // Written after the type and the layout are set, so that the test values are the only difference
  // between the two results.
  const before = await write()
  expect(before.xml).toContain('[COMPLICATION.TEXT]')

  const { text, getParts } = getPartEdits('shortText')
  dispatchAll(store, state => text.change('Regatta', state))
  // Finds the icon and the bar by the field that they show, as their ids are made anew with the
  // slot.
  const [icon, bar] = (['icon', 'rangedValue'] as const).map(field => getPartsOf(field)(store.getState())[0]?.id ?? '')
  store.dispatch(setProperty({ id: icon ?? '', category: 'image', propName: 'image', propValue: 'pulse.png' }))
  // The max goes up before the value, so that 200 lies within the range when it is set.
  store.dispatch(setRangeValue({ id: bar ?? '', category: 'range', propName: 'max', propValue: 300 }))
  store.dispatch(setRangeValue({ id: bar ?? '', category: 'range', propName: 'value', propValue: 200 }))
  const [part] = getParts(store.getState())
  // If the part were missing this would give undefined, and the comparison below would fail rather
  // than pass unnoticed.
  const show = (isEditing: boolean) => part && getComplicationData(store.getState(), part, { isEditing })?.data
  // The typed text is data for the part while editing, and is not there otherwise.
  expect([show(true), show(false)]).toEqual(['Regatta', ''])
  // Compares the whole result of the conversion, not the XML alone.
  expect(await write()).toEqual(before)
})

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('Properties/Panel', { search: 'face=slots&selected=', height: 2400 })
  page = story.page
  // The helpers below take the store from the window, so no test may begin before the story has
  // put it there.
  await page.waitForFunction(() => Reflect.get(window, 'store'))
})
// The story is still undefined if opening it failed, and then there is nothing to stop.
afterAll(() => story?.stop())

/** Selects the latest layer of the name. */
const select = (name: string) =>
  page.evaluate(wanted => {
    // This runs inside the page, where the imports of this module do not exist. The name has to
    // come in as an argument, and the action is written out as a plain object.
    const { dispatch, getState } = Reflect.get(window, 'store') as AppStore
    const all = (getState().watchface.present.scenes[0]?.child ?? []).flatMap(({ child = [], ...element }) => [
      element,
      ...child,
    ])
    // Searches the top layers and their direct children. If several have the name, the last one is
    // taken; if none has, the selection becomes empty.
    const elements = all.flatMap(({ id, name }) => (name === `${wanted} Complication` ? [id] : []))
    dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: elements.slice(-1) } })
  }, name)
/** The selected slot. */
const getSlot = () =>
  page.evaluate(() => {
    const { scenes, selectedElements } = (Reflect.get(window, 'store') as AppStore).getState().watchface.present
    const all = (scenes[0]?.child ?? []).flatMap(element => [element, ...(element.child ?? [])])
    return all.find(({ id }) => id === selectedElements[0]) as ComplicationSlot
  })
/**
 * Gives the type on show and its current layout as one string, such as 'shortText
 * shortTextIconTitle'. A slot without a selected type counts as 'icon'.
 */
const getShown = async () => {
  const { complicationTypes, categories } = await getSlot()
  const type = categories.complicationSlotPreview?.properties.selectedComplicationType.value ?? 'icon'
  return `${type} ${complicationTypes[type]?.currentLayout}`
}
/**
 * The exact name matters: otherwise 'Text' would also find 'Progress bar + Text'.
 */
const tile = (name: string) => page.getByRole('radio', { name, exact: true })
const open = async (title: string) => {
  // A click toggles the section, so it is made only while the section is closed. One that an
  // earlier test left open stays open.
  const button = page.getByRole('button', { name: title, exact: true }).first()
  if ((await button.getAttribute('aria-expanded')) === 'false') {
    await button.click()
  }
}
// Closes a menu or dialog that the test before may have left open on the shared page.
beforeEach(() => page.keyboard.press('Escape'))

test('a removed layout comes back with what was set for its parts', async () => {
  await select('Line')
  await open('Text')
  await page.getByLabel('Test Text').fill('Regatta')
  await page.keyboard.press('Enter')
  const chosen = page.getByRole('radiogroup', { name: 'Short text' })
  // The last tile is the layout with icon, text and title, whose text has just been typed.
  // Removing it brings up the plain text layout.
  await chosen.getByRole('button', { name: 'Delete' }).last().click()
  expect(await getShown()).toBe('shortText shortText')
  // The field now belongs to the text part of the other layout, which has no test text of its own.
  expect(await page.getByLabel('Test Text').inputValue()).toBe('')
  await chosen.getByRole('button', { name: 'Add Layout' }).click()
  await page.getByRole('menuitem', { name: 'Icon + Text + Title' }).click()
  expect(await getShown()).toBe('shortText shortTextIconTitle')
  // The typed text is back, so removing a layout keeps its parts and only takes them out of use.
  expect(await page.getByLabel('Test Text').inputValue()).toBe('Regatta')
})

test('the layout stays when its type is switched off, and another that shows it is left', async () => {
  await select('Left Edge')
  await tile('Text').click()
  await page.getByRole('checkbox', { name: 'Long text' }).click()
  await page.getByRole('checkbox', { name: 'Short text' }).click()
  // Short text has just been switched off, and yet it is still the type on show, with the same
  // layout.
  expect(await getShown()).toBe('shortText shortText')
  // A heading joins the types that share layouts, so the exact name holds only for a group that
  // stands for long text alone.
  expect(await page.getByRole('radiogroup', { name: 'Long text', exact: true }).count()).toBe(1)
})

test('the keys change the order of the types, and stay with the type that they move', async () => {
  await select('Right Edge')
  const { complicationTypeOrder: order } = await getSlot()
  // The keys act on the row that has the focus, which here is the first type.
  await page.getByRole('list', { name: 'Supported Types' }).getByRole('checkbox').first().focus()
  const [first, second, third, ...others] = order
  // From a, b, c the first press gives b, a, c and the second b, c, a. If the focus stayed at the
  // place instead of the type, the second press would move b and give a, b, c again.
  for (const expected of [
    [second, first, third, ...others],
    [second, third, first, ...others],
  ]) {
    await page.keyboard.press('Alt+ArrowDown')
    expect((await getSlot()).complicationTypeOrder).toEqual(expected)
  }
})

test('a part on the rim keeps its place, and all else can be set', async () => {
  await select('Right Edge')
  await tile('Progress bar + Text').click()
  await open('Text')
  await open('Range Settings')
  // A label can occur more than once in the panel, and the last one is meant here.
  const isOn = (label: string) => page.getByLabel(label, { exact: true }).last().isEnabled()
  // Size, place, turn and direction are all locked for such a part, while the texts, the colour
  // and the numbers in the next loop stay open.
  for (const label of ['Width', 'Height', 'X', 'Y', 'Rotate', 'Direction']) {
    // The label is part of the comparison so that a failure tells which field it was.
    expect([label, await isOn(label)]).toEqual([label, false])
  }
  for (const label of ['Test Text', 'Hex', 'Value', 'Min value', 'Max value']) {
    expect([label, await isOn(label)]).toEqual([label, true])
  }
})

test('an image is chosen and taken away again, and one of several files is none', async () => {
  await select('Small Box')
  await open('Icon')
  await page.getByRole('button', { name: 'choose image' }).click()
  await page.getByRole('button', { name: 'pulse.png' }).waitFor()
  const area = page.getByRole('button', { name: 'pulse.png' })
  // A DataTransfer can only be made in the page, so the test holds a handle to it and passes that
  // on to the event.
  const files = await page.evaluateHandle(() => {
    const data = new DataTransfer()
    data.items.add(new File([''], 'a.png'))
    data.items.add(new File([''], 'b.png'))
    return data
  })
  // The drop lands on the button with the chosen image, which takes files just as the empty area
  // does.
  await area.dispatchEvent('drop', { dataTransfer: files })
  await page.getByText("You can't import multiple files.").waitFor()
  await page.keyboard.press('Enter')
  // The section is found by its pulse.png button, so this step also shows that the refused drop
  // left the image alone.
  await page.locator('section', { has: area }).getByRole('button', { name: 'Delete' }).click()
  await page.getByRole('button', { name: 'choose image' }).waitFor()
})

test('a dropped image is for the slot that it was dropped on, also when another one is selected at once', async () => {
  await select('Line')
  const other = await getSlot()
  await select('Small Box')
  await open('Icon')
  await page
    .getByText('Drop file here or')
    .first()
    .evaluate((area, id) => {
      // The drop and the new selection happen in one call inside the page. The drop waits for the
      // paths of its files, so the other slot is already selected when the image is handed on.
      const dataTransfer = new DataTransfer()
      dataTransfer.items.add(new File([''], 'a.png'))
      area.dispatchEvent(new DragEvent('drop', { dataTransfer, bubbles: true }))
      const store = Reflect.get(window, 'store') as AppStore
      // Selects the other slot at once; the import must still go to the ids that were on show when
      // the file was dropped.
      store.dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: [id] } })
    }, other.id)
  await select('Small Box')
  // The imported file has a name made of digits instead of a.png, so the test looks for that
  // pattern.
  await page.getByRole('button', { name: /^\d+\.png$/ }).waitFor()
})

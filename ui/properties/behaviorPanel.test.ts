/*
 * Drives the properties panel in a browser story and checks its rows, fields and dialogs against
 * the store behind it. One page serves all tests and keeps its state between them, so a test loads
 * a fresh face, adds a layer of its own or counts steps from where it began. `dispatch` sends
 * actions to the store that the page keeps on `window`, and `getState` brings back the part that
 * most checks read.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openStory } from '../../scripts/openStory'
import type { CategoryKey } from '../../share/types/category'
import type { Element, TimeFormat } from '../../share/types/element'
import { AnalogHandElementCustom, IndexElement, MultimediaElement } from '../model/templates/elementTemplates'
import { make } from '../model/testScene'
import { setCaptureResult } from '../store/editor/editor'
import type { AppStore } from '../store/rootReducer'
import { getFaceScene, openTestFace } from '../store/testStore'
import { initWatchfaceSlice, loadScene } from '../store/watchface/document'
import { setIsAodEnabled } from '../store/watchface/layerStates'
import { addColon, addDate, addDigitalClock, addText } from '../store/watchface/newLayers'
import { setIsExpanded } from '../store/watchface/properties'
import { changeCurrentElements } from '../store/watchface/selection'

let story: Awaited<ReturnType<typeof openStory>>
let page: Page
beforeAll(async () => {
  story = await openStory('Properties/Panel', { search: 'face=empty' })
  page = story.page
  // The store must be on `window` before the first test sends an action to it.
  await page.waitForFunction(() => Reflect.get(window, 'store'))
})
// `story` is still undefined when opening it has failed.
afterAll(() => story?.stop())

/**
 * The action is copied into the page, so it has to be plain data. `void` keeps the result of the
 * dispatch from being copied back.
 */
const dispatch = (action: UnknownAction) =>
  page.evaluate(sent => void (Reflect.get(window, 'store') as AppStore).dispatch(sent), action)
/** The number of steps, and the first layer that is selected. */
const getState = () =>
  page.evaluate(() => {
    const { past, present } = (Reflect.get(window, 'store') as AppStore).getState().watchface
    // "First" goes by the order of the layers in the first scene, not by the order of selection.
    // With nothing selected, `element` is undefined.
    const element = present.scenes[0]?.child.find(({ id }) => present.selectedElements.includes(id))
    return { steps: past.length, element }
  })

const ROWS = ['Time Zone', 'Local Calendar', 'Hour Format', 'Leading zero', 'Apply Blinking Effect', 'Language']
const clock = (...digitalClockTypes: TimeFormat[]) => addDigitalClock({ digitalClockTypes })
test.each<[string, UnknownAction, string]>([
  ['a free clock', clock('custom'), 'Time Zone, Local Calendar, Language'],
  ['a clock of hours and minutes', clock('hm'), 'Time Zone, Hour Format, Leading zero, Apply Blinking Effect'],
  ['hours', clock('h'), 'Time Zone, Hour Format, Leading zero'],
  ['minutes', clock('m'), 'Time Zone, Leading zero'],
  ['digits of hours', clock('hh_10', 'hh_1'), 'Time Zone, Hour Format, Leading zero'],
  ['digits of seconds', clock('ss_10', 'ss_1'), 'Time Zone'],
  ['a colon', addColon(), 'Apply Blinking Effect'],
  ['a date', addDate({ type: 'icuDate' }), 'Time Zone, Local Calendar, Language'],
])('the rows of %s', async (_name, add, rows) => {
  // Each case adds one more layer to the same face and relies on the panel turning to the new one.
  await dispatch(add)
  const texts = await page.locator('aside').innerText()
  // A row counts only when it fills a whole line, so a longer label that contains "Language" does
  // not pass for it. The filter walks `ROWS`, hence the expected names stand in that order,
  // whatever order the panel has.
  expect(ROWS.filter(row => texts.split('\n').includes(row))).toEqual(rows.split(', '))
})

test('the languages of a date change once the designer agrees', async () => {
  await dispatch(addDate({ type: 'icuDate' }))
  // Counted after the date was added, so that only the change of languages makes a difference.
  const { steps } = await getState()
  const getLanguages = async () => (await getState()).element?.categories.date?.properties.language.value
  const open = () => page.getByRole('button', { name: 'Language Setting' }).press('Enter')
  const dialog = page.getByRole('dialog')
  await open()
  await dialog.getByPlaceholder('Search').fill('french')
  await dialog.getByLabel('Select all (0)').click()
  // This one becomes the default, and `fr_FR` then leads the stored list.
  await dialog.getByLabel('French(France) is the default').click()
  await dialog.getByLabel('Clear').click()
  // The keys go to whatever has the focus, so this works only if "Clear" gives it back to the
  // search field.
  await page.keyboard.type('korean')
  expect(await dialog.getByPlaceholder('Search').inputValue()).toBe('korean')
  await dialog.getByLabel('Korean', { exact: true }).click()
  // The count covers all chosen languages and not just those that the search lists: five French
  // ones and Korean make 6.
  expect(await dialog.getByText(/^Select all/).innerText()).toBe('Select all (6)')
  await page.keyboard.press('Enter')
  expect(await dialog.count()).toBe(0)
  expect(await getLanguages()).toEqual(['fr_FR', 'fr_BE', 'fr_CA', 'fr_LU', 'fr_CH', 'ko_KR'])
  await open()
  // This second visit is given up, so its change must leave no trace. The first Escape merely
  // empties the search, the second closes the dialog.
  await dialog.getByLabel('Select all (6)').click()
  await dialog.getByPlaceholder('Search').fill('x')
  await page.keyboard.press('Escape')
  expect(await dialog.getByPlaceholder('Search').inputValue()).toBe('')
  await page.keyboard.press('Escape')
  expect(await dialog.count()).toBe(0)
  // Still six languages, and the whole first visit made a single step.
  expect([(await getLanguages())?.length, (await getState()).steps]).toEqual([6, steps + 1])
})

/** Opens the panel of a single layer, with one more section open. */
async function show(element: Element, category: CategoryKey) {
  // The scene is built in a store of the test's own and then loaded into the page, whose face is
  // emptied first.
  const scene = getFaceScene(openTestFace([element]))
  await dispatch(initWatchfaceSlice())
  await dispatch(loadScene([scene]))
  await dispatch(setIsExpanded({ id: element.id, category, propValue: true }))
  await dispatch(changeCurrentElements({ elements: [element.id] }))
}
/**
 * Both names are matched exactly, because Playwright otherwise accepts a part of a name in any
 * case.
 */
async function choose(field: string, option: string) {
  await page.getByRole('combobox', { name: field, exact: true }).click()
  await page.getByRole('option', { name: option, exact: true }).click()
}

test('a kind of mark that is chosen once more brings its number again', async () => {
  await show(make('a', IndexElement), 'index')
  await page.getByLabel('Number').fill('24')
  await page.keyboard.press('Enter')
  expect((await getState()).element?.categories.index?.properties).toMatchObject({
    indexType: { value: 'custom' },
    number: { value: 24 },
  })
  // The type is `custom` already, yet choosing it again counts: the number falls from 24 back to
  // 1.
  await choose('Type', 'Custom')
  expect((await getState()).element?.categories.index?.properties.number.value).toBe(1)
})

test('a hand keeps to the range of its source', async () => {
  await show(make('a', AnalogHandElementCustom), 'rotation')
  await page.getByRole('button', { name: /^Sync with/ }).click()
  await page.getByRole('menuitemcheckbox', { name: 'Day of Week' }).click()
  // The rows build on each other. This source runs from 1 to 8, so 0 is raised to 1 and 9 is
  // lowered to 8. With the start at 1, an end of 1 would leave no range and is kept at 1.1.
  for (const [field, typed, kept] of [
    ['Start', '0', '1'],
    ['End', '9', '8'],
    ['End', '1', '1.1'],
  ] as const) {
    await page.getByLabel(field, { exact: true }).fill(typed)
    await page.keyboard.press('Enter')
    expect(await page.getByLabel(field, { exact: true }).inputValue()).toBe(kept)
  }
})

test('a movement that was chosen for several hands can be taken back where the source has none', async () => {
  const hand = make('a', AnalogHandElementCustom)
  // The pair goes straight into the layer before it is loaded, without the panel having a say in
  // it.
  const changes = { syncWith: { value: 'DAY_WEEK' }, movement: { value: 'jumpHour' } }
  Object.assign(hand.categories.rotation?.properties ?? {}, changes)
  await show(hand, 'rotation')
  await choose('Movement Effect', 'Normal')
  expect((await getState()).element?.categories.rotation?.properties.movement.value).toBe('normal')
})

test('the canvas has a colour of its own in the always-on mode', async () => {
  // With no layer selected, the panel offers the colour of the canvas.
  await dispatch(changeCurrentElements({ elements: [] }))
  for (const [value, color] of [
    [false, '#112233'],
    [true, '#445566'],
  ] as const) {
    await dispatch(setIsAodEnabled({ value }))
    await page.getByLabel('Hex').fill(color)
    await page.keyboard.press('Enter')
  }
  // Back in the normal mode the first colour must return, untouched by the second. The field shows
  // it with its opacity, so "#112233" reads "#112233ff".
  await dispatch(setIsAodEnabled({ value: false }))
  expect(await page.getByLabel('Hex').inputValue()).toBe('#112233ff')
})

test('a bitmap font replaces another one only when the designer agrees', async () => {
  await dispatch(initWatchfaceSlice())
  await dispatch(addText())
  await page.getByRole('radio', { name: 'Bitmap Font' }).click()
  await choose('Bitmap Font', 'Add Bitmap Font')
  await page.getByRole('tab', { name: 'CUSTOM' }).click()
  await page.getByRole('button', { name: 'Add Text String' }).click()
  // The prompt takes the focus as it opens, so the text is typed without a click on its field.
  await page.keyboard.type('Noon')
  await page.keyboard.press('Enter')
  // The font is new, so OK leads to the question for a name instead of closing the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click()
  // A font of this name is there already, without any glyphs, which is what brings up the question
  // about overwriting.
  await page.keyboard.type('Bitmap font 1')
  await page.keyboard.press('Enter')
  await page.getByText('do you want to overwrite it?').waitFor()
  // Declining leads back to the name, and the stored font must still be empty.
  await page.keyboard.press('Escape')
  await page.getByText('Please name your bitmap font').waitFor()
  const getGlyphs = () =>
    page.evaluate(() => (Reflect.get(window, 'store') as AppStore).getState().setting.bitmapFonts['Bitmap font 1'])
  expect((await getGlyphs())?.glyph).toEqual({})
  // A designer who thinks better of it keeps what was collected.
  await page.keyboard.press('Escape')
  // The prompt has to be gone before "Cancel" is clicked below, since Playwright refuses a locator
  // that matches two dialogs.
  await page.getByText('Please name your bitmap font').waitFor({ state: 'detached' })
  expect(await page.getByText('Noon').count()).toBe(1)
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
})

test('both warnings about apps come when their choice is new, until the designer silences them', async () => {
  await show(make('a'), 'action')
  const isWarned = async () => (await page.getByRole('dialog').count()) > 0
  // Waits until the dialog has left the page, or the next `isWarned` could still count it.
  const closeWarning = async (key: string) => {
    await page.keyboard.press(key)
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  const { steps } = await getState()
  await page.getByLabel('Apply Action').click()
  await choose('Action', 'Open App')
  await page.getByText('Certain devices may not support').waitFor()
  // Silences this first warning only, so that choosing "Open App" again further down brings none.
  await page.getByLabel('Do not show again').click()
  await closeWarning('Enter')
  expect(await page.getByLabel('App ID').isDisabled()).toBe(true)
  await choose('Open App', 'Custom')
  await page.getByText('You can add more applications').waitFor()
  await closeWarning('Escape')
  // The second warning was not silenced. It stays away because "Custom" is chosen already, so the
  // choice is not new.
  await choose('Open App', 'Custom')
  expect(await isWarned()).toBe(false)
  await page.getByLabel('App ID').fill(' com.example ')
  await page.keyboard.press('Enter')
  await choose('Action', 'None')
  await choose('Action', 'Open App')
  // The ID was stored without its outer spaces and outlives the change to "None" and back.
  expect([await isWarned(), await page.getByLabel('App ID').inputValue()]).toEqual([false, 'com.example'])
  // The six steps are applying the action, "Open App", "Custom", the ID, "None" and "Open App"
  // again. The repeated "Custom" adds none.
  expect((await getState()).steps).toBe(steps + 6)
})

test('the first frames that a tap leads to are drawn one by one, without one that can not be', async () => {
  const element = make('a', MultimediaElement)
  const [broken, whole] = ['data:,broken', 'data:,whole']
  // An older picture of the same file is no sign that it can still be drawn.
  const value = [{ path: broken, defaultThumbnail: '/old.png' }, { path: broken }, { path: whole }]
  Object.assign(element.categories.action?.properties ?? {}, {
    enabled: { value: true },
    actionType: { value: 'changeMultimedia' },
    action: { value: { type: 'changeMultimedia', display: '', value } },
  })
  // The recorder has to be in place before the layer is shown, as the first request comes with the
  // opened panel.
  await page.evaluate(() => {
    const store = Reflect.get(window, 'store') as AppStore
    const asked: (string | undefined)[] = []
    Object.assign(window, { asked })
    store.subscribe(() => {
      const { captureRequest, captureRequestOption } = store.getState().editor.captureInfo
      const path = captureRequest && captureRequestOption?.multimediaData?.path
      // The listener runs after every dispatch, so a path is noted only when it differs from the
      // last one noted.
      if (path && path !== asked.at(-1)) {
        asked.push(path)
      }
    })
  })
  const getAsked = () => page.evaluate(() => Reflect.get(window, 'asked'))
  await show(element, 'action')
  await expect.poll(getAsked).toEqual([broken])
  // One error has to settle both entries with the broken path, because the next request must be
  // for the whole one.
  await dispatch(setCaptureResult({ type: 'onError', value: '' }))
  await expect.poll(getAsked).toEqual([broken, whole])
  await dispatch(setCaptureResult({ type: 'onSuccess', value: '/first.png' }))
  const action = (await getState()).element?.categories.action?.properties.action.value
  // Only the third entry gains a picture. The broken ones stay as they were, the first with its
  // old picture and the second without any.
  expect(action?.value).toEqual([...value.slice(0, 2), { path: whole, defaultThumbnail: '/first.png' }])
  expect(await getAsked()).toEqual([broken, whole])
})

/*
 * Tests the layer list on two levels. The first tests run picking, row looks and drop marks
 * directly against a store with a small scene. The others drive a story in a browser with mouse,
 * keyboard and touch, and check focus, scrolling and redraws there. The browser tests share one
 * page and run in order, so each starts with the layers, selection and window size that the one
 * before has left.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { getDrawnViews, watchDrawnViews } from '../../../scripts/drawnViews'
import { openStory } from '../../../scripts/openStory'
import type { ElementType } from '../../../share/types/element'
import { startTestApp } from '../../flow/testApp'
import { make, makeGroup, makeSlot } from '../../model/testScene'
import { setLayerSearchText } from '../../store/editor/editor'
import { getLayerRows } from '../../store/select/layerRows'
import { isSelectedItemDroppable } from '../../store/select/layers'
import { getFace, openTestFace } from '../../store/testStore'
import { changeCurrentElementsDone } from '../../store/watchface/selection'
import { pressLayer, releaseLayer } from './pickLayer'
import { getRowLook } from './rowLook'

const none = { ctrlKey: false, metaKey: false, shiftKey: false }
const ctrl = { ...none, ctrlKey: true }
const shift = { ...none, shiftKey: true }

// The columns are the title, the selection before, the pressed layer, the held keys, and the
// selection after the press and after the release. Ids are joined by spaces, so their order is
// compared as well.
test.each([
  ['a press picks', 'a', 'b', none, 'b', 'b'],
  ['Ctrl adds one', 'a', 'c', ctrl, 'c a', 'c a'],
  ['Ctrl takes one away', 'a c', 'a', ctrl, 'c', 'c'],
  ['a group takes the place of its child', 'b', 'group', ctrl, 'group', 'group'],
  ['Shift picks all from the last one', 'a', 'c', shift, 'c group a', 'c group a'],
  ['Shift picks one when the last one is gone', 'gone', 'c', shift, 'c', 'c'],
  ['several stay until the release, so that they can be dragged', 'a c', 'a', none, 'a c', 'a'],
  ['also when another row is pressed', 'a c', 'b', none, 'a c', 'b'],
])('%s', (_, selected, id, keys, pressed, released) => {
  const app = startTestApp({})
  openTestFace([make('a'), makeGroup('group', [0, 0, 9, 9], [make('b')]), make('c')], [], app.store)
  app.store.dispatch(changeCurrentElementsDone({ elements: selected.split(' ') }))
  pressLayer(app.store, id, keys)
  // With "a c" selected, a plain press on "a" finds several layers and leaves them, and only the
  // release reduces them to "a". With Ctrl or Shift the press does all the work and the release
  // must change nothing.
  expect(getFace(app.store).selectedElements.join(' ')).toBe(pressed)
  releaseLayer(app.store, id, keys)
  expect(getFace(app.store).selectedElements.join(' ')).toBe(released)
  // Shift and Ctrl count for nothing during a search.
  app.store.dispatch(changeCurrentElementsDone({ elements: ['c'] }))
  app.store.dispatch(setLayerSearchText({ info: 'a' }))
  // During a search `getKey` drops the modifiers, so in every case the press replaces "c" by "a".
  // Otherwise Ctrl would keep "c" as well.
  pressLayer(app.store, 'a', keys)
  expect(getFace(app.store).selectedElements).toEqual(['a'])
  app.stop()
})

test('a run of selected rows becomes one block, also across the border of a group', () => {
  // The group has to be open, or "x" and "y" would have no rows.
  const group = makeGroup('group', [0, 0, 9, 9], [make('x'), make('y')], { collapse: false })
  const { getState } = openTestFace([make('a'), group, make('b')], ['x', 'a', 'b'])
  const rows = getLayerRows(getState())
  const blocks = rows.map(({ id }, at) => {
    const look = getRowLook(getState(), id, rows[at - 1]?.id, rows[at + 1]?.id)
    return `${look?.joinsAbove ? '^' : ''}${id}${look?.joinsBelow ? 'v' : ''}`
  })
  // The rows run from the last layer to the first. "x" and "a" touch on the screen though only one
  // is in the group, so they join; "b" is selected too, but its neighbour "group" is not.
  expect(blocks).toEqual(['b', 'group', 'y', 'xv', '^a'])
})

test('a layer of a kind that is not known here has a row like any other', () => {
  // The cast lets a type through that the compiler would refuse, as a document could bring it.
  const { getState } = openTestFace([{ ...make('a'), type: 'hologram' as ElementType }])
  expect(getRowLook(getState(), 'a')?.icon).toBeDefined()
})

test.each([
  ['a', 'inner', true],
  ['a', 'slot bound', false],
  ['slot', 'inner', false],
  ['slot', 'a', true],
])('with "%s" selected, the row of "%s" marks the place of a drop: %s', (selected, id, isMarked) => {
  const group = makeGroup('group', [0, 0, 9, 9], [make('inner')])
  const { getState } = openTestFace([make('a'), group, makeSlot('slot', [0, 0, 9, 9])], [selected])
  // The answer depends on both layers: "a" may go next to "inner" in the group, while the slot may
  // not, though it may go next to "a".
  expect(isSelectedItemDroppable(getState(), id)).toBe(isMarked)
})

describe('in the browser', () => {
  let story: Awaited<ReturnType<typeof openStory>>
  let page: Page
  beforeAll(async () => {
    // `watchDrawnViews` goes in as the page is opened, for the test that counts redraws. At 32
    // pixels a row, a height of 1300 has room for up to 40 rows, and the queries find only rows
    // that are in the page.
    story = await openStory('Layers/Kinds', { prepare: watchDrawnViews, height: 1300 })
    page = story.page
  })
  // The story is undefined if opening it failed, and the `?.` keeps that first error from being
  // followed by another.
  afterAll(() => story?.stop())

  const getRow = (name: string) => page.getByRole('treeitem', { name, exact: true })
  // Reads the order from the page, top to bottom. The first row has undefined above it, and of
  // several rows with the same name the first one counts.
  const getNeighbours = async (name: string) => {
    const names = await page.getByRole('treeitem').evaluateAll(rows => rows.map(row => row.ariaLabel))
    return [names[names.indexOf(name) - 1], names[names.indexOf(name) + 1]]
  }
  // The length of the undo history: if it is the same before and after, no step was recorded.
  const countSteps = () => page.evaluate(() => Reflect.get(window, 'store').getState().watchface.past.length)

  test('layers are dropped before or behind a row, and files, texts and colours move none', async () => {
    await getRow('Arc').click()
    // A row is 32 pixels high, so y 5 is near its upper edge and drops before it, while y 28 below
    // is near the lower edge and drops behind.
    await getRow('Arc').dragTo(getRow('Time'), { targetPosition: { x: 90, y: 5 } })
    expect(await getNeighbours('Arc')).toEqual(['M10', 'Time'])
    await getRow('Arc').dragTo(getRow('Text').last(), { targetPosition: { x: 90, y: 28 } })
    expect(await getNeighbours('Arc')).toEqual(['Text', 'Linear bar'])
    const steps = await countSteps()
    await getRow('Rectangle').evaluate(row => {
      const dataTransfer = new DataTransfer()
      dataTransfer.items.add(new File([''], 'a.png', { type: 'image/png' }))
      dataTransfer.setData('text/plain', '#ff0000')
      // React listens at its root, so the event has to bubble to be heard at all.
      row.dispatchEvent(new DragEvent('drop', { dataTransfer, bubbles: true }))
    })
    expect(await countSteps()).toBe(steps)
  })

  test('what is selected elsewhere opens its container, which can then be closed, and neither is a step', async () => {
    const mask = getRow('Mask 1')
    const steps = await countSteps()
    await mask.getByRole('button', { name: 'Collapse' }).click()
    expect(await getRow('Masked image').count()).toBe(0)
    await page.evaluate(() => {
      const { dispatch, getState } = Reflect.get(window, 'store')
      const [scene] = getState().watchface.present.scenes
      const found = scene.child.find(({ type }: { type: string }) => type === 'mask')
      // Selects the mask's second child through the store, as happens when a layer is picked
      // outside the list.
      dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: [found.child[1].id] } })
    })
    await getRow('Masked image').waitFor()
    await mask.getByRole('button', { name: 'Collapse' }).click()
    // The selection hasn't changed since, so the container must stay closed and not be opened
    // again.
    expect(await mask.getAttribute('aria-expanded')).toBe('false')
    expect(await countSteps()).toBe(steps)
  })

  test('Tab leads to a row and the arrow keys to others, and a press leaves the keys to the canvas', async () => {
    // Without focus the active element is the body, which has no label, so null means that the
    // keyboard is in no row.
    const getFocused = () => page.evaluate(() => document.activeElement?.ariaLabel)
    await getRow('Rectangle').click()
    await expect.poll(getFocused).toBeNull()
    await page.getByPlaceholder('Enter Name to Search').focus()
    const rows = page.getByRole('treeitem')
    for (const [key, row] of [
      ['Tab', rows.first()],
      ['Enter', rows.first()],
      ['ArrowDown', rows.nth(1)],
      ['End', rows.last()],
    ] as const) {
      await page.keyboard.press(key)
      expect(await getFocused()).toBe(await row.getAttribute('aria-label'))
      // Tab only brings the focus to a row, whereas Enter and the arrow keys also pick it.
      expect(await row.getAttribute('aria-selected')).toBe(String(key !== 'Tab'))
    }
    // Typing a name on the way does not end this.
    await page.keyboard.press('Shift+F10')
    await page.getByRole('menuitem', { name: 'Rename' }).press('Enter')
    await page.getByLabel('Name', { exact: true }).press('Escape')
    // Ending the rename removes the text field, and the focus has to come back to the row from
    // there.
    await expect.poll(getFocused).toBe(await rows.last().getAttribute('aria-label'))
    await page.keyboard.press('Escape')
    expect(await getFocused()).toBeNull()
    // A press on the very row where the keyboard is takes it away, too.
    await rows.last().focus()
    await rows.last().click()
    await expect.poll(getFocused).toBeNull()
    // So does one for a range, while the held key repeats.
    await page.keyboard.down('Shift')
    await rows.last().hover()
    await page.mouse.down()
    // A second down without an up is sent as a repeat of the held key.
    await page.keyboard.down('Shift')
    await page.mouse.up()
    await page.keyboard.up('Shift')
    await expect.poll(getFocused).toBeNull()
    // A press on a row's button doesn't bring the keys back later.
    await rows.last().getByRole('button', { name: 'Hide' }).click()
    await page.keyboard.press('Shift')
    // Clearing the selection from outside redraws the row, which must not take the focus again.
    await page.evaluate(() => {
      const payload = { elements: [] }
      Reflect.get(window, 'store').dispatch({ type: 'watchface/changeCurrentElementsDone', payload })
    })
    await expect.poll(() => rows.last().getAttribute('aria-selected')).toBe('false')
    expect(await getFocused()).toBeNull()
    // Shows the layer again, as the later tests use the same page.
    await rows.last().getByRole('button', { name: 'Show' }).click()
  })

  test('behind a layer that was deleted the keyboard goes on with the next one', async () => {
    // Read before the deletion: Tab reaches the row at index 0 and the arrow key the one at index
    // 1, so the row at index 2 moves up into its place.
    const next = await page.getByRole('treeitem').nth(2).getAttribute('aria-label')
    await page.getByPlaceholder('Enter Name to Search').focus()
    await page.keyboard.press('Tab')
    await page.keyboard.press('ArrowDown')
    await page.keyboard.press('Shift+F10')
    await page.getByRole('menuitem', { name: 'Delete' }).press('Enter')
    await expect.poll(() => page.evaluate(() => document.activeElement?.ariaLabel)).toBe(next)
  })

  test('the keyboard follows its layer to the new group', async () => {
    await getRow('Time').focus()
    // Enter picks "Time", Shift with the arrow adds the row below, and Shift+F10 opens the menu
    // for both.
    for (const key of ['Enter', 'Shift+ArrowDown', 'Shift+F10']) {
      await page.keyboard.press(key)
    }
    await page.getByRole('menuitem', { name: 'Group', exact: true }).press('Enter')
    const readFocused = () =>
      page.evaluate(() => [document.activeElement?.ariaLabel, document.activeElement?.ariaSelected])
    await expect.poll(readFocused).toEqual(['Group 1', 'true'])
  })

  test('Tab leads to a row also when the list has been scrolled away from it', async () => {
    const { width = 0, height = 0 } = page.viewportSize() ?? {}
    // At 300 pixels fewer than ten rows fit, so the scrolling takes the row that Tab should reach
    // out of sight. The tree keeps it in the page through `kept`.
    await page.setViewportSize({ width, height: 300 })
    // The tree's parent is what scrolls, and the browser cuts 9999 down to the end of the list.
    await page.getByRole('tree').evaluate(list => list.parentElement?.scrollTo(0, 9999))
    await getRow('Index').waitFor()
    await page.getByPlaceholder('Enter Name to Search').focus()
    await page.keyboard.press('Tab')
    expect(await page.evaluate(() => document.activeElement?.role)).toBe('treeitem')
    await page.setViewportSize({ width, height })
  })

  test('a finger picks a layer by a tap, and none by scrolling', async () => {
    await getRow('Rectangle').click()
    const { x = 0, y = 0 } = (await getRow('Arc').boundingBox()) ?? {}
    // Raw touch events let the finger move between start and end, which a simple tap can't do.
    const tools = await page.context().newCDPSession(page)
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ways: number[]) =>
      tools.send('Input.dispatchTouchEvent', { type, touchPoints: ways.map(way => ({ x: x + 90, y: y + 9 + way })) })
    await touch('touchStart', 0)
    // Moving down by 20, 40 and 60 pixels makes the browser take the touch for a scroll, so
    // "Rectangle" has to stay picked.
    for (const way of [20, 40, 60]) {
      await touch('touchMove', way)
    }
    await touch('touchEnd')
    expect(await getRow('Rectangle').getAttribute('aria-selected')).toBe('true')
    await touch('touchStart', 0)
    await touch('touchEnd')
    await page.getByRole('treeitem', { name: 'Arc', exact: true, selected: true }).waitFor()
    await tools.detach()
  })

  test('hiding a layer draws its row alone', async () => {
    // A press on the toggle picks the row too. With the row picked beforehand, the selection stays
    // the same and no other row has a reason to be drawn.
    await getRow('Rectangle').click()
    const drawn = await getDrawnViews(page, () => getRow('Rectangle').getByRole('button', { name: 'Hide' }).click())
    expect(drawn.LayerRow).toBe(1)
    // Space is the hand tool's, and would press the toggle again.
    await page.keyboard.press('Space')
    expect(await getRow('Rectangle').getByRole('button', { name: 'Show' }).count()).toBe(1)
  })

  test('the edge follows the pointer within its limits', async () => {
    await page.mouse.move(279, 600)
    await page.mouse.down()
    await page.mouse.move(350, 600)
    // The pointer goes 110 pixels further than before, but the panel has to stop at a width of
    // 350.
    await page.mouse.move(460, 600)
    await page.mouse.up()
    expect((await page.getByRole('complementary').boundingBox())?.width).toBe(350)
  })

  test('a name that is typed stays in the page while its row is out of sight', async () => {
    await page.setViewportSize({ width: 700, height: 400 })
    await getRow('Duo Edge complication').dblclick()
    await page.keyboard.type('Ri')
    await page.getByRole('tree').evaluate(async list => {
      // Goes down in 40 steps of 50 pixels and waits a frame after each, so that the rows are
      // drawn at every stop and not just at the last one.
      for (let top = 0; top < 2000; top += 50) {
        list.parentElement?.scrollTo(0, top)
        await new Promise(requestAnimationFrame)
      }
    })
    await getRow('Index').waitFor()
    // The last letter is typed while the row is out of sight. It gets into "Rim" only if the field
    // has stayed in the page with its focus and its text.
    await page.keyboard.type('m')
    await page.keyboard.press('Enter')
    await page.getByRole('tree').evaluate(list => list.parentElement?.scrollTo(0, 0))
    await getRow('Rim').waitFor()
  })
})

/*
 * Checks how sequence frames are picked, moved, cut, pasted and removed, first through plain
 * functions, then through menu commands on a test store, and last in a browser page. The tests
 * without a browser give frames names of one character, so that an order reads as a short string.
 * Each store test opens a face of its own, while the browser tests share one page and go on from
 * what the test before has left, unless they show another story. Their order counts therefore: the
 * keys test begins with the order 231 that the dragging test leaves.
 */
import type { Locator, Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { openStory } from '../../../scripts/openStory'
import type { SequenceFrame } from '../../../share/types/propertyValues'
import { getLineName, isMenuLine, runLine } from '../../controls/menu/menuLine'
import { moveFrames, removeFrames } from '../../model/elements/sequenceFrames'
import { AnimationElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { canDoUndo, undo } from '../../store/history'
import { getEditorWarningDialogInfo } from '../../store/select/editor'
import { openTestFace } from '../../store/testStore'
import { makeFrameCommands } from './frameCommands'
import { dropFrames, editSequence, forgetFrameMarks, getSequence } from './frameEdits'
import { countColumns, getFrameAt, getFramesIn, getGap } from './frameGeometry'
import { clickFrame, type Picks } from './pickFrame'

/**
 * Each character becomes a new object. editSequence compares frames by identity, so two frames of
 * the same name still count as different ones.
 */
const makeFrames = (names: string): SequenceFrame[] => [...names].map(name => ({ name, path: '', needDelete: false }))
const getNames = (frames: readonly SequenceFrame[]) => frames.map(({ name }) => name).join('')

// The target is a place in the sequence as it was before the picked frames left it: 0 and 4 going
// to 2 land between 1 and 2, which gives 10423. The order of picking does not count, so 3 and 1
// arrive as 13.
test.each([
  ['before all', [3, 1], 0, '13024'],
  ['behind all', [0, 2], 5, '13402'],
  ['into the middle', [0, 4], 2, '10423'],
])('picked frames go %s in their order', (_, places, target, expected) =>
  expect(getNames(moveFrames(makeFrames('01234'), places, target))).toBe(expected),
)

// A sequence keeps one frame even when all are to go, and it is the one named first: 2, 0, 1, 3, 4
// leaves the 2. The length of the list cannot decide this, since six places with a double and one
// beyond the end still leave the 4.
test.each([
  [[1, 3], '024'],
  [[2, 0, 1, 3, 4], '2'],
  // One frame comes twice, and one lies beyond the end.
  [[0, 0, 1, 2, 3, 9], '4'],
  [[0, 1, 2, 3, 4, 9], '0'],
])('without the frames %j there is still %s', (places, expected) =>
  expect(getNames(removeFrames(makeFrames('01234'), places))).toBe(expected),
)

test('a press, the rectangle and the mark of a drag agree on where the frames are', () => {
  // The second column comes at 262, where (262 + 2) / 132 is exactly 2. One pixel less still gives
  // one column.
  expect([200, 261, 262, 393, 394, 526].map(countColumns)).toEqual([1, 1, 2, 2, 3, 4])
  // The points are the first pixel of the fourth frame, the gap before it, and the place of a fifth one.
  expect([124, 123, 0].map((x, at) => getFrameAt({ x, y: [184, 184, 368][at] ?? 0 }, 2, 4))).toEqual([
    3,
    undefined,
    undefined,
  ])
  // The rectangle is drawn towards the upper left, so its corners have to be sorted first. It then
  // spans 119 to 130 and 100 to 190, which touches both columns (0 to 120, and from 124) and both
  // rows (0 to 180, and from 184).
  expect(getFramesIn({ from: { x: 130, y: 190 }, to: { x: 119, y: 100 } }, 2, 4)).toEqual([0, 1, 2, 3])
  // From 121 to 123 it lies wholly in the gap between the columns, so even its great height
  // touches no frame.
  expect(getFramesIn({ from: { x: 121, y: 0 }, to: { x: 123, y: 900 } }, 2, 4)).toEqual([])
  // Frame 3 begins at 124, and 200 is 76 pixels into it, beyond its middle at 60. The target is
  // therefore 4, and the mark stands one column further, at 2 * 124 = 248.
  expect(getGap({ x: 200, y: 190 }, 3, 2)).toEqual({ target: 4, mark: { x: 248, y: 184 } })
})

const keys = { ctrlKey: false, metaKey: false, shiftKey: false }
// A Shift run begins at the last pick, not at the lowest: from 3 back to 1 it adds 2 and 1 behind
// the 5 and 3, and the 3 does not come twice.
test.each<[string, Picks, number, Partial<typeof keys>, Picks]>([
  ['Ctrl adds one', [2], 0, { ctrlKey: true }, [2, 0]],
  ['Ctrl takes one away', [2, 0], 2, { ctrlKey: true }, [0]],
  ['Shift picks back to the last one', [5, 3], 1, { shiftKey: true }, [5, 3, 2, 1]],
  ['Shift decides when both are held', [0], 2, { shiftKey: true, ctrlKey: true }, [0, 1, 2]],
  ['Shift needs one to begin with', [], 2, { shiftKey: true }, []],
])('%s', (_, picks, at, held, expected) => expect(clickFrame(picks, at, { ...keys, ...held })).toEqual(expected))

/**
 * The frames are put into the element before the store opens, so they cost no undo step and the
 * tests can count their own steps from zero.
 */
function openSequence(frames: readonly SequenceFrame[]) {
  const sequence = make('a', AnimationElement)
  const { images } = sequence.categories.animation?.properties ?? {}
  Object.assign(images ?? {}, { value: frames })
  const store = openTestFace([sequence], ['a'])
  const desk = { last: -1, copied: [] as readonly SequenceFrame[], isCut: false }
  let picks: Picks = []
  const pick = (next: Picks) => {
    picks = next
  }
  // The commands are made anew for each run, because they are given the picks of that moment. A
  // name that no menu line has does nothing here, and shows only in the expectation that follows.
  const run = (name: string) => {
    const { menu } = makeFrameCommands(store, { id: 'a', picks, pick, desk })
    const line = menu.filter(isMenuLine).find(command => getLineName(command) === name)
    if (line) {
      runLine(line, store)
    }
  }
  return { store, desk, pick, run, getAll: () => getNames(getSequence(store, 'a')) }
}

test('what was cut is pasted once, what was copied again and again', () => {
  const { store, desk, pick, run, getAll } = openSequence(makeFrames('01234'))
  pick([0, 1, 2, 3, 4])
  run('Cut')
  // One frame has to stay, yet the cut copies all five. That is why the 0 stands twice after the
  // paste.
  expect(getAll()).toBe('0')
  desk.last = 0
  run('Paste')
  run('Paste')
  expect(getAll()).toBe('001234')
  // Two steps back reach the start, one for the paste and one for the cut. The second paste has
  // made none.
  store.dispatch(undo())
  store.dispatch(undo())
  expect(getAll()).toBe('01234')
  pick([4, 1])
  run('Copy')
  // With -1 as the last place, pasted frames go before the first one.
  desk.last = -1
  run('Paste')
  run('Paste')
  expect(getAll()).toBe('141401234')
})

test('an open menu removes the picked frame, also when imported ones have come before it', () => {
  const { store, desk, getAll } = openSequence(makeFrames('012'))
  const { menu } = makeFrameCommands(store, { id: 'a', picks: [1], pick() {}, desk })
  // The menu above was made when the picked frame was at 1. Now the b is there, so the command has
  // to find its frame again and not rely on the place.
  editSequence(store, 'a', frames => [...makeFrames('ab'), ...frames])
  const remove = menu.filter(isMenuLine).find(command => getLineName(command) === 'Remove')
  remove?.run(store)
  expect(getAll()).toBe('ab02')
})

test('a sequence never has more than 3000 frames', () => {
  const { store, desk, run, getAll } = openSequence(makeFrames('0'.repeat(2995)))
  desk.copied = makeFrames('abcdefghij')
  run('Paste')
  // Of the ten copied frames, five fit behind the 2995, and these are the first five. The rest is
  // left out with a warning, and the next paste adds nothing.
  expect(getAll().slice(0, 6)).toBe('abcde0')
  expect(getEditorWarningDialogInfo(store.getState()).content).toBe('You can add up to 3000 image files.')
  run('Paste')
  expect(getAll()).toHaveLength(3000)
})

test('what changes nothing costs no undo step', () => {
  const { store, getAll } = openSequence(makeFrames('012'))
  forgetFrameMarks(store, 'a')
  dropFrames(store, 'a', [0, 1], 1)
  // Moving 1 before 2 builds the same order anew. Only the comparison frame by frame tells that
  // nothing has changed.
  dropFrames(store, 'a', [1], 2)
  expect([getAll(), canDoUndo(store.getState())]).toEqual(['012', false])
  const marked = openSequence(makeFrames('012').map(frame => ({ ...frame, needDelete: true })))
  forgetFrameMarks(marked.store, 'a')
  expect(getSequence(marked.store, 'a').some(({ needDelete }) => needDelete)).toBe(false)
})

// One page serves all these tests. A test that changes the window or the story decides what the
// next one finds.
describe('in the browser', () => {
  let story: Awaited<ReturnType<typeof openStory>>
  let page: Page
  beforeAll(async () => {
    story = await openStory('Frames/Few')
    page = story.page
  })
  afterAll(() => story?.stop())

  const getFrame = (index: number): Locator => page.getByRole('option').nth(index)
  // A frame whose text does not match adds nothing to the string, so a missing digit makes the
  // order shorter.
  const getOrder = async () =>
    (await page.getByRole('option').allInnerTexts()).map(text => /ripple_0(\d)/.exec(text)?.[1]).join('')
  const getPicked = () =>
    page
      .getByRole('option')
      .evaluateAll(all => all.flatMap((cell, index) => (cell.ariaSelected === 'true' ? [index] : [])))

  test('frames are picked by a rectangle and dragged together', async () => {
    const box = await getFrame(2).boundingBox()
    const { x = 0, y = 0 } = box ?? {}
    // With two columns and three frames this is the empty place of a fourth one. It counts as
    // ground, so the press begins a rectangle.
    await page.mouse.move(x + 200, y + 100)
    await page.mouse.down()
    await page.mouse.move(x + 60, y + 60, { steps: 3 })
    expect(await getPicked()).toEqual([2])
    // The rectangle follows the pointer in both directions: it now reaches up into the first row
    // and no longer touches the left column, so frame 2 is let go again.
    await page.mouse.move(x + 130, y - 60, { steps: 3 })
    expect(await getPicked()).toEqual([1])
    await page.mouse.up()
    await getFrame(2).click({ modifiers: ['Control'], position: { x: 60, y: 60 } })
    expect(await getPicked()).toEqual([1, 2])
    // Both picked frames go along, since a press on one of them keeps the picks. The pointer ends
    // 10 pixels into the first frame, before its middle, so they land in front of it.
    await getFrame(2).dragTo(getFrame(0), {
      sourcePosition: { x: 60, y: 60 },
      targetPosition: { x: 10, y: 60 },
    })
    expect([await getOrder(), await getPicked()]).toEqual(['231', []])
  })

  test('keys are for the frames, and a number for its frame alone', async () => {
    await getFrame(0).click({ position: { x: 60, y: 60 } })
    await page.keyboard.press('Control+c')
    await page.keyboard.down('Control')
    await page.keyboard.down('v')
    await page.keyboard.down('v') // held, it pastes no more
    await page.keyboard.up('Control')
    expect(await getOrder()).toBe('2231')
    // Tab in a number goes to the number of the next frame, here from 2 to 3. The 20 typed there
    // comes back as 15.
    await getFrame(2).getByRole('textbox').click()
    await page.keyboard.press('Tab')
    await page.keyboard.type('20')
    await page.keyboard.press('Enter')
    expect(await getFrame(3).getByRole('textbox').inputValue()).toBe('15')
    // The number is dragged, not its frame.
    await getFrame(3).getByRole('textbox').hover()
    const { x = 0, y = 0, width = 0 } = (await getFrame(3).getByRole('textbox').boundingBox()) ?? {}
    await page.mouse.move(x + width + 9, y + 6)
    await page.mouse.down()
    await page.mouse.move(x + width + 9, y + 60, { steps: 3 })
    await page.mouse.up()
    expect(Number(await getFrame(3).getByRole('textbox').inputValue())).toBeLessThan(15)
    await getFrame(2).getByRole('button', { name: 'Delete' }).click()
    // The button removes its own frame, the 3. The picks are emptied because the frames behind it
    // have moved up a place.
    expect([await getOrder(), await getPicked()]).toEqual(['221', []])
    await page.keyboard.press('Control+a')
    await page.keyboard.press('Delete')
    expect(await getOrder()).toBe('2')
    await getFrame(0).click({ button: 'right', position: { x: 60, y: 60 } })
    const off = page.locator('[role="menuitem"][aria-disabled="true"]')
    expect(await off.allInnerTexts()).toEqual([expect.stringContaining('Cut'), 'Remove'])
    await page.keyboard.press('Escape')
    await page.getByRole('menu').waitFor({ state: 'detached' })
    // Space would press a control that had the focus now.
    expect(await page.evaluate(() => document.activeElement === document.body)).toBe(true)
  })

  test('of 3000 frames those in sight are drawn, from the first scroll on', async () => {
    await story.show('Frames/Many')
    await page.getByRole('listbox').evaluate(list => {
      // Rows are 184 pixels apart, so 500 rows of two columns lie above, and the frame 1001 comes
      // first in sight.
      list.scrollTop = 184 * 500
    })
    await page.getByText('ripple_1001.png').waitFor()
    expect(await page.getByRole('option').count()).toBeLessThan(40)
  })

  test('among 3000 frames the keyboard reaches one, and the arrow keys the others', async () => {
    const press = async (...names: string[]) => {
      for (const name of names) {
        await page.keyboard.press(name)
      }
    }
    await story.show('Frames/Many')
    // The first number in the text is the frame's place counted from 1. It follows deletions: the
    // last frame reads 2998 once two have gone.
    const getPlace = () => page.evaluate(() => document.activeElement?.textContent?.match(/\d+/)?.[0])
    await page.getByRole('button', { name: 'Image Sequence' }).focus()
    // The focus goes from 0 to 1 and down a row of two to 3, which Space picks. Shift+Enter on the
    // next one extends the picks to 3 and 4.
    await press('Tab', 'ArrowRight', 'ArrowDown', 'Space', 'ArrowRight', 'Shift+Enter')
    expect([await getPlace(), await page.locator('[aria-selected="true"]').count()]).toEqual(['5', 2])
    await press('Delete', 'End')
    expect(await getPlace()).toBe('2998')
    await press('Space', 'Delete')
    expect(await getPlace()).toBe('2997')
    // Tab leads to the frame's button, its number, and then behind the frames.
    await page.getByRole('option').last().getByRole('textbox').waitFor()
    await press('Tab', 'Tab', 'Tab')
    expect(await page.evaluate(() => document.activeElement?.textContent)).toBe('Import Image')
  })

  test('the panel is at most as wide as the window has room for it', async () => {
    const { width = 0, height = 0 } = page.viewportSize() ?? {}
    const panel = page.getByRole('complementary')
    const getWidth = async () => (await panel.boundingBox())?.width
    const { x = 0, width: own = 0 } = (await panel.boundingBox()) ?? {}
    await page.mouse.dblclick(x + own - 1, 300)
    expect(await getWidth()).toBe(530)
    await page.setViewportSize({ width: 1000, height })
    await expect.poll(getWidth).toBe(1000 - 80 - 280 - 250)
    // The page is shared, so the tests that follow need the old size back.
    await page.setViewportSize({ width, height })
  })

  test('a press on the title closes the panel', async () => {
    await page.getByRole('button', { name: 'Image Sequence' }).click()
    expect(await page.getByRole('listbox').count()).toBe(0)
  })

  test('a press on the canvas closes the panel with its release, so that nothing moves under the pointer', async () => {
    await story.show('Editor/Gestures')
    await page.getByRole('treeitem', { name: 'Image sequence' }).dblclick()
    const panel = page.getByRole('complementary', { name: 'Image Sequence' })
    const { x = 0, y = 0 } = (await page.locator('main').boundingBox()) ?? {}
    await page.mouse.move(x + 30, y + 30)
    await page.mouse.down()
    // The selection goes with the press already. Waiting for that proves the press has arrived
    // before the panel is counted, with the button still held.
    await page.getByRole('treeitem', { selected: true }).waitFor({ state: 'detached' })
    expect(await panel.count()).toBe(1)
    await page.mouse.up()
    await panel.waitFor({ state: 'detached' })
  })

  test('a name typed after the double click adds no layers', async () => {
    await story.show('Editor/Gestures')
    const rows = page.getByRole('treeitem')
    const count = await rows.count()
    await page.getByRole('treeitem', { name: 'Image sequence' }).dblclick()
    await getFrame(0).waitFor()
    // The text has a t in it, which would add a layer if it were taken as a key, as it is further
    // down.
    await page.keyboard.type('to re')
    expect(await rows.count()).toBe(count)
    // On the canvas and among the layers they are keys again.
    await page.getByRole('treeitem', { name: 'Image sequence' }).click()
    await page.keyboard.press('t')
    await expect.poll(() => rows.count()).toBe(count + 1)
  })

  // Tab and Shift+Tab leave the focus where it was, but now it has come there by the keyboard.
  test.each([
    ['a click', []],
    ['the keyboard', ['Tab', 'Shift+Tab']],
  ])('picked by %s, frames keep their keys only as long as they look picked', async (_name, keys) => {
    const press = async (...names: string[]) => {
      for (const name of names) {
        await page.keyboard.press(name)
      }
    }
    await story.show('Editor/Gestures')
    await page.getByRole('treeitem', { name: 'Image sequence' }).dblclick()
    await getFrame(0).click({ position: { x: 60, y: 60 } })
    await press('Delete')
    await getFrame(1).click({ position: { x: 60, y: 60 } })
    // Another frame has the place of the picked one now.
    await press(...keys, 'Control+z')
    expect(await getPicked()).toEqual([])
    await getFrame(1).click({ position: { x: 60, y: 60 } })
    // This copies the whole layer, though a frame is picked. The picks go with it, so the Delete
    // below takes the new layer and not a frame.
    await press(...keys, 'Control+d')
    await page.getByRole('treeitem', { name: 'Image sequence copy' }).waitFor()
    expect(await getPicked()).toEqual([])
    await press('Delete')
    expect(await page.getByRole('treeitem', { name: 'Image sequence copy' }).count()).toBe(0)
  })
})

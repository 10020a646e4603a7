/*
 * Measures the layer panel in the page, in part against itself: 2000 layers beside 40, and a drag
 * with the panel beside one without it. The timed functions work on the store and on the rows that
 * are in the page, and end their time after React's microtask, in most cases with a forced layout.
 * The runs on the large face share one page, so what one leaves behind is where the next begins.
 * The panel therefore has to be open again before the scrolling.
 */
import type { Page } from 'playwright-core'
import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const ROUNDS = 30

/** The layer panel alone, with 2000 layers in 100 open groups. */
export default async function benchLayers(report: Report, openStory: OpenStory): Promise<void> {
  const few = await openStory('Layers/Kinds', { search: 'face=40-layers' })
  const opened = await few.page.evaluate(reopen, ROUNDS)
  await few.stop()
  const { page, stop } = await openStory('Layers/Kinds', { search: 'face=2000-layers' })
  report('the panel with 40 layers appears', opened)
  // Fifty times as many layers may take twice as long. That can hold only if the work does not
  // grow with their number, as when just the rows in sight are drawn.
  report('the panel with 2000 layers appears', await page.evaluate(reopen, ROUNDS), { times: 2, of: opened })
  report('a pressed row has its new look', await page.evaluate(press, ROUNDS), 16)
  report('all layers are selected', await page.evaluate(selectAll, ROUNDS), 30)
  // The run without the panel comes first, so that the one with it leaves the panel open;
  // `scrollDown` needs its tree in the page.
  const alone = await drag(page, false)
  const shown = await drag(page, true)
  report('a step of a drag without the panel', alone)
  report('a step of a drag with the panel', shown, { more: 0.3, than: alone })
  report('frames while scrolling to the end', await page.evaluate(scrollDown), { longest: 20 })
  await stop()
}

// These run in the page, so they can use nothing from outside.

/** The time until the rows could be painted. */
async function reopen(rounds: number): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    // The action toggles, so the panel must be open when the loop begins. This first one hides it
    // and the timed one shows it; the other way round, the hiding would be measured.
    dispatch({ type: 'persistence/toggleLayerViewVisibility' })
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    dispatch({ type: 'persistence/toggleLayerViewVisibility' })
    await new Promise<void>(queueMicrotask)
    document.querySelector('[role=tree]')?.getBoundingClientRect()
    times.push(performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

async function press(rounds: number): Promise<number[]> {
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    // Steps through the first 20 rows by sevens: 0, 7, 14, 1, 8. As 7 and 20 have no common
    // divisor, no row comes twice within 20 rounds, and a press always meets a row other than the
    // last one.
    const row = document.querySelectorAll('[role=treeitem]')[(round * 7) % 20]
    const start = performance.now()
    row?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    await new Promise<void>(queueMicrotask)
    row?.getBoundingClientRect()
    // Reads the clock only if the row has become selected; a press without effect gives NaN.
    times.push(row?.ariaSelected === 'true' ? performance.now() - start : Number.NaN)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

async function selectAll(rounds: number): Promise<number[]> {
  const { dispatch, getState } = Reflect.get(window, 'store')
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    // Without this the layers would still be selected from the round before, and there would be
    // nothing new to draw.
    dispatch({ type: 'watchface/clearCurrentElements' })
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    dispatch({ type: 'watchface/setSelectedElementAll' })
    await new Promise<void>(queueMicrotask)
    document.querySelector('[role=tree]')?.getBoundingClientRect()
    times.push(getState().watchface.present.selectedElements.length > 0 ? performance.now() - start : Number.NaN)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

export async function scrollDown(): Promise<number[]> {
  // The tree itself does not scroll; the element around it does.
  const list = document.querySelector('[role=tree]')?.parentElement as HTMLElement
  const times: number[] = []
  let before = await new Promise(requestAnimationFrame)
  // The height is read again at each step, so the loop still reaches the end if it changes on the
  // way.
  for (let top = 0; top < list.scrollHeight; top += 400) {
    list.scrollTop = top
    const now = await new Promise(requestAnimationFrame)
    times.push(now - before)
    before = now
  }
  return times
}

/** The store's time for each step of a drag, with or without the panel. */
async function drag(page: Page, isShown: boolean): Promise<number[]> {
  // `isShown` goes in as an argument, because a function sent into the page loses the variables
  // around it. The inner name hides the outer one.
  return page.evaluate(async isShown => {
    const { dispatch, getState } = Reflect.get(window, 'store')
    // Toggles only if the panel is not yet as wanted, so the result does not depend on the run
    // before.
    if (getState().persistence.layerViewVisibility !== isShown) {
      dispatch({ type: 'persistence/toggleLayerViewVisibility' })
    }
    // A layer inside of a group in the middle of the face. Both runs move the same one, so their
    // times can be compared.
    const { id } = getState().watchface.present.scenes[0].child[50].child[3]
    dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: [id] } })
    const times: number[] = []
    for (let x = 0; x < 140; x++) {
      // Lets the last step be painted before the clock starts, so its painting does not count for
      // this one.
      await new Promise(requestAnimationFrame)
      const rect = { x, y: 20, width: 20, height: 20 }
      const start = performance.now()
      dispatch({ type: 'watchface/setMultipleTransformProperty', payload: [{ id, rect }] })
      await new Promise<void>(queueMicrotask)
      times.push(performance.now() - start)
    }
    // Of 140 steps, the first 20 are for practice and 120 count.
    return times.slice(20)
  }, isShown)
}

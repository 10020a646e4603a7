/*
 * Times the timeline as it opens, changes its condition, follows the clock, has a bar dragged and
 * scrolls both ways. Most steps dispatch into the store of the page or send an event there, wait
 * for a microtask and force a layout, so that the work falls inside the time. The state is handed
 * on from step to step: the ticks without the timeline close it, and those with it leave it open
 * for the bar. Counting drawn views comes last, in a second page.
 */
import type { Page } from 'playwright-core'
import { getDrawnViews, watchDrawnViews } from '../scripts/drawnViews'
import type { OpenStory } from '../scripts/openStory'
import { scrollDown } from './layers.bench'
import type { Report } from './measure'

const SEARCH = 'face=2000-layers'
const OPEN = 'persistence/setConditionalLineViewVisibility'

/** The timeline beside 2000 layers in 100 open groups. */
export default async function benchTimeline(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('Timeline/Hours', { search: SEARCH, width: 1400 })
  const changeCondition = 'editor/changeConditionalLineIndex'
  const [battery, time] = [{ index: 'Battery' }, { index: 'Time' }]
  // Each round closes the timeline untimed and times only the opening.
  report('the timeline opens', await alternate(page, OPEN, false, true), 50)
  report('the condition changes', await alternate(page, changeCondition, battery, time), 50)
  // This has to come first, because its times are the base for the limit of the next figure.
  const alone = await page.evaluate(play, false)
  report('a tick of the playing day without the timeline', alone)
  report('a tick of the playing day with the timeline', await page.evaluate(play, true), { more: 0.3, than: alone })
  // The button stays down while pull sends its moves, and is let go before the scrolling starts.
  await pressBar(page)
  report('a step of a dragged bar', await page.evaluate(pull), 1)
  await page.mouse.up()
  report('frames while scrolling down', await page.evaluate(scrollDown), { longest: 20 })
  await page.evaluate(() => Reflect.get(window, 'store').dispatch({ type: 'editor/changeTimeScale', payload: 0 }))
  report('a step sideways through the seconds', await page.evaluate(scrollSideways), 2)
  await stop()
  await countViews(report, openStory)
}

/** Counts in a page of its own, because that takes its time. */
async function countViews(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('Timeline/Hours', { search: SEARCH, prepare: watchDrawnViews, width: 1400 })
  const ofTick = await getDrawnViews(page, () => page.evaluate(tick))
  await pressBar(page)
  const ofDrag = await getDrawnViews(page, () => page.mouse.move(600, 300))
  report('views drawn by a tick', JSON.stringify(ofTick))
  // This counts the different views and not how often each was drawn; the limit of 0 lets a drag
  // redraw none.
  report('views that a dragged bar draws', Object.keys(ofDrag).length, 0)
  await stop()
}

/** Presses the first bar at its end. */
async function pressBar(page: Page): Promise<void> {
  const end = await page.locator('[data-bar] > [data-pull="end"]').boundingBox()
  // The box starts at the top left corner of the handle, so the pointer is moved a little inwards
  // from there.
  await page.mouse.move((end?.x ?? 0) + 3, (end?.y ?? 0) + 6)
  await page.mouse.down()
}

/** The times from the first state to the second one, until the rows could be painted. */
function alternate(page: Page, type: string, first: unknown, second: unknown): Promise<number[]> {
  return page.evaluate(
    async ([type, first, second]) => {
      const { dispatch } = Reflect.get(window, 'store')
      const times: number[] = []
      for (let round = 0; round < 30; round++) {
        dispatch({ type, payload: first })
        // The change back is painted before the clock starts, so it does not burden the timed one.
        await new Promise(requestAnimationFrame)
        const start = performance.now()
        dispatch({ type, payload: second })
        await new Promise<void>(queueMicrotask)
        // Reading the box of the tree makes the browser lay out the new rows before the time is
        // taken.
        document.querySelector('[role=tree]')?.getBoundingClientRect()
        times.push(performance.now() - start)
        await new Promise(requestAnimationFrame)
      }
      // Of 30 rounds the first 5 are left out.
      return times.slice(5)
    },
    [type, first, second] as const,
  )
}

// These run in the page, so they can use nothing from outside.

async function play(isOpen: boolean): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  // The name is written out because OPEN does not exist in the page, where this function runs from
  // its text.
  dispatch({ type: 'persistence/setConditionalLineViewVisibility', payload: isOpen })
  const times: number[] = []
  for (let second = 0; second < 100; second++) {
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    // The seconds go from 36000 to 36099, so each tick is a new one and the first 20 serve as
    // practice.
    dispatch({ type: 'dataSource/updateTickInfo', payload: { MSEC: 0, SEC_IN_DAY: 36_000 + second } })
    await new Promise<void>(queueMicrotask)
    times.push(performance.now() - start)
  }
  return times.slice(20)
}

function tick(): void {
  Reflect.get(window, 'store').dispatch({ type: 'dataSource/updateTickInfo', payload: { MSEC: 0, SEC_IN_DAY: 40_000 } })
}

async function pull(): Promise<number[]> {
  const bar = document.querySelector('[data-pull="end"]')?.parentElement
  const times: number[] = []
  for (let step = 0; step < 100; step++) {
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    // The pointer goes one pixel a step, from 400 to 499.
    bar?.dispatchEvent(new PointerEvent('pointermove', { bubbles: true, clientX: 400 + (step % 100) }))
    // No microtask is awaited here, so only what the listeners do at once and the layout are
    // timed.
    bar?.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  return times.slice(20)
}

/** The time that a scroll event takes, with the new places of all cells. */
async function scrollSideways(): Promise<number[]> {
  // The scrolling box is found by the inline style of its child, so a change of that style has to
  // be repeated here.
  const bar = document.querySelector('div[style*="calc(100% +"]')?.parentElement
  const times: number[] = []
  for (let step = -100; step < 80; step++) {
    if (bar) {
      // Step -100 scrolls to 80 and step 79 to 14400. This is done before the clock starts.
      bar.scrollLeft = (step + 101) * 80
    }
    const start = performance.now()
    // The browser sends its own scroll event later, with a frame, so one is sent by hand to be
    // timed.
    bar?.dispatchEvent(new Event('scroll'))
    await new Promise<void>(queueMicrotask)
    document.querySelector('[role=tree]')?.getBoundingClientRect()
    // Steps before 0 are for practice.
    if (step >= 0) {
      times.push(performance.now() - start)
      await new Promise(requestAnimationFrame)
    }
  }
  return times
}

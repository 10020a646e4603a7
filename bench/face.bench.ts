/*
 * Drives a rich face in a browser page through its store and its button, and reports how long
 * drawing, moving and ticking take. Playwright sends the timed functions into the page as source
 * text, so their numbers go in as arguments and the times come back as plain lists. In the page, a
 * time runs from the dispatch or click to the end of the microtask in which React draws; the frame
 * awaited afterwards stays out of it. The views are counted in a second page, opened when the
 * first has stopped.
 */
import { getDrawnViews, watchDrawnViews } from '../scripts/drawnViews'
import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const STEPS = 100
/** Rounds for practice: the browser compiles anew what runs often, and a face runs all day. */
const PRACTICE = 100

/** 300 layers of many kinds, some in masks. A third follows the time. */
export default async function benchFace(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('Face/Rich')
  await page.getByRole('button', { name: 'Hide' }).waitFor()
  report('a face of 300 layers is drawn', await page.evaluate(showAgain), 100)
  report('an element is moved', await page.evaluate(move, [PRACTICE, STEPS] as const), { high: 2 })
  report('a second passes', await page.evaluate(tick, [PRACTICE, STEPS] as const), { high: 3 })
  // At 60 frames per second, two frames take 33.3 ms, so 34 lets one frame be dropped but not two
  // in a row.
  report('frames while hours pass within seconds', await page.evaluate(runFast), { longest: 34 })
  await stop()
  report('views drawn for a second', await countViews(openStory))
}

/** Counts in a page of its own, because that takes its time. */
async function countViews(openStory: OpenStory): Promise<string> {
  const { page, stop } = await openStory('Face/Rich', { prepare: watchDrawnViews })
  await page.evaluate(tick, [0, 1] as const)
  const drawn = await getDrawnViews(page, () => page.evaluate(tick, [0, 1] as const))
  await stop()
  // The report prints a text as it stands and holds it against no limit. Without drawn views the
  // joined text is empty, and `none` takes its place.
  return (
    Object.entries(drawn)
      .map(([name, count]) => `${count} ${name}`)
      .join(', ') || 'none'
  )
}

// These run in the page and can use nothing from outside.

async function showAgain(): Promise<number[]> {
  const times: number[] = []
  const button = document.querySelector('button')
  for (let round = 0; round < 10; round++) {
    // Hides the face, and the frame awaited next lets that be painted before the clock starts. The
    // face has to be visible when the loop begins, or the timed click would hide it instead.
    button?.click()
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    button?.click()
    // React draws in a microtask of its own, which was queued first.
    await new Promise<void>(queueMicrotask)
    times.push(performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return times
}

async function move([practice, steps]: readonly [number, number]): Promise<number[]> {
  const { dispatch, getState } = Reflect.get(window, 'store')
  const { id } = getState().watchface.present.scenes[0].child[0]
  const times: number[] = []
  // The rounds below zero do the same work without being recorded. With 100 and 100, x runs from
  // -100 to 99 and the last 100 rounds count.
  for (let x = -practice; x < steps; x++) {
    const payload = [{ id, rect: { x, y: 20, width: 20, height: 20 } }]
    const start = performance.now()
    dispatch({ type: 'watchface/setMultipleTransformProperty', payload })
    await new Promise<void>(queueMicrotask)
    // Rounds of practice do not wait for a frame either, so they pass quickly and without painting
    // in between.
    if (x >= 0) {
      times.push(performance.now() - start)
      await new Promise(requestAnimationFrame)
    }
  }
  return times
}

async function tick([practice, steps]: readonly [number, number]): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  const times: number[] = []
  // 36 512 seconds are 10:08:32. With 100 rounds of practice and 100 steps the clock runs from
  // 10:06:52 to 10:10:11, so some ticks change the minute as well as the second.
  for (let second = -practice; second < steps; second++) {
    const start = performance.now()
    dispatch({ type: 'dataSource/updateTickInfo', payload: { SEC_IN_DAY: 36_512 + second, MSEC: 0 } })
    await new Promise<void>(queueMicrotask)
    if (second >= 0) {
      times.push(performance.now() - start)
      await new Promise(requestAnimationFrame)
    }
  }
  return times
}

async function runFast(): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  const start = performance.now()
  const times: number[] = []
  for (let last = start; last - start < 3000; ) {
    // One real second is an hour on the face: 16 ms after the start give 57 seconds, and the whole
    // run of 3000 ms covers about three hours.
    const seconds = Math.floor(((last - start) / 1000) * 3600)
    dispatch({ type: 'dataSource/updateTickInfo', payload: { SEC_IN_DAY: seconds, MSEC: 0 } })
    // The frame's timestamp is on the same clock as `performance.now()`, so it can be compared
    // with `start` and becomes the beginning of the next span.
    const now = await new Promise<number>(requestAnimationFrame)
    times.push(now - last)
    last = now
  }
  return times
}

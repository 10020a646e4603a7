import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

/** The editor with 300 layers of many kinds, its run panel and time bar, while the day plays. */
export default async function benchRun(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('Run/Panel', { search: 'face=rich' })
  await page.getByRole('button', { name: 'Play Run Preview' }).waitFor()
  report('a step at "1H/sec"', await page.evaluate(step, 100), { high: 8 })
  await page.getByRole('combobox', { name: 'Speed' }).click()
  await page.getByRole('option', { name: '1H/sec' }).click()
  await page.getByRole('button', { name: 'Play Run Preview' }).click()
  report('frames in three seconds of playing', await page.evaluate(watchFrames), { longest: 34 })
  await stop()
}

// These run in the page and can use nothing from outside.

async function step(count: number): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  const times: number[] = []
  for (let round = 0; round < count; round++) {
    const start = performance.now()
    dispatch({ type: 'dataSource/updateTickInfo', payload: { SEC_IN_DAY: 213 * round, MSEC: round } })
    await new Promise<void>(queueMicrotask)
    times.push(performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return times
}

async function watchFrames(): Promise<number[]> {
  const times: number[] = []
  const start = performance.now()
  for (let last = start; last - start < 3000; ) {
    const now = await new Promise<number>(requestAnimationFrame)
    times.push(now - last)
    last = now
  }
  return times
}

import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const ROUNDS = 30

/** The time from a press to the frame that shows the opened menu or dialog. */
export default async function benchControls(report: Report, openStory: OpenStory): Promise<void> {
  const { page, show, stop } = await openStory('Menus/All')
  report('a menu opens', await page.evaluate(openOften, ['menu', ROUNDS] as const), 16)
  await show('Dialogs/Reopened')
  report('a dialog opens', await page.evaluate(openOften, ['dialog', ROUNDS] as const), 50)
  await stop()
}

/** Runs in the page, so it can use nothing from outside. */
async function openOften([role, rounds]: readonly [string, number]): Promise<number[]> {
  const isShown = () => document.querySelector(`[role="${role}"]`) !== null
  const frame = () => new Promise(requestAnimationFrame)
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    await frame()
    const start = performance.now()
    document.querySelector('button')?.click()
    while (!isShown()) {
      await new Promise<void>(queueMicrotask)
    }
    times.push(performance.now() - start)
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', keyCode: 27, bubbles: true }))
    while (isShown()) {
      await frame()
    }
  }
  return times.slice(5)
}

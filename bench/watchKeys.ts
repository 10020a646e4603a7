import { setTimeout as wait } from 'node:timers/promises'
import type { Page } from 'playwright-core'

/** The time after which the page hears of a key that is pressed again and again while the work goes on. */
export async function watchKeys(page: Page, work: () => Promise<unknown>): Promise<number[]> {
  const heard = await page.evaluateHandle(() => {
    const times: number[] = []
    addEventListener('keydown', ({ timeStamp }) => times.push(performance.now() - timeStamp), { capture: true })
    return times
  })
  let isDone = false
  const working = work().finally(() => {
    isDone = true
  })
  while (!isDone) {
    await page.keyboard.press('F8') // a key without a command
    await wait(10)
  }
  await working
  return heard.jsonValue()
}

import { setTimeout } from 'node:timers/promises'
import type { Page } from 'playwright-core'

/** How long the page takes to hear of a key, pressed again and again while the work goes on. */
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
    await page.keyboard.press('F8') // which means nothing
    await setTimeout(10)
  }
  await working
  return heard.jsonValue()
}

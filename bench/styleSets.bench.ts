/*
 * Times the style-set editor in a real page: how soon its dialog stands, how soon its pictures are
 * there, and how fast an option or a row is chosen. The inner measure presses a node and waits for
 * a selector to match, and repeat calls it for 12 rounds and drops the first two. The dialog is
 * closed after each opening round and opened once more for the choices.
 */
import { getDrawnViews, watchDrawnViews } from '../scripts/drawnViews'
import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const ROUNDS = 12

/** The style-set editor with 300 elements in 30 sets, of which the open one has ten options. */
export default async function benchStyleSets(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('StyleSets/Closed', { prepare: watchDrawnViews })
  /** The time from the press until the node `isThere` can be painted. */
  const measure = async (press: string, isThere: string): Promise<number> =>
    page.evaluate(
      async ([press, isThere]) => {
        // The last match is pressed, which for the plain selector button is the last button of the
        // page.
        const target = [...document.querySelectorAll<HTMLElement>(press)].at(-1)
        const start = performance.now()
        target?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
        target?.click()
        // React draws in a microtask of its own, which was queued first.
        await new Promise<void>(queueMicrotask)
        // If the node is there after the microtask, no frame is waited for; otherwise it is looked
        // for once a frame.
        while (!document.querySelector(isThere)) {
          await new Promise(requestAnimationFrame)
        }
        return performance.now() - start
      },
      [press, isThere] as const,
    )
  const repeat = async (act: (round: number) => Promise<number>) => {
    const times: number[] = []
    for (let round = 0; round < ROUNDS; round++) {
      times.push(await act(round))
    }
    return times.slice(2)
  }

  const stands: number[] = []
  const pictures = await repeat(async () => {
    const start = await measure('button', '[role=dialog]')
    // These times are collected inside the rounds, past the reach of repeat, so their first two
    // are cut off below.
    stands.push(start)
    const rest = await page.evaluate(async () => {
      const begin = performance.now()
      while (document.querySelectorAll('[role=dialog] li img, [role=dialog] li svg').length < 100) {
        await new Promise(requestAnimationFrame)
      }
      return performance.now() - begin
    })
    await page.getByRole('button', { name: 'OK' }).click()
    // The gap between the two calls into the page belongs to neither part and is not counted.
    return start + rest
  })
  report('the style-set editor stands', stands.slice(2), 50)
  report('the style-set editor has all its pictures', pictures, 200)

  await page.getByRole('button', { name: 'Open' }).click()
  await page.locator('[role=dialog] li').nth(9).waitFor()
  // Rounds 0 to 8 take items 1 to 9 and round 9 starts again at 1, so an option is never pressed
  // twice in a row.
  const option = (round: number) => `li:nth-child(${(round % 9) + 1}) > button`
  const choose = await repeat(round => measure(option(round), `${option(round)}[aria-pressed=true]`))
  report('another option is shown', choose, 34)
  // The last round, 11, chose item 3, so item 4 is a real change.
  const drawn = await getDrawnViews(page, () => measure(option(3), `${option(3)}[aria-pressed=true]`))
  report('views drawn for another option', JSON.stringify(drawn))

  // Round 0 picks row 2 and round 11 row 13, so each round picks a new row.
  const row = (round: number) => `[role=treeitem]:nth-child(${round + 2})`
  const pick = await repeat(round => measure(row(round), `${row(round)}[aria-selected=true]`))
  report('a row is picked', pick, 16)

  await stop()
}
